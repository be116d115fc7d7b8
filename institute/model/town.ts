/** A corner of the town, where a bus may stop. */
export interface Place {
  street: string;
  suburb: string;
  latitude: number;
  longitude: number;
}

export const town = 'Mysuru';

// prettier-ignore
export const places: Place[] = ([
  ['Temple Road', 'Jayalakshmipuram', 12.3201, 76.6268],
  ['Lake Road', 'Jayalakshmipuram', 12.3172, 76.6301],
  ['Market Street', 'Lashkar Mohalla', 12.3135, 76.6523],
  ['Station Road', 'Medar Block', 12.3161, 76.6451],
  ['Garden Street', 'Gokulam', 12.3335, 76.6252],
  ['Mill Road', 'Hebbal', 12.3512, 76.6115],
  ['Hill View Road', 'Siddhartha Nagar', 12.2958, 76.6711],
  ['Palace Road', 'Nazarbad', 12.3052, 76.6627],
  ['College Road', 'Saraswathipuram', 12.3018, 76.6291],
  ['Park Avenue', 'Kuvempunagar', 12.2841, 76.6217],
  ['Old Fort Road', 'Agrahara', 12.2969, 76.6506],
  ['Canal Road', 'Vidyaranyapuram', 12.2834, 76.6489],
] as const).map(([street, suburb, latitude, longitude]) => ({ street, suburb, latitude, longitude }));

/** What is at a place on earth, as far as the town knows. */
export function addressAt(latitude: number, longitude: number) {
  // Measured in degrees, as on a flat map. A degree of longitude counts like one of latitude,
  // which is nearly true this close to the equator.
  const distance = (place: Place) =>
    Math.hypot(place.latitude - latitude, place.longitude - longitude);
  // Of two equally near places the earlier one stays. If a coordinate is NaN, no comparison holds
  // and the first place remains; the negated test below then still answers with the error, which a
  // plain `>=` would not.
  const nearest = places.reduce((one, other) => (distance(other) < distance(one) ? other : one));
  // Some ten kilometres.
  if (!(distance(nearest) < 0.1)) return { error: 'Unable to geocode' };
  return { address: { road: nearest.street, suburb: nearest.suburb, city: town } };
}
