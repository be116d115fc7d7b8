import { Component } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '../../../components/page-header';
import { TextPipe } from '../../../core/texts';

/** The tasks of the payroll. Their screens do not exist yet, so the buttons lead nowhere. */
@Component({
  selector: 'app-admin-payroll',
  imports: [IonButton, IonContent, PageHeader, TextPipe],
  template: `
    <app-page-header [title]="'adminpayroll.title' | text" />

    <ion-content>
      <div class="app-card app-form">
        <ion-button expand="block">{{ 'adminpayroll.gradepaygroups' | text }}</ion-button>
        <ion-button expand="block">{{ 'adminpayroll.approvepayslip' | text }}</ion-button>
        <ion-button expand="block">{{ 'adminpayroll.payslipreports' | text }}</ion-button>
        <ion-button expand="block">{{ 'adminpayroll.leavestatus' | text }}</ion-button>
      </div>
    </ion-content>
  `,
})
export class AdminPayrollPage {}
