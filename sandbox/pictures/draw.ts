/*
 * Turns a drawing's name into SVG and encodes it with sharp. The whole name seeds the chance, its
 * first word picks the painter, and the other words can give an hour, a colour or a person. The
 * animation draws one still picture and cuts its frames out of that.
 */
import sharp from 'sharp'
import type {Drawing} from '../world/repos'
import {Canvas} from './canvas'
import {HOURS} from './colour'
import {DISHES} from './dishes'
import {bust, face} from './faces'
import {LANDSCAPES} from './landscapes'
import {PLACES, sign, star} from './places'
import {colourFor, THINGS} from './things'
import {CLAY} from './wares/clay'
import {CRAFTS} from './wares/crafts'
import {METAL} from './wares/metal'
import {PANTRY} from './wares/pantry'
import {PAPER, print} from './wares/paper'
import {SOFT} from './wares/soft'

const WARES = {...THINGS, ...CLAY, ...CRAFTS, ...METAL, ...PANTRY, ...PAPER, ...SOFT}
/** Small things are seen from nearer. */
const NEARER: Record<string, number> = {
  book: 1.14,
  books: 1.1,
  box: 1.14,
  candle: 1.16,
  chess: 1.08,
  cups: 1.16,
  honey: 1.18,
  jars: 1.1,
  jug: 1.2,
  lantern: 1.08,
  oil: 1.14,
  soap: 1.22,
  teapot: 1.08,
  throw: 1.14,
  towels: 1.14,
  vase: 1.12,
  wool: 1.1,
}

/**
 * Scales about a point that stays put: in a picture 1000 high with times 1.2, y 830 moves to 580 +
 * 250 * 1.2 = 880.
 */
function fromNear(canvas: Canvas, times: number, draw: () => void) {
  const x = canvas.width / 2
  const y = canvas.height * 0.58
  canvas.group(`transform="translate(${x} ${y}) scale(${times}) translate(${-x} ${-y})"`, draw)
}

/** "harbour dawn amina-2": a scene, perhaps an hour or a colour, and what tells it from others. */
function canvasOf({name, width, height}: Drawing): Canvas {
  const canvas = new Canvas(width, height, name)
  draw(canvas, name.split(' '))
  return canvas
}

/**
 * Sign and print get a callback that runs this again without the first word, so "sign tagine dusk"
 * leads to "tagine dusk". A scene found nowhere becomes hills.
 */
function draw(canvas: Canvas, [scene, ...words]: string[]) {
  const named = words.find(word => word in HOURS)
  const hour = HOURS[named ?? canvas.random.pick(['dawn', 'noon', 'dusk'])]
  const colour = colourFor(canvas, words)
  if (scene === 'face') face(canvas, words[0])
  else if (scene === 'bust') bust(canvas, words[0])
  else if (scene === 'star') star(canvas)
  else if (scene === 'sign') sign(canvas, () => draw(canvas, words))
  else if (scene === 'print') print(canvas, () => draw(canvas, words))
  else if (scene in DISHES) DISHES[scene](canvas)
  else if (scene in WARES) fromNear(canvas, NEARER[scene] ?? 1, () => WARES[scene](canvas, colour))
  else if (scene in PLACES) PLACES[scene](canvas, hour, colour)
  else (LANDSCAPES[`${scene} ${words[0]}`] ?? LANDSCAPES[scene] ?? LANDSCAPES.hills)(canvas, hour)
}

export function drawPicture(drawing: Drawing, width = drawing.width): Promise<Uint8Array> {
  const svg = canvasOf(drawing).toSvg(Math.min(width, drawing.width))
  return sharp(Buffer.from(svg)).jpeg({quality: 84}).toBuffer()
}

/** Somebody as on their picture, but without the wall behind them. */
export function drawBust(name: string, width: number): Promise<Uint8Array> {
  // The seed equals that of a drawing named "face" and the name, and draw takes the same chance
  // values before the look, so both show the same person. PNG keeps the background transparent.
  const canvas = new Canvas(width, width, `face ${name}`)
  draw(canvas, ['bust', name])
  return sharp(Buffer.from(canvas.toSvg())).png().toBuffer()
}

export const resize = (bytes: Uint8Array, width: number): Promise<Uint8Array> =>
  sharp(bytes).resize({width, withoutEnlargement: true}).jpeg({quality: 80}).toBuffer()

const FRAMES = 12
const FRAMES_MS = Array(FRAMES).fill(110)

/** A picture that sways, as a GIF of `width`. */
export async function animate(drawing: Drawing, width: number): Promise<Uint8Array> {
  // Drawn 12 percent wider so the window has room to move: at 200 the picture is 224 and left goes
  // from 0 to 22. drawPicture stops at drawing.width, so width * 1.12 must fit in that.
  const picture = await drawPicture(drawing, Math.round(width * 1.12))
  const height = Math.round((width * drawing.height) / drawing.width)
  const frames = Array.from({length: FRAMES}, (_, index) => {
    // One full circle over the frames, so the last leads back to the first without a jump.
    const angle = (index / FRAMES) * Math.PI * 2
    const left = Math.round(width * 0.055 * (1 + Math.cos(angle)))
    const top = Math.round(height * 0.055 * (1 + Math.sin(angle)))
    return sharp(picture).extract({left, top, width, height}).png().toBuffer()
  })
  return sharp(await Promise.all(frames), {join: {animated: true}})
    .gif({delay: FRAMES_MS, effort: 1, colours: 96})
    .toBuffer()
}
