import {CARD_RATIO} from '@/lib/games/look/table'
import {next, type Seat} from '@/lib/mariass/seats'

export interface At {
  x: number
  y: number
}

/** Looks down on a cloth that leans away from the player. */
export interface Camera {
  /** The cloth. */
  w: number
  h: number
  /** Where its middle stands on the screen. */
  cx: number
  cy: number
  /** The distance of the eye, and the angle of the cloth in degrees. */
  p: number
  tilt: number
}

type BySeat<T> = readonly [T, T, T, T]

const bySeat = <T>(of: (seat: Seat) => T): BySeat<T> => [of(0), of(1), of(2), of(3)]

/** Where everything at a table of four is, in points. One record for all of its pieces. */
export interface TableLayout {
  /** From above, from one's own chair, or from above in a low box. */
  view: 'over' | 'seat' | 'low'
  width: number
  height: number
  top: number
  bottom: number
  felt: {x: number; y: number; w: number; h: number}
  cam: Camera | null
  seats: BySeat<At>
  seatScale: BySeat<number>
  avatar: number
  /** Where a seat's card of the trick lies. */
  trick: BySeat<At>
  trickCard: number
  trickTilt: number
  trickScale: BySeat<number>
  hand: {cx: number; baseY: number; card: number}
  backCard: number
  /** Where a seat deals from. */
  deck: BySeat<At>
  /** 0 is near, 1 on the right, 2 across, 3 on the left. */
  place: BySeat<Seat>
}

/** Above the table stands its bar. */
const BAR = 56

const ONES = [1, 1, 1, 1] as const
const AS_SEATED = bySeat(seat => seat)

/** Each seat's card lies on its side of the middle. */
const around = ({x, y}: At, dx: number, dy: number): BySeat<At> => [
  {x, y: y + dy},
  {x: x + dx, y},
  {x, y: y - dy},
  {x: x - dx, y},
]

export function overLayout(
  width: number,
  height: number,
  top: number,
  bottom: number,
): TableLayout {
  const cx = width / 2
  const card = Math.min(Math.round(width / 5.1), 92)
  const ch = card * CARD_RATIO
  const y = top + BAR + 40
  const line = height - bottom - ch - 26
  const felt = {x: 10, y, w: width - 20, h: Math.max(320, line - y + ch * 0.34)}
  const cy = felt.y + felt.h * 0.47
  const avatar = Math.round(Math.min(56, width * 0.14))
  const trickCard = Math.min(Math.round(width / 6.2), 74)
  const dx = trickCard * 0.78
  const dy = trickCard * 0.62
  const side = 16 + avatar / 2
  const low = cy + 60
  return {
    view: 'over',
    width,
    height,
    top,
    bottom,
    felt,
    cam: null,
    avatar,
    seats: [
      {x: 20 + avatar / 2, y: line - avatar * 0.62},
      {x: width - side, y: cy - avatar * 0.4},
      {x: cx, y: felt.y + 4},
      {x: side, y: cy - avatar * 0.4},
    ],
    seatScale: ONES,
    trick: around({x: cx, y: cy}, dx, dy),
    trickCard,
    trickTilt: 0,
    trickScale: ONES,
    hand: {cx, baseY: height - bottom - 16, card},
    backCard: Math.round(card * 0.42),
    deck: [
      {x: cx - 40, y: line - 40},
      {x: width - 70, y: low},
      {x: cx + 70, y: felt.y + 50},
      {x: 70, y: low},
    ],
    place: AS_SEATED,
  }
}

export function seatLayout(
  width: number,
  height: number,
  top: number,
  bottom: number,
): TableLayout {
  const card = Math.min(Math.round(width / 4.3), 108)
  const ch = card * CARD_RATIO
  const line = height - bottom - ch * 0.62
  const span = line - top - BAR
  const cam: Camera = {
    w: width * 1.52,
    h: Math.max(420, span * 1.75),
    cx: width / 2,
    cy: top + BAR + span * 0.56,
    p: 760,
    tilt: 56,
  }
  const avatar = Math.round(Math.min(58, width * 0.145))
  const trickCard = Math.min(Math.round(width / 5.6), 82)
  const r = trickCard * 1.05
  const trick = [
    project(cam, 0, 0.95 * r),
    project(cam, 1.3 * r, 0),
    project(cam, 0, -0.95 * r),
    project(cam, -1.3 * r, 0),
  ] as const
  const far = project(cam, 0, -0.42 * cam.h)
  const left = project(cam, -0.3 * cam.w, -0.1 * cam.h)
  const right = project(cam, 0.3 * cam.w, -0.1 * cam.h)
  const edge = 14 + avatar / 2
  const seats: BySeat<At> = [
    {x: 22 + avatar / 2, y: line - avatar * 0.3},
    {x: Math.min(width - edge, right.x), y: right.y - avatar * 0.5},
    {x: far.x, y: far.y - avatar * 0.55},
    {x: Math.max(edge, left.x), y: left.y - avatar * 0.5},
  ]
  const across = project(cam, 0.12 * cam.w, -0.3 * cam.h)
  return {
    view: 'seat',
    width,
    height,
    top,
    bottom,
    cam,
    avatar,
    seats,
    felt: {x: 0, y: 0, w: cam.w, h: cam.h},
    seatScale: [
      1,
      Math.max(0.74, right.scale),
      Math.max(0.6, far.scale),
      Math.max(0.74, left.scale),
    ],
    trick: bySeat(seat => ({x: trick[seat].x, y: trick[seat].y})),
    trickCard,
    trickTilt: cam.tilt,
    trickScale: bySeat(seat => trick[seat].scale),
    hand: {cx: width / 2, baseY: height - bottom + ch * 0.1, card},
    backCard: Math.round(card * 0.38),
    deck: [
      {x: width / 2 - 40, y: line - 30},
      {x: seats[1].x, y: seats[1].y + avatar * 0.8},
      {x: across.x, y: across.y},
      {x: seats[3].x, y: seats[3].y + avatar * 0.8},
    ],
    place: AS_SEATED,
  }
}

/** Below this height neither of the two has room. */
export const LOW_BELOW = 520
const PLATE = 18

/** A table in a live: the others sit in one row, and the hand stands half in the edge. */
export function lowLayout(width: number, height: number, top: number, bottom: number): TableLayout {
  const cx = width / 2
  const card = Math.round(Math.min(width / 5.8, height * 0.19, 92))
  const ch = card * CARD_RATIO
  const baseY = height - bottom + ch * 0.3
  const handTop = baseY - ch
  const avatar = Math.round(Math.min(56, height * 0.115))
  const backCard = Math.round(card * 0.36)
  const farY = top + BAR - 6 + backCard * CARD_RATIO * 0.8 + avatar / 2
  const under = farY + avatar / 2 + PLATE
  const room = handTop - 6 - under
  const trickCard = Math.min(Math.round(width / 6.2), 74, Math.floor(room / 2.64))
  const dx = trickCard * 0.78
  const dy = trickCard * 0.62
  const cy = under + room / 2
  const side = 16 + avatar / 2
  return {
    view: 'low',
    width,
    height,
    top,
    bottom,
    felt: {x: 10, y: farY, w: width - 20, h: height - farY},
    cam: null,
    avatar,
    seats: [
      {x: 12 + avatar / 2, y: handTop - avatar / 2},
      {x: width - side, y: farY},
      {x: cx, y: farY},
      {x: side, y: farY},
    ],
    seatScale: ONES,
    trick: around({x: cx, y: cy}, dx, dy),
    trickCard,
    trickTilt: 0,
    trickScale: ONES,
    hand: {cx, baseY, card},
    backCard,
    deck: [
      {x: cx - 40, y: handTop - 30},
      {x: width - 70, y: cy},
      {x: cx + 50, y: under},
      {x: 70, y: cy},
    ],
    place: AS_SEATED,
  }
}

/** The same table from another chair: whoever sits there has the near side. */
export function seatedLayout(layout: TableLayout, me: Seat): TableLayout {
  if (me === 0) return layout
  const turned = <T>(list: BySeat<T>) => bySeat(seat => list[next(seat, 4 - me)])
  return {
    ...layout,
    seats: turned(layout.seats),
    seatScale: turned(layout.seatScale),
    trick: turned(layout.trick),
    trickScale: turned(layout.trickScale),
    deck: turned(layout.deck),
    place: turned(layout.place),
  }
}

/** Where a seat's cards come from. */
export function seatOrigin(layout: TableLayout, seat: Seat): At {
  const {x, y} = layout.seats[seat]
  const size = layout.avatar * layout.seatScale[seat]
  switch (layout.place[seat]) {
    case 0:
      return {x: layout.hand.cx, y: layout.hand.baseY - layout.hand.card}
    case 1:
      return {x: x - size * 0.4, y: y + size * 0.5}
    case 2:
      return {x, y: y + size * 0.6}
    default:
      return {x: x + size * 0.4, y: y + size * 0.5}
  }
}

/** The middle of a card, and how it leans. */
export interface FanSlot extends At {
  angle: number
}

const FLAT = {each: 3.2, most: 22, step: 0.62, sag: 0.26}
const FANS = {over: FLAT, low: FLAT, seat: {each: 5, most: 40, step: 0.5, sag: 0.5}}
const EDGE = 12

/** The place of one card in the player's hand. The fan is as wide as the phone lets it be. */
export function fanSlot(
  {view, width, hand}: Pick<TableLayout, 'view' | 'width' | 'hand'>,
  index: number,
  count: number,
): FanSlot {
  const {cx, baseY, card} = hand
  const {each, most, step: share, sag} = FANS[view]
  const ch = card * CARD_RATIO
  const gaps = Math.max(1, count - 1)
  const spread = Math.min(each * (count - 1), most)
  const reach = Math.sin((spread / 2) * (Math.PI / 180)) * ch * 0.5
  const room = (2 * (width / 2 - EDGE - card / 2 - reach)) / gaps
  const step = count > 1 ? Math.min(card * share, room) : 0
  const t = count > 1 ? index / gaps - 0.5 : 0
  return {
    x: cx + (index - (count - 1) / 2) * step,
    y: baseY - ch * 0.5 + t * t * card * sag,
    angle: t * spread,
  }
}

/** A point of the cloth, counted from its middle, on the screen. What is far is small. */
export function project({cx, cy, p, tilt}: Camera, x: number, y: number): At & {scale: number} {
  const angle = (tilt * Math.PI) / 180
  const scale = p / Math.max(1, p - y * Math.sin(angle))
  return {x: cx + x * scale, y: cy + y * Math.cos(angle) * scale, scale}
}

/** Draws the cloth as `project` sees it. */
export const tableTransform = ({p, tilt}: Camera) => [
  {perspective: p},
  {rotateX: `${tilt}deg` as const},
]

/** For a cloth drawn to measure; the app's own is tilted as a whole, by `tableTransform`. */
export const clothSpan = (cam: Camera) => ({
  top: project(cam, 0, -cam.h / 2).y,
  bottom: project(cam, 0, cam.h / 2).y,
})
