// What many screens are made of. It loads once the first one stands: opening another then takes little
// more than its own file.
import '../components/choice/choice-field';
import '../components/date-field';
import '../components/details';
import '../components/empty-note';
import '../components/file-row';
import '../components/floating-button';
import '../components/page-header';
import '../components/person';
import '../components/record-card/record-card';
import '../components/select-field';
import '../components/status';
import '../components/tabs/tabs';
import '../components/text-field';
import '../components/try-again';
