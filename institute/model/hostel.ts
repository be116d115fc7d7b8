/*
 * Decides which students live in the hostel and gives each of them a bed. Beds are not assigned
 * one by one: makeBeds lays the residents of a hostel along a row of numbered places, and room,
 * floor and bed letter all follow from the place. To look up a student's bed, bedOf searches that
 * list.
 */
import type { Institute } from './institute.ts';
import type { Employee, Student } from './people.ts';

/** One in six; the youngest live at home. The student whom people try goes home at weekends. */
export function livesInHostel({ recordId, section, login }: Student) {
  // The student with this login is a resident whatever their class or record id. For others, id 12
  // qualifies and 13 does not.
  return login === 'student' || (section.course.stage > 0 && recordId % 6 === 0);
}

export interface Hostel {
  id: number;
  name: string;
  type: string;
  block: string;
  address: string;
  wardens: Employee[];
}

/** One bed, and all that is around it. */
export interface Bed {
  id: number;
  number: string;
  hostel: Hostel;
  floor: { id: number; name: string };
  room: { id: number; number: string };
  resident?: Student;
}

const bedsInRoom = 3;
const roomsOnFloor = 4;

/** Every resident has one. The last room of each hostel is empty. */
export function makeBeds(institute: Institute): Bed[] {
  const wardens = institute.employees.filter(({ department }) => department === 'Hostel');
  const hostels = [
    { name: 'Ganga', type: 'Girls', gender: 'Female', block: '' },
    { name: 'Kaveri', type: 'Boys', gender: 'Male', block: 'South' },
  ];
  return hostels.flatMap(({ name, type, gender, block }, index) => {
    const hostel = { id: index + 1, name, type, block, address: 'On the campus', wardens };
    const residents = institute.students.filter(
      (student) => livesInHostel(student) && student.gender === gender,
    );
    // Seven residents fill three rooms, and one more makes four, so twelve beds. Places past the
    // last resident stay without one.
    const rooms = Math.ceil(residents.length / bedsInRoom) + 1;
    return Array.from({ length: rooms * bedsInRoom }, (_, place): Bed => {
      // In the second hostel, place 16 is bed 2017, letter B, in room 5 on floor 1, which shows as
      // "102". Both hostels have such a number; only the ids tell their rooms apart.
      const room = Math.floor(place / bedsInRoom);
      const floor = Math.floor(room / roomsOnFloor);
      return {
        id: hostel.id * 1000 + place + 1,
        number: 'ABC'[place % bedsInRoom],
        hostel,
        floor: { id: hostel.id * 10 + floor, name: floor ? `Floor ${floor}` : 'Ground floor' },
        room: { id: hostel.id * 100 + room, number: `${floor}0${(room % roomsOnFloor) + 1}` },
        resident: residents[place],
      };
    });
  });
}

export function bedOf(institute: Institute, student: Student) {
  // Compares the student object itself, and gives undefined for somebody who lives at home.
  return institute.records(makeBeds).find(({ resident }) => resident === student);
}
