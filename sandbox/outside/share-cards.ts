/*
 * Draws the share card of a starter pack as a JPEG. The pack's record leads to its list, the list
 * to its members, and each member's profile to an avatar. The avatars are placed as circles in an
 * SVG, which sharp then renders.
 */
import {Hono} from 'hono'
import sharp from 'sharp'
import {drawPicture, resize} from '../pictures/draw'
import type {World} from '../world/world'

const SIZE = {width: 1200, height: 630}
const FACE = 168
const MOST_FACES = 10
/** A ground with the app's own glow. */
const GLOWS = [
  [24, 10, '#5EE7D8'],
  [92, 20, '#7A5CFF'],
  [56, 108, '#FFB36B'],
]

/** The picture that the network draws for a shared starter pack: the faces of its people. */
export function shareCards(world: World) {
  const app = new Hono()
  app.get('/start/:did/:rkey', async c => {
    const {did, rkey} = c.req.param()
    const pack = world.repos.get(`at://${did}/app.zudi.graph.starterpack/${rkey}`)
    if (!pack) return c.notFound()
    const members = [...world.network.members.from(String(pack.value.list)).keys()]
    // Members are cut to ten before their avatars are looked up. Those without one yield an empty
    // string and are filtered out below, so a card can show fewer faces.
    const faces = await Promise.all(members.slice(0, MOST_FACES).map(one => faceOf(world, one)))
    const card = await sharp(Buffer.from(cardOf(faces.filter(Boolean))))
      .jpeg({quality: 86})
      .toBuffer()
    return c.body(card as Uint8Array<ArrayBuffer>, 200, {'content-type': 'image/jpeg'})
  })
  return app
}

async function faceOf(world: World, did: string): Promise<string> {
  const avatar = world.repos.get(`at://${did}/app.zudi.actor.profile/self`)?.value.avatar
  const file = world.repos.file(String((avatar as {ref?: {$link?: string}})?.ref?.$link))
  if (!file) return ''
  const {content} = file
  // Twice the drawn size, 336 pixels for 168, so that a face is scaled down and not up.
  const width = FACE * 2
  const bytes = await (content instanceof Uint8Array
    ? resize(content, width)
    : drawPicture(content, width))
  // As a data URI the picture travels inside the SVG, which then refers to no outside file.
  return `data:image/jpeg;base64,${Buffer.from(bytes).toString('base64')}`
}

function cardOf(faces: string[]): string {
  const {width, height} = SIZE
  const glows = GLOWS.map(
    ([x, y, colour], index) =>
      `<radialGradient id="g${index}" cx="${x}%" cy="${y}%" r="70%"><stop offset="0" stop-color="${colour}" stop-opacity=".95"/><stop offset="1" stop-color="${colour}" stop-opacity="0"/></radialGradient>`,
  )
  const ground = GLOWS.map(
    (_, index) => `<rect width="100%" height="100%" fill="url(#g${index})"/>`,
  )
  // Faces spread over two rows: seven make four columns, with four faces above and three below. At
  // least one column is kept, so that having no faces doesn't divide by zero in the next line.
  const columns = Math.min(5, Math.max(1, Math.ceil(faces.length / 2)))
  const rows = Math.ceil(faces.length / columns)
  const step = FACE + 36
  const circles = faces.map((face, index) => {
    const row = Math.floor(index / columns)
    // The last row may be shorter and is centred by its own count. With seven faces the lower
    // three stand at x 396, 600 and 804, the upper four at 294, 498, 702 and 906.
    const inRow = Math.min(columns, faces.length - row * columns)
    const x = width / 2 + ((index % columns) - (inRow - 1) / 2) * step
    const y = height / 2 + (row - (rows - 1) / 2) * step
    const r = FACE / 2
    // The white disc is 7 wider than the face and shows as a ring around it. Each clip path needs
    // its own id, because it sits at its own face's place.
    return `<clipPath id="c${index}"><circle cx="${x}" cy="${y}" r="${r}"/></clipPath>
<circle cx="${x}" cy="${y}" r="${r + 7}" fill="#fff"/>
<image href="${face}" x="${x - r}" y="${y - r}" width="${FACE}" height="${FACE}" clip-path="url(#c${index})"/>`
  })
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">
<defs>${glows.join('')}</defs><rect width="100%" height="100%" fill="#0285FE"/>${ground.join('')}${circles.join('')}</svg>`
}
