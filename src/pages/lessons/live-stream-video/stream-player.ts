/*
 * Plays an address in a video element, with the browser's own means where they suffice and with
 * hls.js for streams elsewhere. Playing starts once after the first rendering, so a later change
 * of the address has no effect. Loading hls.js takes time, during which the component may be
 * destroyed; isGone and stop cover destruction before and after that point.
 */
import {
  Component,
  type ElementRef,
  type OnDestroy,
  afterNextRender,
  input,
  output,
  viewChild,
} from '@angular/core';

/**
 * The MIME type of HLS playlists, used to ask the browser whether it plays them itself.
 */
const streamType = 'application/vnd.apple.mpegurl';

/** Plays a video or a stream (.m3u8) from the start. Says when it has ended or can't be played. */
@Component({
  selector: 'app-stream-player',
  template: `
    <video
      controls
      autoplay
      playsinline
      (ended)="finished.emit()"
      (error)="finished.emit()"
      #video
    ></video>
  `,
  styles: `
    video {
      display: block;
      width: 100%;
      aspect-ratio: 16 / 9;
      border-radius: var(--velo-radius-small);
      background: #000;
    }
  `,
})
export class StreamPlayer implements OnDestroy {
  readonly address = input.required<string>();
  readonly finished = output();

  private readonly video = viewChild.required<ElementRef<HTMLVideoElement>>('video');
  /**
   * Set only when hls.js is in use; plain playback leaves it undefined.
   */
  private stop?: () => void;
  private isGone = false;

  constructor() {
    // The video element exists only after rendering, so play can't be called directly here.
    afterNextRender(() => void this.play());
  }

  ngOnDestroy() {
    // Tells a play that still waits for hls.js to give up, since at that moment there is no stream
    // to stop yet.
    this.isGone = true;
    this.stop?.();
  }

  private async play() {
    const video = this.video().nativeElement;
    // Looks for the ending before a query, a fragment or the end: "/live.M3U8?x=1" is a stream,
    // "/live.m3u8.mp4" is not.
    const isStream = /\.m3u8(\?|#|$)/i.test(this.address());
    // canPlayType answers '' for "no", which counts as false here.
    if (!isStream || video.canPlayType(streamType)) {
      video.src = this.address();
      return;
    }
    // Some browsers know no streams by themselves.
    const player = await import('hls.js/light').catch(() => undefined);
    // Without this check a stream would be started after ngOnDestroy has run, and nothing would
    // ever stop it. Emitting from a destroyed component would also throw.
    if (this.isGone) return;
    const Hls = player?.default;
    // Covers a failed import as well, where player is undefined.
    if (!Hls?.isSupported()) {
      this.finished.emit();
      return;
    }
    const stream = new Hls();
    this.stop = () => stream.destroy();
    // Errors that are not fatal are left to hls.js, which goes on by itself. Listening begins
    // before loading, so that an early failure is heard.
    stream.on(Hls.Events.ERROR, (_, { fatal }) => {
      if (fatal) this.finished.emit();
    });
    stream.loadSource(this.address());
    stream.attachMedia(video);
  }
}
