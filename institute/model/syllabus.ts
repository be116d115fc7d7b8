/*
 * Works out which chapters a class is taught in a subject and which of them is due on a day. The
 * texts below are lists of lines, one line for a chapter with its topics. `linesFor` chooses a
 * list and cuts four lines from it for the class, `makeChapters` turns them into records with ids,
 * and `chapterOn` picks one by the date.
 */
import type { Subject } from './classes.ts';
import type { Institute } from './institute.ts';

/** What a class learns in a subject, bit by bit. Replies call it a lesson. */
export interface Chapter {
  id: number;
  name: string;
  subject: Subject;
  topics: Topic[];
}

export interface Topic {
  id: number;
  name: string;
}

/**
 * How many chapters a class takes in a year. Each list needs at least as many lines; with fewer,
 * the start in `linesFor` can turn negative, and the slice then counts from the end.
 */
const inYear = 4;
/**
 * Course ids run from 1 to this number; a higher one finds no list, and `linesFor` throws.
 */
const classes = 12;

/** All chapters, in the order in which they are taught. */
export const makeChapters = ({ subjects }: Institute): Chapter[] =>
  subjects.flatMap((subject) =>
    linesFor(subject).map((line, index) => {
      // A line needs a `: ` with at least one topic after it; without it `topics` is undefined and
      // the split below throws. A topic cannot hold `, ` itself, as it would be cut in two.
      const [name, topics] = line.split(': ');
      // Subject 7 gets chapters 701 to 704, and the topics of the first are 70101, 70102 and so
      // on. Topic ids stay apart as long as a chapter has fewer than a hundred.
      const id = subject.id * 100 + index + 1;
      return {
        id,
        name,
        subject,
        topics: topics.split(', ').map((name, index) => ({ id: id * 100 + index + 1, name })),
      };
    }),
  );

/**
 * Compares objects, so a copy of a subject with the same id finds nothing. The order of teaching
 * is kept.
 */
export function chaptersOf(institute: Institute, subject: Subject) {
  return institute.records(makeChapters).filter((chapter) => chapter.subject === subject);
}

/** How far a subject has come on a day: its chapters are spread evenly over the academic year. */
export function chapterOn(institute: Institute, subject: Subject, date: string) {
  const chapters = chaptersOf(institute, subject);
  const { start, end } = institute.year;
  const [first, last, then] = [start, end, date].map((date) => Date.parse(date));
  // The share of the year gone by, times the number of chapters. With four chapters, a day three
  // tenths into the year gives 1.2, so place 1, the second chapter.
  const place = Math.floor(((then - first) / (last - first)) * chapters.length);
  // A day before the year gives a negative place, and its last day gives 4 where 3 is the highest,
  // so both are held within the list. The result is undefined only if the subject has no chapters.
  return chapters.at(Math.min(Math.max(place, 0), chapters.length - 1));
}

/** Several lists of a subject are for as many groups of classes; each class goes on in its list. */
function linesFor({ name, course }: Subject) {
  // Subjects without an entry, such as Kannada, share the general language list.
  const lists = syllabi[name] ?? [language];
  // Classes for each list: 3 for the four of Mathematics, 6 for the two of English, 12 for a
  // single one. The number of lists must divide 12 and stay below it: with one class to a list,
  // the place below would be 0 / 0.
  const inList = classes / lists.length;
  // Course id 8 in Mathematics: 7 / 3, rounded down, is 2, the third list. `trim` takes away the
  // line break at the start of the text, which would otherwise leave an empty first line without
  // topics.
  const lines = lists[Math.floor((course.id - 1) / inList)].trim().split(/\n\s*/);
  // From 0 for the first class of a group to 1 for its last; course id 8 is the middle one of
  // three, so 0.5.
  const place = ((course.id - 1) % inList) / (inList - 1);
  // The window slides from the first four lines to the last four. Six lines leave room for two
  // steps, so course id 8 starts at 1, with decimals. Where a list has few lines for many classes,
  // neighbours overlap or even have the same four.
  const start = Math.round(place * (lines.length - inYear));
  return lines.slice(start, start + inYear);
}

const language = `
  Letters and sounds: Vowels, Consonants, Joined letters
  Words: Family, Food, Animals and birds
  Rhymes: The rain, The moon
  Sentences: Asking, Telling, Joining two sentences
  Short stories: The clever crow, The honest woodcutter, A day at the fair
  Grammar: Nouns, Verbs, Tenses
  Letters: To a friend, To the headteacher
  Poems: Rivers, The farmer, Freedom`;

/** "Chapter: topic, topic", from the youngest to the oldest. */
const syllabi: Record<string, string[] | undefined> = {
  Mathematics: [
    `
    Counting: Up to 10, Up to 20, Counting backwards
    Shapes: Circles and squares, Triangles, Patterns
    Adding: With fingers, Up to 10, In stories
    Comparing: Longer and shorter, Heavier and lighter
    Taking away: Up to 10, Up to 20
    Time: Days of the week, The clock`,
    `
    Numbers up to 1000: Place value, Comparing, Rounding
    Addition and subtraction: Carrying, Borrowing, Word problems
    Multiplication: Tables, Two digits, Word problems
    Division: Sharing, With a remainder
    Money: Rupees and paise, Giving change
    Measuring: Length, Weight, Volume`,
    `
    Fractions: Equal fractions, Adding fractions, Mixed numbers
    Decimals: Tenths and hundredths, Adding decimals
    Factors and multiples: Prime numbers, Common factors, Common multiples
    Angles: Measuring angles, Kinds of triangles
    Area and perimeter: Rectangles, Triangles, Floor plans
    Integers: The number line, Adding integers, Multiplying integers`,
    `
    Rational numbers: Properties, On the number line, Between two numbers
    Linear equations: One variable, Variables on both sides, Word problems
    Quadrilaterals: Sum of the angles, Parallelograms, Rhombus and rectangle
    Squares and square roots: Perfect squares, Finding the root
    Polynomials: Zeroes, Remainder theorem, Factorisation
    Coordinate geometry: The plane, Plotting points
    Triangles: Congruence, Isosceles triangles, Inequalities
    Areas: Heron’s formula, Areas of quadrilaterals
    Quadratic equations: Factorisation, The formula, Nature of the roots
    Arithmetic progressions: The nth term, Sum of the terms
    Trigonometry: Ratios, Identities, Heights and distances
    Probability: Events, Dice and cards`,
  ],
  English: [
    `
    The alphabet: Capital letters, Small letters, First sounds
    Words: At home, At school, Opposites
    Rhymes: Rain, The little star
    Reading: Short words, Signs, Picture stories
    Sentences: Capital letter and full stop, Questions
    Stories: The lion and the mouse, The thirsty crow
    Describing words: Colours and sizes, Comparing
    My day: In the morning, After school`,
    `
    Nouns and pronouns: Kinds of nouns, Singular and plural
    Short stories: The plot, The characters, Retelling
    Tenses: Present, Past, Future
    Poetry: Rhyme and rhythm, Similes and metaphors
    Writing letters: To a friend, To an editor
    Active and passive voice: Changing the voice, When to use which
    Drama: Reading with parts, Stage directions
    Essays: The outline, Arguments, The conclusion`,
  ],
  Science: [
    `
    Our body: Bones and muscles, The senses
    Plants: Roots and leaves, Seeds
    Animals: Birds, Insects, Where they live
    Food: Where it comes from, Eating well
    Air and water: Wind, The water cycle
    Soil: Kinds of soil, Who lives in it`,
    `
    Materials: Solids and liquids, Mixtures, Separating
    Living things: Cells, Groups of animals
    Motion: Distance and time, Speed
    Light: Shadows, Mirrors, Lenses
    Electricity: Circuits, Conductors and insulators
    Heat: Thermometers, How heat travels
    Force and pressure: Contact forces, Pressure in liquids, The atmosphere
    Sound: Vibrations, Pitch and loudness
    Atoms and molecules: Elements, Formulas, The mole
    Gravitation: Free fall, Mass and weight, Floating
    Chemical reactions: Balancing equations, Kinds of reactions
    Life processes: Nutrition, Breathing, Circulation`,
  ],
  'Social Studies': [
    `
    My neighbourhood: Streets and houses, People who help us
    Maps: Directions, Signs on a map
    Our state: Rivers, Towns, Festivals
    Our country: States and capitals, The flag
    Getting about: On land, On water, In the air
    Long ago: First farmers, First villages`,
    `
    The earth: Latitude and longitude, Day and night
    First cities: The Indus valley, Trade and crafts
    Climate: Monsoon, Deserts and forests
    Kingdoms: The Mauryas, The Vijayanagara empire
    Local government: The panchayat, The town council
    Resources: Water, Soil, Minerals
    The freedom movement: The revolt of 1857, The salt march, Independence
    The constitution: Fundamental rights, Parliament, The courts
    Farming: Crops, Markets
    Democracy: Elections, Parties`,
  ],
  'Environmental Studies': [
    `
    Myself: My body, My family
    Plants around us: Trees, Flowers, Leaves
    Animals around us: Pets, On the farm
    Keeping clean: Washing hands, A tidy room`,
  ],
  'Stories and Rhymes': [
    `
    Animal stories: The tortoise and the hare, The monkey and the crocodile
    Rhymes to sing: Rain, The wheels of the bus
    Tales of wise people: Birbal, Tenali Raman
    Telling a story: Beginning, Middle, End`,
  ],
  'Computer Science': [
    `
    Meeting the computer: Its parts, Mouse and keyboard
    Drawing: Lines and shapes, Colours
    Typing: Letters, Saving a file
    Giving orders: Steps, Repeating steps
    Presentations: Slides, Pictures
    The internet: Searching, Staying safe
    Spreadsheets: Cells, Formulas, Charts
    Programming with blocks: Loops, Conditions
    Web pages: Headings and lists, Links, Styles
    Python: Variables, Loops, Functions
    Networks: Addresses, Protocols
    Databases: Tables, Queries`,
  ],
  Art: [
    `
    Colours: Mixing colours, Warm and cold
    Paper: Folding, Tearing and pasting
    Clay: Pots, Animals
    Drawing: Lines, Light and shade
    Folk art: Warli, Madhubani
    Perspective: Near and far, The vanishing point`,
  ],
  Music: [
    `
    Rhythm: Clapping, Drums
    Singing together: Prayers, Songs of the seasons
    The scale: Seven notes, Up and down
    Instruments: Tabla, Flute, Veena
    Ragas: Bhupali, Yaman
    Songs of our states: Karnataka, Punjab, Bengal`,
  ],
  'Physical Education': [
    `
    Running and jumping: Relay, Long jump
    Yoga: Sun salutation, Breathing
    Ball games: Throwing and catching, Football
    Kabaddi: Rules, Raiding, Defending
    Athletics: Sprint, Shot put, High jump
    Health: Warming up, First aid`,
  ],
};
