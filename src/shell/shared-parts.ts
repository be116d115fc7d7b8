// What many screens are made of. It loads once the first one stands: opening another then takes little
// more than its own file.
import '../components/check-field';
import '../components/choice/choice-field';
import '../components/date-field';
import '../components/details';
import '../components/empty-note';
import '../components/file-field';
import '../components/file-row';
import '../components/floating-button';
import '../components/formatted-text/formatted-text';
import '../components/list-end';
import '../components/page-header';
import '../components/person';
import '../components/popover-frame';
import '../components/record-card/record-card';
import '../components/row-menu';
import '../components/select-field';
import '../components/status';
import '../components/tabs/tabs';
import '../components/text-field';
import '../components/try-again';
import '../core/class-words';
// Of these, what is only imported would be left out.
export * from '../components/choice/choice';
export * from '../core/dates';
export { IonItem } from '@ionic/angular/ion-item';
export { IonLabel } from '@ionic/angular/ion-label';
export { IonList } from '@ionic/angular/ion-list';
