/*
 * Words the notifications that one person's doing causes for others, and names who gets them. Each
 * function returns the pair that `notify` takes after the institute, so nothing is sent here.
 * Those that wait for an answer carry their record as `about`, by which `forget` later finds and
 * removes them.
 */
import type { Activity } from './activities.ts';
import { type Application, stages } from './applications.ts';
import type { Institute } from './institute.ts';
import { type Leave, type Permission, type Substitution, answerersOf } from './leave.ts';
import type { Log } from './logs.ts';
import type { Notification } from './notifications.ts';
import type { Person, Student } from './people.ts';
import type { Visit } from './visitors.ts';

/** Who is told, and what: `notify` takes both. */
export type News = [people: (Person | undefined)[], notification: Notification];

/** The title names the child: they may have several. */
export const guardiansNews = ({ guardians, fullName }: Student, news: Notification): News => [
  guardians,
  { ...news, title: `${news.title}: ${fullName}` },
];

// What waits for somebody's answer.

export function leaveNews(institute: Institute, about: Leave | Permission): News {
  const { applicant } = about;
  // `start` tells the two apart: a leave has it, a permission is worded by its date instead.
  const asked = 'start' in about ? `leave from ${about.start}` : `some hours away on ${about.date}`;
  const message = `${applicant.fullName} asks for ${asked}`;
  return applicant.role === 'Student'
    ? [[applicant.section.classTeacher], { type: 24, title: 'Student leave', message, about }]
    : [answerersOf(institute, applicant), { type: 24, title: 'Leave request', message, about }];
}

export function substitutionNews(about: Substitution): News {
  const message = `${about.leave.applicant.fullName} asks you to take over a lesson`;
  return [[about.substitute], { type: 24, title: 'Leave request', message, about }];
}

export function visitNews({ people }: Institute, about: Visit): News {
  const { host, name } = about;
  // For a student the class teacher is asked instead, while the message still names the student as
  // the host.
  const decides = host.role === 'Student' ? host.section.classTeacher : host;
  const message = `${name} asks to visit ${host.fullName}`;
  return [[decides, ...people.of('Admin')], { type: 30, title: 'Visitor', message, about }];
}

/**
 * Type 20 has no entry in the notification settings, so `notify` finds no switch for it and goes
 * straight to the inboxes.
 */
export function postNews({ people }: Institute, about: Activity): News {
  const message = `${about.by.fullName}: ${about.caption}`;
  return [people.of('Admin'), { type: 20, title: 'Activity', message, about }];
}

export function logNews({ people }: Institute, about: Log, by: Person): News {
  const message = `${by.fullName} has written a note`;
  return [people.of('Admin'), { type: 17, title: 'Notes', message, about }];
}

export function applicationNews({ people }: Institute, about: Application, news: string): News {
  const message = `${about.childName} ${news}`;
  return [people.of('Admin'), { type: 103, title: 'Online admission', message, about }];
}

/** What the family is told. */
export function decisionNews({ childName, from, stage, wish }: Application): News {
  // The stage's text is used only when `wish` is null or undefined.
  const message = `${childName}: ${wish ?? stages[stage]}`;
  // Has no `about`, so `forget` passes it over: it stays until it is marked as read.
  return [[from], { type: 103, title: 'Online admission', message }];
}
