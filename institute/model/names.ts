/*
 * Picks names for new people so that first name, family name and gender fit together. A caller can
 * take a `Community` from `community` and a family name from `familyName`, and pass both to
 * `adult` or `child`, which prefer a first name not yet used with that family name. The names
 * already taken are read from a set that the creator of the namer passes in.
 */
import type { Random } from './random.ts';

export type Gender = 'Male' | 'Female';

interface Community {
  women: string[];
  men: string[];
  girls: string[];
  boys: string[];
  families: string[];
}

const girls =
  'Aadhya Diya Saanvi Anika Ira Myra Navya Pari Riddhi Tara Avani Kiara Mahi Prisha Trisha Vanya';
const boys =
  'Aarav Vihaan Reyansh Advik Ishaan Arnav Dhruv Kabir Rudra Shaurya Atharv Krish Neel Parth Yuvan';

/** Names that go together: women, men, families, girls, boys. */
// prettier-ignore
const communities: Community[] = [
  ['Kavya Suma Bhavya Chaitra Nandini Pooja Shwetha Rashmi Vidya Anusha', 'Raghavendra Manjunath Girish Kiran Darshan Chetan Prajwal Sudeep Naveen Harsha', 'Hegde Gowda Shetty Bhat Kulkarni Patil Rao Kamath Naik'],
  ['Lakshmi Sravani Harika Swathi Sirisha Deepthi Keerthi Mounika Padma Tejaswi', 'Venkatesh Srinivas Karthik Sai Charan Ramesh Vamsi Praveen Teja Nagarjuna', 'Reddy Naidu Chowdary Varma Raju Goud Prasad Yerra'],
  ['Meenakshi Revathi Divya Janani Kalpana Nithya Sangeetha Yamini', 'Murugan Senthil Arun Prabhu Saravanan Dinesh Gokul Vignesh', 'Subramanian Iyer Natarajan Pillai Krishnan'],
  ['Anjali Sneha Reshma Lekha Athira Maya Gayathri Parvathy', 'Vishnu Anoop Sreejith Rahul Jayan Manoj Unni Hari', 'Menon Nair Kurup Panicker Warrier'],
  ['Priya Neha Ritu Shreya Nisha Aditi Sunita Isha', 'Rohit Amit Vikas Arjun Manish Sandeep Nikhil Varun', 'Sharma Verma Gupta Mishra Yadav Singh Agarwal'],
  ['Sayali Mrunal Ketaki Rutuja Manasi Vaishali Aarohi', 'Omkar Sachin Tushar Prathamesh Swapnil Vinayak Ajinkya', 'Deshpande Joshi Pawar Kadam Jadhav More'],
  ['Moumita Riya Debjani Sharmila Paromita Tanushree', 'Sourav Abhijit Subhash Partha Anirban Debashish Ritwik', 'Banerjee Ghosh Chatterjee Das Sen Mukherjee'],
  ['Ayesha Farheen Nazia Rukhsar Mehnaz Hina', 'Imran Faisal Irfan Zubair Rizwan Arif', 'Khan Shaikh Ansari Syed Pathan Qureshi', 'Zoya Sana Alina Inaya Mariam Aisha', 'Ayaan Rehan Zaid Adnan Sameer Armaan'],
  ['Sharon Anita Christina Teresa Ruth Sheela', 'Joseph Alwyn Jacob Stephen Melvin George', 'Fernandes D\u2019Souza Kurian Pinto Mathew Lobo', 'Maria Jessica Angela Hannah Sarah', 'Kevin Joel Ryan Aaron Nathan'],
  ['Harpreet Manpreet Navneet Rajinder Kuldeep', 'Gurpreet Harjit Amandeep Ranjit Balwinder', 'Gill Sandhu Dhillon Bedi Sethi Grewal', 'Simran Gurleen Jasleen Mehar', 'Jaspreet Manvir Angad Fateh'],
].map((lists) => {
  // Lists are told apart by their place. A community with only three leaves `ofGirls` and `ofBoys`
  // undefined and gets the common children's names above. Each name must be one word, since lists
  // are split at blanks.
  const [women, men, families, ofGirls, ofBoys] = lists.map((names) => names.split(' '));
  return {
    women, men, families,
    girls: ofGirls ?? girls.split(' '),
    boys: ofBoys ?? boys.split(' '),
  };
});

/** Names for newcomers, no full name twice while there are enough. */
export class Namer {
  private readonly random: Random;
  /**
   * Only read here. Whoever passes it must add each new full name, first name before last, or the
   * same one can be drawn again.
   */
  private readonly taken: Set<string>;

  constructor(random: Random, taken: Set<string>) {
    this.random = random;
    this.taken = taken;
  }

  /** That of a family, or any: more of the people are from the south, where the institute stands. */
  community(lastName?: string) {
    const { random } = this;
    // Without a last name, or with one in no list, nothing is found and the draw below decides.
    const own = communities.find(({ families }) => families.includes(lastName!));
    if (own) return own;
    // Place counts: the first two communities get 0.4 outright and their share of the rest. With
    // even picks among the ten that is 0.4 + 0.6 × 2/10 = 0.52.
    return random.pick(random.chance(0.4) ? communities.slice(0, 2) : communities);
  }

  familyName({ families }: Community) {
    return this.random.pick(families);
  }

  adult(community: Community, gender: Gender, lastName: string) {
    return this.firstName(gender === 'Female' ? community.women : community.men, gender, lastName);
  }

  child(community: Community, gender: Gender, lastName: string) {
    return this.firstName(gender === 'Female' ? community.girls : community.boys, gender, lastName);
  }

  private firstName(names: string[], gender: Gender, lastName: string) {
    // With 'Kavya Hegde' taken, Kavya is left out for a Hegde but stays free for a Gowda. When no
    // name is left, the whole list is used again and a full name repeats.
    const free = names.filter((name) => !this.taken.has(`${name} ${lastName}`));
    return { firstName: this.random.pick(free.length ? free : names), lastName, gender };
  }
}
