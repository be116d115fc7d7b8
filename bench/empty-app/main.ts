/*
 * Starts the app with an empty ion-nav and loads the first page into it once the view is rendered.
 */
import { Component, ElementRef, afterNextRender, viewChild } from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
import { IonApp } from '@ionic/angular/ion-app';
import { IonNav } from '@ionic/angular/ion-nav';
import { provideIonicAngular } from '@ionic/angular/provide';

/** The framework alone, with two screens: what any app made with it costs. */
@Component({
  selector: 'app-root',
  imports: [IonApp, IonNav],
  template: `<ion-app><ion-nav #nav /></ion-app>`,
})
class EmptyApp {
  /**
   * Read as an ElementRef because setRoot is called on the ion-nav element itself.
   */
  private readonly nav = viewChild.required<unknown, ElementRef<HTMLIonNavElement>>('nav', {
    read: ElementRef,
  });

  constructor() {
    // A required view query throws when it is read in the constructor, so this waits for the
    // rendered view.
    afterNextRender(() => void this.openFirstPage());
  }

  private async openFirstPage() {
    const { FirstPage } = await import('./first-page');
    await this.nav().nativeElement.setRoot(FirstPage);
  }
}

void bootstrapApplication(EmptyApp, { providers: [provideIonicAngular({ mode: 'md' })] });
