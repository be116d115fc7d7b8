import { Service, inject, signal } from '@angular/core';
import { Events } from '../core/events';
import { Session, type UserType } from '../core/session';

/** What the side menus show of the user and of each role's modules, as the homes publish it. */
@Service()
export class MenuState {
  private readonly events = inject(Events);
  private readonly session = inject(Session);

  readonly photo = signal<string | null>(null);
  readonly name = signal<string | null>(null);
  /** By role: 1 or 0 for each position; undefined until the role's home has told. */
  readonly statuses = signal<Partial<Record<UserType, number[]>>>({});

  constructor() {
    const { events } = this;
    void this.session.read('name', 'photo').then(({ name, photo }) => {
      this.name.set(name);
      this.photo.set(photo);
    });
    events.subscribe('user:image', (photo) => this.photo.set(photo));
    events.subscribe('user:name', (name) => this.name.set(name));
    events.subscribe('logo:image', (header_image) => void this.session.write({ header_image }));
    const statusOf = (role: UserType) => (status: number[]) =>
      this.statuses.update((statuses) => ({ ...statuses, [role]: status }));
    events.subscribe('student_menu', statusOf('Student'));
    events.subscribe('parent_menu', statusOf('Parent'));
    events.subscribe('employee_menu', statusOf('Employee'));
    events.subscribe('online_menu', statusOf('Online Admission'));
    events.subscribe('admin_menu', statusOf('Admin'));
  }
}
