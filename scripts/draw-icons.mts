/** Draws the applications' icons into assets/ from the mark. Run it after the mark has changed. */
import {mkdir} from 'node:fs/promises'
import sharp from 'sharp'

const OUTLINE =
  'M45.69 5.31Q50.00 1.00 54.31 5.31L62.20 13.20Q64.35 15.35 67.40 15.35L78.56 15.35Q84.65 15.35 84.65 21.44L84.65 32.60Q84.65 35.65 86.80 37.80L94.69 45.69Q99.00 50.00 94.69 54.31L86.80 62.20Q84.65 64.35 84.65 67.40L84.65 78.56Q84.65 84.65 78.56 84.65L67.40 84.65Q64.35 84.65 62.20 86.80L54.31 94.69Q50.00 99.00 45.69 94.69L37.80 86.80Q35.65 84.65 32.60 84.65L21.44 84.65Q15.35 84.65 15.35 78.56L15.35 67.40Q15.35 64.35 13.20 62.20L5.31 54.31Q1.00 50.00 5.31 45.69L13.20 37.80Q15.35 35.65 15.35 32.60L15.35 21.44Q15.35 15.35 21.44 15.35L32.60 15.35Q35.65 15.35 37.80 13.20Z'

const GLOWS = [
  {x: 24, y: 26, r: 44, colour: '#5EE7D8'},
  {x: 84, y: 34, r: 46, colour: '#7A5CFF'},
  {x: 56, y: 98, r: 40, colour: '#FFB36B'},
]

const gradients = GLOWS.map(
  ({x, y, r, colour}, i) =>
    `<radialGradient id="g${i}" gradientUnits="userSpaceOnUse" cx="${x}" cy="${y}" r="${r}"><stop offset="0" stop-color="${colour}" stop-opacity=".95"/><stop offset=".55" stop-color="${colour}" stop-opacity=".45"/><stop offset="1" stop-color="${colour}" stop-opacity="0"/></radialGradient>`,
)
const fills = ['#0285FE', ...GLOWS.map((_, i) => `url(#g${i})`)]
const MARK = `<defs>${gradients.join('')}</defs>${fills.map(fill => `<path d="${OUTLINE}" fill="${fill}"/>`).join('')}`

/** A mark at `share` of a square picture, on a ground or on nothing. */
function icon(share: number, ground?: string, mark = MARK) {
  const side = 100 / share
  const edge = (side - 100) / 2
  return `<svg xmlns="http://www.w3.org/2000/svg" width="1024" height="1024" viewBox="${-edge} ${-edge} ${side} ${side}">
    ${ground ? `<rect x="${-edge}" y="${-edge}" width="${side}" height="${side}" fill="${ground}"/>` : ''}
    ${mark}
  </svg>`
}

/** Android draws only the shape of the picture beside a notification, in the colour of its choice. */
const shape = `<svg xmlns="http://www.w3.org/2000/svg" width="96" height="96" viewBox="-6 -6 112 112"><path d="${OUTLINE}" fill="#FFFFFF"/></svg>`

await mkdir('assets/app-icons', {recursive: true})
/** What people can choose in place of the first of these: a ground from above to below, and the mark on it. */
const CHOICES: Record<string, {ground: string[]; mark?: string; lines?: boolean}> = {
  core_classic: {ground: ['#FFFFFF']},
  core_aurora: {ground: ['#08302E', '#0F7C74', '#5B45D6'], mark: '#FFFFFF'},
  core_sunrise: {ground: ['#FFC46B', '#FF8F6B', '#F2607D'], mark: '#FFFFFF'},
  core_sunset: {ground: ['#2A1A5E', '#9A2F7E', '#FF8A5B'], mark: '#FFF1DC'},
  core_midnight: {ground: ['#1B2750', '#080C1C']},
  core_flat_blue: {ground: ['#006FD6'], mark: '#FFFFFF'},
  core_flat_white: {ground: ['#FFFFFF'], mark: '#006FD6'},
  core_flat_black: {ground: ['#000000'], mark: '#FFFFFF'},
  legacy_light: {ground: ['#FFFFFF'], mark: '#006FD6', lines: true},
  legacy_dark: {ground: ['#0B0D11'], mark: '#FFFFFF', lines: true},
}

const SQUARE = '<rect x="16" y="16" width="68" height="68" rx="9"/>'

/** As an adaptive icon wants it: the launcher shows the inner two thirds, in a shape of its own. */
function choice({ground, mark, lines}: (typeof CHOICES)[string]) {
  const stops = ground.map(
    (colour, i) =>
      `<stop offset="${0.2 + (0.6 * i) / (ground.length - 1 || 1)}" stop-color="${colour}"/>`,
  )
  const sky = `<linearGradient id="sky" x1="0" y1="0" x2="0" y2="1">${stops.join('')}</linearGradient>`
  const plain = lines
    ? `<g fill="none" stroke="${mark}" stroke-width="6">${SQUARE}<g transform="rotate(45 50 50)">${SQUARE}</g></g>`
    : `<path d="${OUTLINE}" fill="${mark}"/>`
  return icon(0.52, 'url(#sky)', sky + (mark ? plain : MARK))
}

const draw = (svg: string, size: number, file: string) =>
  sharp(Buffer.from(svg)).resize(size, size).png().toFile(`assets/${file}`)
await Promise.all([
  draw(icon(0.66, '#FFFFFF'), 1024, 'icon.png'),
  draw(icon(0.52), 1024, 'icon-foreground.png'),
  draw(icon(0.96), 96, 'favicon.png'),
  draw(shape, 96, 'notification.png'),
  ...Object.entries(CHOICES).map(([name, look]) =>
    draw(choice(look), 432, `app-icons/android_icon_${name}.png`),
  ),
])
