/*
 * Shows the people behind one attendance figure, or hands over to the attendance of a section by
 * lesson. The flag input steers everything: it selects the title, which of the list inputs is
 * read, how that list is filtered and whether its groups fold. The lists arrive ready from the
 * screen that opens this one, so the page itself requests nothing. Each list is brought into the
 * same shape of groups, so that students, hostel and employees can be shown alike.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { PageHeader } from '../../../components/page-header';
import { entriesOf } from '../../../core/lists';
import { type TextKey, TextPipe, Texts } from '../../../core/texts';
import type {
  EmployeeGroup,
  EmployeesOnDuty,
  ReportedStudent,
  StudentGroup,
} from '../../../services/admin-report/attendance';
import { SectionAttendance } from './section-attendance';

/** What the figures count. */
const figures = {
  GB: ['admin_attandence.boysabsent'],
  GG: ['admin_attandence.girlsabsent'],
  HT: ['admin_attandence.Hostel', 'admin_attandence.title1'],
  HB: ['admin_attandence.Hostel', 'admin_attandence.boysabsent'],
  HG: ['admin_attandence.Hostel', 'admin_attandence.girlsabsent'],
  OD: ['admin_attandence.Student', 'admin_attandence.OD'],
  EP: ['admin_attandence.employee', 'admin_attandence.title2'],
  EA: ['admin_attandence.employee', 'admin_attandence.title3'],
  EMPOD: ['admin_attandence.employee', 'admin_attandence.OD'],
} satisfies Record<string, TextKey[]>;

/**
 * The common shape of all lists. Heading and section are missing for the hostel, whose people form
 * a single group.
 */
interface Group {
  heading?: string;
  section?: string;
  people: { name: string }[];
}

/** The people behind a figure of the attendance reports, or the attendance of a section by lesson. */
@Component({
  selector: 'app-admin-attendance-details',
  imports: [IonContent, IonIcon, PageHeader, SectionAttendance, TextPipe],
  templateUrl: './admin-attendance-details.html',
  styleUrl: './admin-attendance-details.css',
})
export class AdminAttendanceDetailsPage {
  private readonly texts = inject(Texts);

  /** Absent boys and girls, of the classes (G) or the hostel (H); employees (E); who is on duty. */
  readonly flag = input.required<keyof typeof figures | 'summarydata'>();
  /**
   * Serves GB and GG. As with the other lists, only the one that belongs to the flag is read, and
   * a missing one counts as empty.
   */
  readonly data = input<StudentGroup[]>();
  readonly hosteldata = input<ReportedStudent[]>();
  readonly OD = input<StudentGroup<{ name: string }>[]>();
  readonly data1 = input<EmployeeGroup[]>();
  readonly EmpOD = input<EmployeesOnDuty[]>();
  /** The section, and its name with that of its class. */
  readonly batch_id = input<string>();
  readonly section = input<string>();
  /** The day of the figure; of a section, the day to begin with. */
  readonly selecteddate = input.required<string>();

  /**
   * Joins the words of the figure and the day. For HB on 2024-03-05 these are the texts of Hostel
   * and boysabsent, then 2024-03-05, with ' - ' between them. The flag summarydata has no entry in
   * figures, so it must return first.
   */
  protected readonly about = computed(() => {
    const flag = this.flag();
    if (flag === 'summarydata') return this.section();
    const words = figures[flag].map((key) => this.texts.get(key));
    return [...words, this.selecteddate()].join(' - ');
  });

  protected readonly groups = computed((): Group[] => {
    const inHostel = this.hosteldata() ?? [];
    switch (this.flag()) {
      case 'GB':
        return this.absentStudents('Male');
      case 'GG':
        return this.absentStudents('Female');
      // Takes everyone in the hostel list, whatever their gender or status; HB and HG narrow the
      // same list to the absent ones.
      case 'HT':
        // Wrapping the list as one group and filtering that group yields an empty array when
        // nobody is left, so no blank group remains.
        return [{ people: inHostel }].filter(hasPeople);
      case 'HB':
        return [{ people: inHostel.filter(isAbsent('Male')) }].filter(hasPeople);
      case 'HG':
        return [{ people: inHostel.filter(isAbsent('Female')) }].filter(hasPeople);
      // Unlike the absent lists, the two lists of people on duty are not filtered, neither by
      // status nor for empty groups.
      case 'OD':
        return (this.OD() ?? []).map(({ course_name, batch_name, student_details }) => ({
          heading: `${course_name} : ${batch_name}`,
          people: entriesOf(student_details),
        }));
      case 'EP':
        return this.employees('Present');
      case 'EA':
        return this.employees('Absent');
      case 'EMPOD':
        return (this.EmpOD() ?? []).map(({ department_name, OD_employee_details }) => ({
          heading: department_name,
          people: entriesOf(OD_employee_details),
        }));
      // The section's attendance is loaded by its own component, so there are no groups to build.
      case 'summarydata':
        return [];
    }
  });
  /**
   * True for EP, EA and EMPOD. A new flag that begins with E or G would also change how the groups
   * fold.
   */
  protected readonly isOfEmployees = computed(() => this.flag().startsWith('E'));
  /** Whether the groups are closed until they are tapped. */
  protected readonly folds = computed(() => this.isOfEmployees() || this.flag().startsWith('G'));
  /** Place of the one group that is open. */
  protected readonly showLevel1 = signal<number | undefined>(undefined);

  /**
   * Opening one group closes the other, as a single place is kept. With 2 open, a tap on 2 closes
   * it and a tap on 0 moves the opening to 0.
   */
  protected toggleLevel1(place: number) {
    this.showLevel1.update((open) => (open === place ? undefined : place));
  }

  /**
   * Filters the people inside each section first and drops the sections left empty afterwards; the
   * other way round, sections without absentees would keep their headings.
   */
  private absentStudents(gender: string) {
    return (this.data() ?? [])
      .map(({ course_name, batch_name, student_details }) => ({
        heading: course_name,
        section: batch_name,
        people: entriesOf(student_details).filter(isAbsent(gender)),
      }))
      .filter(hasPeople);
  }

  /**
   * The status must match exactly, 'Present' or 'Absent'. The field is spelled staus in the
   * employees' data, so it cannot share isAbsent.
   */
  private employees(status: string) {
    return (this.data1() ?? [])
      .map(({ department_name, employee_details }) => ({
        heading: department_name,
        people: entriesOf(employee_details).filter(({ staus }) => staus === status),
      }))
      .filter(hasPeople);
  }
}

const hasPeople = ({ people }: Group) => people.length > 0;

/**
 * Takes the gender first and returns the test, so that it can be passed straight to filter. Both
 * conditions must hold: a present boy fails isAbsent('Male').
 */
const isAbsent = (gender: string) => (student: ReportedStudent) =>
  student.gender === gender && student.status === 'Absent';
