/**
 * Draws what stands for missing pictures of buyers and products into `assets/placeholders/`:
 * `node --import tsx scripts/placeholders.mts`. They are shown round, and as small as a line of text.
 */
import {drawPictures} from './pictures/draw'

const STAR =
  'M45.69 5.31Q50 1 54.31 5.31L62.2 13.2Q64.35 15.35 67.4 15.35L78.56 15.35Q84.65 15.35 84.65 21.44L84.65 32.6Q84.65 35.65 86.8 37.8L94.69 45.69Q99 50 94.69 54.31L86.8 62.2Q84.65 64.35 84.65 67.4L84.65 78.56Q84.65 84.65 78.56 84.65L67.4 84.65Q64.35 84.65 62.2 86.8L54.31 94.69Q50 99 45.69 94.69L37.8 86.8Q35.65 84.65 32.6 84.65L21.44 84.65Q15.35 84.65 15.35 78.56L15.35 67.4Q15.35 64.35 13.2 62.2L5.31 54.31Q1 50 5.31 45.69L13.2 37.8Q15.35 35.65 15.35 32.6L15.35 21.44Q15.35 15.35 21.44 15.35L32.6 15.35Q35.65 15.35 37.8 13.2Z'

/** A ground, and what lies on it in a field of 96. */
const SHAPES: [ground: string, shape: string][] = [
  ['#CCE6FF', '<circle cx="48" cy="48" r="25" fill="#0285FE"/>'],
  ['#FFE4CC', '<path d="M18 60a30 30 0 0 1 60 0Z" fill="#FF9B45"/>'],
  ['#E1DAFF', `<path d="${STAR}" transform="translate(18 18) scale(.6)" fill="#7A5CFF"/>`],
  ['#CFF7F2', '<path d="M28 78V46a20 20 0 0 1 40 0v32Z" fill="#14B8A6"/>'],
  ['#0285FE', '<path d="M0 0h48a48 48 0 0 1-48 48ZM96 96H48a48 48 0 0 1 48-48Z" fill="#A8D5FF"/>'],
  ['#FFB36B', '<path d="M48 18 78 48 48 78 18 48Z" fill="#FFF3E6"/>'],
  [
    '#5EE7D8',
    '<path d="M0 58q24-22 48 0t48 0v38H0Z" fill="#006FD6"/><circle cx="62" cy="30" r="10" fill="#EFFFFD"/>',
  ],
  ['#7A5CFF', '<circle cx="48" cy="48" r="22" fill="none" stroke="#E1DAFF" stroke-width="13"/>'],
  ['#F3D9E6', '<path d="M4 78 36 30l18 27 10-14 28 35Z" fill="#8E6A88"/>'],
  [
    '#D5E3F7',
    '<g fill="#5573A8"><circle cx="36" cy="36" r="14"/><circle cx="60" cy="36" r="14"/><circle cx="36" cy="60" r="14"/><circle cx="60" cy="60" r="14"/></g>',
  ],
  ['#D8F3E3', '<path d="M48 20c26 14 26 42 0 58-26-16-26-44 0-58Z" fill="#12925A"/>'],
]

await drawPictures(
  SHAPES.map(([ground, shape], at) => ({
    file: `assets/placeholders/img${at + 1}.webp`,
    width: 96,
    height: 96,
    svg: `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 96 96"><rect width="96" height="96" fill="${ground}"/>${shape}</svg>`,
  })),
)
