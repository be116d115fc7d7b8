/*
 * Draws the institute's pictures as SVG text, with no image files behind them. The file name
 * chooses between two fixed drawings, a made-up view, a bank slip and a person's portrait.
 * Portraits and views take their shapes and colours from a Random seeded with the person's id or
 * the name, so that a name keeps its picture. All of them get their outer element from svg.
 */
import type { Institute } from './model/institute.ts';
import type { Person } from './model/people.ts';
import { Random } from './model/random.ts';

/**
 * The drawing under a file name: "logo.svg", "header.svg", a person's id as in "S1001.svg", or
 * "photo-" and any words, which give a view of their own, or "slip-" and the amount paid in at a bank.
 */
export function picture(institute: Institute, file: string) {
  const name = file.replace(/\.svg$/, '');
  if (name === 'logo') return logo;
  if (name === 'header') return header;
  if (name.startsWith('photo-')) return view(name);
  // Five is the length of "slip-", so "slip-1500" leaves "1500" as the amount.
  if (name.startsWith('slip-')) return slip(name.slice(5));
  // Any other name is taken for a person's id. When nobody is found, the caller gets that empty
  // result instead of a drawing.
  const person = institute.people.find(name);
  return person && portrait(person);
}

const backgrounds = ['#cfe8e1', '#fde3c8', '#dfe0f7', '#f9d7dc', '#d6ecf8', '#e9efc9'];
const skins = ['#8d5a3b', '#a56b46', '#c08457', '#d39b70', '#6f452c'];
const hairs = ['#1c1412', '#2a1b15', '#3a2519'];
const clothes = ['#0e5a4f', '#c2572b', '#3f51a3', '#a33a5e', '#2f7fa8', '#7a6a1d'];

/** A simple face that is always the same person's. */
function portrait({ uniqueId, gender, birthday }: Person) {
  // All features draw on this one source, so a pick that is added, removed or moved can change the
  // faces of everybody.
  const random = new Random(uniqueId);
  const skin = random.pick(skins);
  // Compares years only and needs a birthday that begins with the year. In 2030, somebody born in
  // 1973 (57) has grey hair and somebody born in 1974 (56) does not.
  const isOld = new Date().getFullYear() - Number(birthday.slice(0, 4)) > 56;
  const hair = isOld ? '#8d8883' : random.pick(hairs);
  // Hair that falls behind the head, either long, down to 76, or short, down to 66.
  const behind =
    gender === 'Female'
      ? `<path fill="${hair}" d="M26 46c0-36 48-36 48 0l${random.pick(['3 30H23', '-2 20H28'])}z"/>`
      : '';
  const fringe = random.pick([
    'M29 42c0-28 42-28 42 0-12-1-18-6-22-12-3 6-10 11-20 12z',
    'M29 42c-2-30 44-30 42 0-4-12-38-12-42 0z',
  ]);
  // SVG paints in the order of the text: the hair behind must come before neck and face, and
  // fringe, eyes, mouth and glasses after them. The random number bends the mouth, and a larger
  // one gives a broader smile.
  return svg(
    '0 0 100 100',
    `<path fill="${random.pick(backgrounds)}" d="M0 0h100v100H0z"/>${behind}
    <path fill="${random.pick(clothes)}" d="M12 100c2-24 18-28 38-28s36 4 38 28z"/>
    <path fill="${skin}" d="M42 60h16v13a8 8 0 0 1-16 0z"/><ellipse cx="50" cy="46" rx="20" ry="23" fill="${skin}"/>
    <path fill="${hair}" d="${fringe}"/>
    <g fill="#1c1412"><circle cx="42" cy="47" r="2.2"/><circle cx="58" cy="47" r="2.2"/></g>
    <path d="M43 57q7 ${random.between(4, 8)} 14 0" fill="none" stroke="#3b1f16" stroke-width="2" stroke-linecap="round"/>${
      random.chance(0.2) ? glasses : ''
    }`,
  );
}

/**
 * The rings sit on the centres of the eyes in portrait, 42 and 58 across and 47 down, so both must
 * move together.
 */
const glasses =
  '<g fill="none" stroke="#33302e" stroke-width="1.5"><circle cx="42" cy="47" r="6"/><circle cx="58" cy="47" r="6"/><path d="M48 47h4"/></g>';

const skies = ['#d9eef2', '#fde9d2', '#e6e4f8', '#cfe3f5'];
const hills = ['#5d9c86', '#7aa65a', '#c9a05a', '#6f8fb5', '#b9738a'];

/** Hills, sun and bunting in place of a photo. */
function view(name: string) {
  const random = new Random(name);
  // Draws one ridge and a faint shadow over it. The left edge begins up to 60 above top, the
  // shadow up to 60 below it; both reach the bottom of the picture or beyond, so no gap shows
  // under them.
  const hill = (top: number) => {
    const [left, right] = [random.between(top - 60, top), random.between(top, top + 60)];
    return `<path fill="${random.pick(hills)}" d="M0 ${left}q150-90 300 0t300 0v${400 - left}H0z"/><path fill="#0001" d="M0 ${right}q300-70 600 0v200H0z"/>`;
  };
  const flags = Array.from({ length: 12 }, (_, index) => {
    // Twelve flags stand 50 apart from 10 to 560. The sine lets the line sag in the middle: the
    // outer flags hang at 30, the middle ones at 48.
    const [x, y] = [index * 50 + 10, 30 + 18 * Math.sin((index / 11) * Math.PI)];
    return `<path fill="${random.pick(clothes)}" d="M${x} ${y.toFixed()}h30l-15 32z"/>`;
  });
  // The hill at 260 is painted before the one at 330, which therefore lies in front, and the flags
  // hang over everything.
  return svg(
    '0 0 600 400',
    `<path fill="${random.pick(skies)}" d="M0 0h600v400H0z"/>
    <circle cx="${random.between(80, 520)}" cy="${random.between(110, 170)}" r="${random.between(28, 50)}" fill="#ffcf7d"/>
    ${hill(260)}${hill(330)}${flags.join('')}`,
  );
}

function slip(amount: string) {
  // One row of the slip, where y is the baseline of the writing and the rule runs 14 below it.
  // Without a text the line stays blank, as for the signature.
  const line = (y: number, label: string, text = '') =>
    `<path d="M40 ${y + 14}h520" stroke="#b9c4cc"/><text x="40" y="${y}">${label}</text><text x="560" y="${y}" text-anchor="end" font-weight="700">${text}</text>`;
  return svg(
    '0 0 600 400',
    `<path fill="#f3f7ee" d="M0 0h600v400H0z"/><path fill="#3f51a3" d="M0 0h600v70H0z"/>
    <g font-family="sans-serif" font-size="26" fill="#2b3640"><text x="40" y="45" fill="#fff">Cash deposit</text>
    ${line(130, 'Account', '0042 1180 77')}${line(190, 'Paid in', amount)}${line(250, 'By', 'School office')}${line(330, 'Signature')}</g>
    <circle cx="470" cy="310" r="46" fill="none" stroke="#a33a5e" stroke-width="5"/>
    <text x="470" y="318" text-anchor="middle" font-family="sans-serif" font-size="24" fill="#a33a5e">PAID</text>`,
  );
}

/** An open book under a rising sun. */
const logo = svg(
  '0 0 100 100',
  `<circle cx="50" cy="50" r="50" fill="#0e5a4f"/><circle cx="50" cy="43" r="15" fill="#ffb84d"/>
  <path stroke="#ffb84d" stroke-width="4" stroke-linecap="round" d="M50 15v6M28 24l4 5M72 24l-4 5M18 43h6M76 43h6"/>
  <path fill="#fff" d="M18 50c12-4 24-2 32 5 8-7 20-9 32-5v24c-12-4-24-2-32 5-8-7-20-9-32-5z"/>
  <path stroke="#0e5a4f" stroke-width="2.5" d="M50 55v24"/>`,
);

/** The school building before hills. */
const header = svg(
  '0 0 1200 400',
  `<path fill="#d9eef2" d="M0 0h1200v400H0z"/><circle cx="960" cy="110" r="50" fill="#ffcf7d"/>
  <path fill="#a9d2c3" d="M0 280q220-160 470-30 230-150 440 0 150-90 290-10v160H0z"/>
  <path fill="#5d9c86" d="M0 330q300-70 620-20t580-10v100H0z"/>
  <path fill="#fff7ea" d="M380 210h440v130H380z"/><path fill="#c2572b" d="M360 210l60-45h360l60 45z"/>
  <path fill="#fff7ea" d="M540 130h120v210H540z"/><path fill="#c2572b" d="M525 130l75-55 75 55z"/>
  <circle cx="600" cy="165" r="17" fill="#0e5a4f"/><path fill="#0e5a4f" d="M580 270h40v70h-40z"/>
  <path fill="#7fb4c6" d="M405 235h35v40h-35zM465 235h35v40h-35zM700 235h35v40h-35zM760 235h35v40h-35z"/>`,
);

/**
 * Must stay a function declaration: logo and header call it while the module loads, before this
 * line is reached, and a const would not be ready by then.
 */
function svg(viewBox: string, content: string) {
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${viewBox}">${content}</svg>`;
}
