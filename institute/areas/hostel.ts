/*
 * Runs hostel life on top of the bed records: each bed knows its hostel, floor, room and resident,
 * and lists of places or residents are derived from the beds. Passes, roll calls, feedback and
 * repairs are kept in records of their own, which the answers change in place, newest entry first
 * in the lists. Passes and repairs begin undecided and get their state from a later request.
 * Shared helpers narrow the beds, check that the user lives in the hostel, and keep students to
 * their own entries.
 */
import { type Call, Refused, answers } from '../answers.ts';
import { day } from '../model/dates.ts';
import { fileAddress } from '../model/files.ts';
import { type Bed, bedOf, livesInHostel, makeBeds } from '../model/hostel.ts';
import {
  type OutPass,
  dishesOf,
  makeFeedback,
  makeOutPasses,
  makeRepairs,
  makeRollCalls,
  menuOf,
} from '../model/hostel-life.ts';
import { householdOf } from '../model/households.ts';
import type { Institute } from '../model/institute.ts';
import { notifyFamily } from '../model/notifications.ts';
import type { Person, Student } from '../model/people.ts';
import { byId, some } from '../model/records.ts';

type Asked = Pick<Call, 'institute'> & { user: Person };

/**
 * Ids count from 1, but a roll call is stored under whatever session text submitAttendance
 * receives.
 */
const sessions = ['Morning', 'Evening', 'Night'].map((type, index) => ({
  type_id: index + 1,
  type,
}));
const preferences = ['Vegetarian', 'With eggs', 'Vegan'].map((name, index) => ({
  id: index + 1,
  name,
}));

/** The hostels: beds and residents, passes, food and repairs. */
export default answers({
  // Hostels, floors, rooms, beds

  getHostel: ({ institute }) => ({
    hostel_list: distinct(institute.records(makeBeds), ({ hostel }) => hostel).map(
      ({ hostel: { id, name, type, block, wardens, address } }) => ({
        hostel_id: id,
        hostel_name: name,
        type,
        block,
        warden_name: wardens.map(({ fullName }) => fullName),
        address,
      }),
    ),
  }),

  // Floors are read off the beds, one bed standing for each floor, so a floor without beds does
  // not appear.
  getFloor: ({ institute, fields }) => ({
    floor_list: distinct(bedsAt(institute, fields), ({ floor }) => floor.id).map(({ floor }) => ({
      id: floor.id,
      floor_no: floor.name,
    })),
  }),

  getRoom({ institute, fields }) {
    const beds = bedsAt(institute, fields);
    return {
      room_list: distinct(beds, ({ room }) => room.id).map(({ room }) => {
        // Counts all beds of the room, then the free ones: four beds with three residents give
        // no_of_bed 4 and room_availability "1".
        const own = beds.filter((bed) => bed.room.id === room.id);
        return {
          id: room.id,
          room_no: room.number,
          no_of_bed: own.length,
          room_availability: String(own.filter(({ resident }) => !resident).length),
        };
      }),
    };
  },

  getbedlist: ({ institute, fields }) => ({
    bed_details: bedsAt(institute, fields).map(({ id, number }) => ({
      bed_id: id,
      bed_no: number,
    })),
  }),

  getviewstatus: () => ({
    status_details: [
      { status: 1, description: 'Taken' },
      { status: 2, description: 'Free' },
    ],
  }),

  gethosteldetails({ institute, fields }) {
    const isWanted = ({ resident }: Bed) =>
      !fields.status || fields.status === (resident ? '1' : '2');
    return {
      search_details: some(bedsAt(institute, fields).filter(isWanted), 'No such bed.').map(
        (bed) => ({ ...described(bed), status: bed.resident ? 'Taken' : 'Free' }),
      ),
    };
  },

  // The students come from occupied beds, which is why bedOf is expected to find one. The first
  // guardian's number is used, so each resident needs a guardian.
  getviewstudetails: ({ institute, fields }) => ({
    search_details: residentsAt(institute, fields).map((student) => ({
      ...described(bedOf(institute, student)!),
      student_name: student.fullName,
      address: householdOf(institute, student).address,
      contact_no: student.guardians[0].mobile,
      course_batch: student.section.fullName,
    })),
  }),

  // Roll call

  getHostelStudent({ institute, fields }) {
    // In this request floor_no and room_no hold ids, so they are renamed to the keys that bedsAt
    // compares.
    const place = { ...fields, floor_id: fields.floor_no, room_id: fields.room_no };
    // Gives the student when an approved pass covers today, otherwise false, so that includes()
    // can look for the student in the results. from is cut to its date because it may carry a
    // time. The day of return still counts as out: leaving on the 3rd and back on the 5th means
    // "No" on the 3rd, 4th and 5th.
    const isOut = ({ student, state, from, back }: OutPass) =>
      state === 'Approved' && from.slice(0, 10) <= day() && day() <= back && student;
    const out = institute.records(makeOutPasses).map(isOut);
    return {
      student_list: residentsAt(institute, place).map((student) => ({
        student_id: student.uniqueId,
        student_name: student.fullName,
        mark_attendance: out.includes(student) ? 'No' : 'Yes',
      })),
      attendance_type_list: sessions,
    };
  },

  /** A roll call names no hostel: those that were called before, by a colleague too, stay present. */
  submitAttendance({ institute, body }) {
    const { student_id, session } = body as { student_id: string[]; session: string };
    const rollCalls = institute.records(makeRollCalls);
    const rollCall = `${day()} ${session}`;
    const present = student_id.map((id) => institute.student(id));
    // The set joins earlier calls of the same day and session with this one and drops duplicates:
    // A and B, then B and C, leave A, B and C present.
    rollCalls.set(rollCall, new Set([...(rollCalls.get(rollCall) ?? []), ...present]));
    return { message: 'The roll call is saved.' };
  },

  // A resident's own room

  getParentHostelUrl({ institute, ids }) {
    const bed = bedOf(institute, institute.student(ids.student));
    if (!bed) throw new Refused('Your child does not live in the hostel.');
    const { hostel, floor, room, number } = bed;
    return {
      hostel_details: [
        {
          hostel_name: hostel.name,
          floor: floor.name,
          room_number: room.number,
          bed: number,
          cupboard: `${room.number}-${number}`,
          study_table: number,
        },
      ],
    };
  },

  // Four flat lists tied together by the parent's id: a floor names its hostel, a room its floor,
  // a bed its room. Taken beds are included.
  getHostelDetailsUrl({ institute }) {
    const beds = institute.records(makeBeds);
    return {
      data: {
        hostels: distinct(beds, ({ hostel }) => hostel).map(({ hostel }) => ({
          id: hostel.id,
          hostel_name: hostel.name,
        })),
        floor: distinct(beds, ({ floor }) => floor.id).map(({ hostel, floor }) => ({
          id: floor.id,
          hostel_id: hostel.id,
          floor: floor.name,
        })),
        room: distinct(beds, ({ room }) => room.id).map(({ floor, room }) => ({
          id: room.id,
          floor_id: floor.id,
          room_number: room.number,
        })),
        bed: beds.map(({ room, number }) => ({ room_id: room.id, bed_no: number })),
      },
    };
  },

  /** Nobody in the app answers it, so it is done at once. */
  getChangeRoomUrl(call) {
    const { institute, fields } = call;
    const bed = institute
      .records(makeBeds)
      .find(
        ({ hostel, floor, room, number }) =>
          String(hostel.id) === fields.hostel_id &&
          floor.name === fields.floor &&
          room.number === fields.room_no &&
          number === fields.bed_no,
      );
    // resident() refuses anyone without a bed, which is what the ! below relies on. The next check
    // also turns down a place that does not exist and the student's present bed, since that one is
    // occupied.
    const own = bedOf(institute, resident(call));
    if (!bed || bed.resident) throw new Refused('This bed is taken.');
    // The new bed must be filled before the old one is emptied. The other way round, undefined
    // would be copied and the student would have no bed at all.
    bed.resident = own!.resident;
    own!.resident = undefined;
    return { message: 'The bed is yours.' };
  },

  getHostelFoodUrl: () => ({ food_preference: preferences }),

  getRegistarHostelUrl({ fields }) {
    const preference = byId(preferences, fields.food_preference, 'Choose what you eat.');
    return { message: `You are registered: ${preference.name.toLowerCase()}.` };
  },

  getMessDueUrl(call) {
    const { firstName, lastName } = resident(call);
    const name = { student_first_name: firstName, student_last_name: lastName };
    return {
      mess_due: [
        { ...name, amount: 2400 },
        { ...name, amount: 350 },
      ],
    };
  },

  // Out passes

  getOutpass(call) {
    const { date } = call.fields;
    // Compares days only. With its time left on, a pass that starts on the asked day would sort
    // after the plain date and be missed. Both the first and the last day count, and no date lets
    // all passes through.
    const isThen = ({ from, to }: OutPass) =>
      !date || (from.slice(0, 10) <= date && date <= to.slice(0, 10));
    return passes(call.institute, (pass) => isThen(pass) && isFor(call.user, pass.student));
  },

  getParentHoatelOutpass: ({ institute, ids }) =>
    passes(institute, ({ student }) => student.uniqueId === ids.student),

  getStuListOP: ({ institute }) => ({
    student_list: institute.students
      .filter(livesInHostel)
      .map(({ uniqueId, fullName }) => ({ student_id: uniqueId, student_name: fullName })),
  }),

  createOutPass(call) {
    const { institute, user, fields } = call;
    const { from_date: from, to_date: to, return_date: back, reason } = fields;
    // Students can ask only for themselves, whatever student_id says, and must live in the hostel.
    // Others have to name a student; an empty id leads to the refusal below.
    const student =
      user.role === 'Student'
        ? resident(call)
        : fields.student_id && institute.student(fields.student_id);
    if (!student) throw new Refused('Choose a student.');
    if (!from || !to || !back || !reason) throw new Refused('Fill in all fields.');
    if (to < from) throw new Refused('The pass ends before it begins.');
    const all = institute.records(makeOutPasses);
    // The id is worked out before the entry is added, so three passes make the next one 4. This
    // stays unique only while passes are never removed. unshift puts the newest on top.
    all.unshift({ id: all.length + 1, student, reason, from, to, back, state: 'Pending' });
    return { message: 'The out pass is asked for.' };
  },

  approveOp({ institute, user, fields }) {
    const pass = institute
      .records(makeOutPasses)
      .find(({ id }) => String(id) === fields.outpass_id);
    if (!pass || user.role !== 'Employee') throw new Refused('You can not decide about this pass.');
    // "2" approves and any other status cancels. The state is set first because the message to the
    // family is made from it.
    pass.state = fields.status === '2' ? 'Approved' : 'Cancelled';
    const message = `The out pass is ${pass.state.toLowerCase()}.`;
    notifyFamily(institute, pass.student, { type: 18, title: 'Hostel', message });
    return { message };
  },

  // Food

  getHostelFood: ({ fields }) => ({
    food_menu_list: some(menuOf(fields.date), 'There is no menu for this day.'),
  }),

  getHostelFeedBack: ({ institute, fields }) => ({
    feedback_list: some(
      institute.records(makeFeedback).filter(({ date }) => !fields.date || date === fields.date),
      'Nobody has said anything about the food.',
    ).map(({ date, student, dishes, title, stars, text, file }) => ({
      date,
      student_name: student.fullName,
      dish_names: dishes,
      title,
      ratings: stars,
      feedback: text,
      attachments: file,
    })),
  }),

  postFeedBack(call) {
    const { institute, fields } = call;
    const dishes = dishesOf(fields.food_id);
    if (!dishes) throw new Refused('Choose a dish.');
    const { date, title, feedback: text, attachments } = fields;
    // resident() runs while the entry is being built, so someone who does not live here is refused
    // before anything is stored. The rating arrives as text and "4" becomes 4. Without an
    // attachment, file keeps the empty value and no address is made.
    institute.records(makeFeedback).unshift({
      ...{ date, title, text, dishes, student: resident(call), stars: Number(fields.ratings) },
      file: attachments && fileAddress(institute, 'hostel_feedback_folder', attachments),
    });
    return { message: 'Thank you. The kitchen reads it today.' };
  },

  // Repairs

  getHostelMaintenance: repairs,
  getmaintentancelist: repairs,

  postHostelMaintenance({ institute, user, fields }) {
    const { subject, issue } = fields;
    if (!subject || !issue) throw new Refused('Tell what is broken.');
    const all = institute.records(makeRepairs);
    all.unshift({
      ...{ id: all.length + 1, subject, issue, by: user, date: day() },
      ...{ state: 'Open', answers: [], work: [] },
    });
    return { message: 'It is reported.' };
  },

  approvemaintenencereq(call) {
    const repair = repairOf(call, call.fields.maintenance_id);
    // A repair is decided once. After that its state is no longer Open, so a second answer cannot
    // overwrite the first.
    if (repair.state !== 'Open') throw new Refused('This was decided before.');
    repair.state = call.fields.status === '2' ? 'Approved' : 'Disapproved';
    repair.answers.push({ by: call.user, date: day() });
    return { message: repair.state === 'Approved' ? 'It will be mended.' : 'It is rejected.' };
  },

  Allotworkspace(call) {
    const repair = repairOf(call, call.fields.maintenance_request_id);
    // Three lists that belong together by position: row 0 of each describes the first piece of
    // work. user is the list of workers here, not the person who asks. Work and worker must be
    // filled in for each row, while feedback may stay empty.
    const { work_details, user, feedback } = call.body as Record<string, string[]>;
    if (![...work_details, ...user].every(Boolean)) {
      throw new Refused('Tell for each work what it is and who does it.');
    }
    const status = 'Assigned';
    repair.work.push(
      ...work_details.map((work_details, row) => ({
        ...{ work_details, user: user[row], feedback: feedback[row], status },
      })),
    );
    return { message: 'The work is allotted.' };
  },
});

/** What is not chosen is "". */
function bedsAt(institute: Institute, place: Record<string, string>) {
  // Each pair holds the wanted id and the bed's own. An empty or absent wish passes, so hostel_id
  // "1" alone gives all beds of hostel 1, and adding a floor_id narrows them further. The ids are
  // compared as text.
  const isAt = ({ id, hostel, floor, room }: Bed) =>
    [
      [place.hostel_id, hostel.id],
      [place.floor_id, floor.id],
      [place.room_id, room.id],
      [place.bed_id, id],
    ].every(([wanted, id]) => !wanted || wanted === String(id));
  return some(institute.records(makeBeds).filter(isAt), 'There is no such place.');
}

function residentsAt(institute: Institute, place: Record<string, string>) {
  const residents = bedsAt(institute, place).flatMap(({ resident }) => resident ?? []);
  return some(residents, 'Nobody lives here.');
}

function described({ hostel, floor, room, number }: Bed) {
  return {
    hostel_name: hostel.name,
    floor_no: floor.name,
    room_no: room.number,
    bed_no: number,
  };
}

/**
 * Finding the user among the students both proves the role and yields the Student type that bedOf
 * and the callers need. Callers may rely on the result having a bed.
 */
function resident({ institute, user }: Asked): Student {
  const student = institute.people.of('Student').find((one) => one === user);
  if (!student || !bedOf(institute, student)) throw new Refused('You do not live in the hostel.');
  return student;
}

/** Students see what is their own. */
const isFor = (user: Person, owner: Person) => user.role !== 'Student' || owner === user;

function passes(institute: Institute, isWanted: (pass: OutPass) => boolean) {
  const found = institute.records(makeOutPasses).filter(isWanted);
  return {
    outpass_list: some(found, 'There are no out passes.').map((pass) => ({
      outpass_id: pass.id,
      student_name: pass.student.fullName,
      reason: pass.reason,
      from_date: pass.from.replace('T', ' '),
      to_date: pass.to.replace('T', ' '),
      return_date: pass.back,
      status: pass.state,
    })),
  };
}

function repairs({ institute, user }: Asked) {
  const found = institute.records(makeRepairs).filter(({ by }) => isFor(user, by));
  return {
    maintenance_issue_list: some(found, 'Nothing is broken.').map((repair) => ({
      maintenance_id: repair.id,
      subject: repair.subject,
      issue: repair.issue,
      status: repair.state,
      created_by: repair.by.fullName,
      date: repair.date,
      approved_by: repair.answers.map(({ by }) => by.fullName),
      approved_at: repair.answers.map(({ date }) => date),
      work_allocation: repair.work,
    })),
  };
}

/**
 * Students are refused even for repairs they reported themselves, with the same words as for an id
 * that does not exist.
 */
function repairOf({ institute, user }: Asked, wanted: string) {
  const repair = institute.records(makeRepairs).find(({ id }) => String(id) === wanted);
  if (!repair || user.role === 'Student') throw new Refused('You can not decide about this.');
  return repair;
}

/** The first of each. */
function distinct<T>(items: T[], key: (item: T) => unknown) {
  // An item stays if its key has not occurred before: keys 1, 1, 2 have first places 0, 0, 2, so
  // items 0 and 2 remain, in their old order. Keys are compared with ===, so an object works as a
  // key only if it is the same object.
  const keys = items.map(key);
  return items.filter((_, index) => keys.indexOf(keys[index]) === index);
}
