/*
 * Offers tiles that depend on the type of the signed-in user, and fetches the study material when
 * its tile is tapped. Most tiles merely open another page. The download tile runs
 * `downloadSessions`, which loads the list, groups it by kind and hands the groups to the page
 * that shows them. Both the tiles and the key of the list in the reply depend on `user_type`.
 */
import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '../../../components/page-header';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { Alerts } from '../../../core/alerts';
import { Navigation } from '../../../core/navigation';
import { once } from '../../../core/once';
import { Server } from '../../../core/server';
import { Session, signedIn } from '../../../core/session';
import { TextPipe, Texts } from '../../../core/texts';
import { DocumentProvider } from '../../../services/document-provider';
import { groupByKind } from '../study-material';
import { type Tile, Tiles } from '../tiles';

/** Where live lessons and study material begin, for those who teach and those who learn. */
@Component({
  selector: 'app-study-material-upload',
  imports: [IonContent, PageHeader, SwitchInstituteComponent, TextPipe, Tiles],
  template: `
    <app-page-header [title]="'document.online_sessions' | text" />
    <ion-content><app-tiles [tiles]="tiles()" /></ion-content>
    <app-switch-institute />
  `,
})
export class StudyMaterialUploadPage {
  private readonly alerts = inject(Alerts);
  private readonly ddocument = inject(DocumentProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);

  /**
   * Noted at creation, to be compared later with the screen in front while the list is loading.
   */
  private readonly screen = this.navigation.here();
  private readonly user = signedIn();
  /**
   * Computed from the user signal, so the tiles follow when the user changes, as may happen after
   * a switch of institute.
   */
  protected readonly tiles = computed((): Tile[] => {
    // What the joining tile has in common for both types of user. The label is added where it is
    // spread in, because each type reads a different text.
    const join = { icon: 'people', open: () => this.navigation.push('LiveSessionsPage') };
    const download = {
      label: this.texts.get('document.download_materials'),
      icon: 'md-download',
      // Wrapped in an arrow function because `downloadSessions` is a field set further down: it is
      // looked up at the tap, when it exists.
      open: () => this.downloadSessions(),
    };
    switch (this.user()?.user_type) {
      case 'Employee':
        return [
          {
            label: this.texts.get('document.create_session'),
            icon: 'videocam',
            open: () => this.navigation.push('CreateLiveSessionsPage'),
          },
          { label: this.texts.get('general.join_session'), ...join },
          {
            label: this.texts.get('document.upload_materials'),
            icon: 'cloud-circle',
            open: () => this.navigation.push('EmpFileuploadFormPage'),
          },
          download,
        ];
      case 'Student':
        return [{ label: this.texts.get('document.join_sessions'), ...join }, download];
      default:
        // Without a user, or with another type, there are no tiles.
        return [];
    }
  });

  private readonly downloadSessions = once(async () => {
    // The user is taken once, before the request, so the same `user_type` serves for asking and
    // for reading the reply below.
    const { uniqueid, access_token, user_type } = await this.session.user();
    const reply = await this.server.load(
      () => this.ddocument.getStudyMaterialList(uniqueid, access_token, user_type),
      // Who has gone elsewhere meanwhile stays there.
      { screen: this.screen, isWanted: () => this.navigation.here() === this.screen },
    );
    // A refusal with this status brings a message from the server, which is shown to the user. The
    // check after it then ends the method.
    if (reply?.status === '400') {
      await this.alerts.show(
        this.texts.get('document.upload_status'),
        reply.message,
        this.texts.get('alerterror.ok'),
      );
    }
    // Also covers a missing reply, since `undefined` is not '200'. Past this line the reply holds
    // a list.
    if (reply?.status !== '200') return;
    // The key differs by type of user. The odd spelling of the second is the one that the reply is
    // read by, so it must not be changed here alone.
    const documents = user_type === 'Employee' ? reply.document_list : reply.documnetList;
    await this.navigation.push('OnlineStudyMaterialPage', { allFiles: groupByKind(documents) });
  });
}
