import { inject } from '@angular/core';
import { type Choice, choice, offered } from '../../components/choice/choice';
import type {
  HostelBed,
  HostelFloor,
  HostelPlace,
  HostelRoom,
} from '../../services/hostel/records';
import { HostelProvider } from '../../services/hostel-provider';

type Came = (choice: Choice<unknown>) => void;

/** A floor of a hostel. `came` runs each time the list has come. */
export function floorChoice(hostel: () => string | number | undefined, came?: Came) {
  const dhostel = inject(HostelProvider);
  const floor: Choice<HostelFloor> = choice({
    from: offered({
      params: hostel,
      ask: ({ uniqueid: user_id, access_token }, hostel_id) =>
        dhostel.getFloor({ user_id, hostel_id }, access_token),
      answered: () => came?.(floor),
    }),
    list: ({ floor_list }) => floor_list,
    option: ({ id, floor_no }) => ({ value: id, label: floor_no }),
  });
  return floor;
}

/** A room of a floor, or of the whole hostel while no floor is chosen. */
export function roomChoice(floor: () => Omit<HostelPlace, 'room_id'> | undefined, came?: Came) {
  const dhostel = inject(HostelProvider);
  const room: Choice<HostelRoom> = choice({
    from: offered({
      params: floor,
      ask: ({ uniqueid: user_id, access_token }, floor) =>
        dhostel.getRoom({ user_id, ...floor }, access_token),
      answered: () => came?.(room),
    }),
    list: ({ room_list }) => room_list,
    option: ({ id, room_no }) => ({ value: id, label: room_no }),
  });
  return room;
}

export function bedChoice(room: () => HostelPlace | undefined, came?: Came) {
  const dhostel = inject(HostelProvider);
  const bed: Choice<HostelBed> = choice({
    from: offered({
      params: room,
      ask: ({ uniqueid: user_id, access_token }, room) =>
        dhostel.getBedlist({ user_id, ...room }, access_token),
      answered: () => came?.(bed),
    }),
    list: ({ bed_details }) => bed_details,
    option: ({ bed_id, bed_no }) => ({ value: bed_id, label: bed_no }),
  });
  return bed;
}

/** Whether there is, or could be, something to choose: what follows from the choice can be asked. */
export const isSettled = ({ from }: Choice<unknown>) => from.state() === 'answered';

/**
 * Fields that fill themselves, each with the first entry of its list, until the user touches one:
 * `floorChoice(hostel, this.first.choose)` and `(click)="first.end()"` around the fields.
 */
export class FirstChoices {
  private isOver = false;

  readonly choose: Came = ({ id, options }) => {
    const [first] = options();
    if (first && !this.isOver) id.set(String(first.value));
  };

  end() {
    this.isOver = true;
  }
}
