/** The ids are their dialling codes. */
export const countryCodes = [
  { id: '+973', name: 'Bahrain' },
  { id: '+91', name: 'India' },
  { id: '+977', name: 'Nepal' },
  { id: '+234', name: 'Nigeria' },
  { id: '+974', name: 'Qatar' },
  { id: '+971', name: 'United Arab Emirates' },
];
