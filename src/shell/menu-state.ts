import { Service, inject, signal } from '@angular/core';
import { Events } from '../core/events';
import { NetworkCheckProvider } from '../core/network-check-provider';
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
    void this.session.read('name').then(({ name }) => this.name.set(name));
    // An app started without a network keeps to what it knows until the next start.
    if (!inject(NetworkCheckProvider).online()) return;
    void this.session.read('photo').then(({ photo }) => this.photo.set(photo));
    this.follow();
  }

  private follow() {
    const { events } = this;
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
