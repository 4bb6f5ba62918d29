import type {Team} from '../engine/types'
import {faceReach, plateEdges} from './lookups'
import {
  BENCH_FACE,
  FAR_FACE_PAD,
  FAR_GAP_MIN,
  FAR_ROW_PAD,
  FRAME,
  NUMBERS_GAP,
  PILE_HALF,
  PLATE_GAP,
  PLATE_H,
  PLATE_PAD,
  PLATE_TAIL,
  PROMPT_H,
  ROW_FACE,
} from './measures'
import type {Box, Insets, Pile, Point, SeatLook, SeatPlaces} from './types'

/** What is known of a board before anybody sits at it. */
interface SeatRoom {
  w: number
  h: number
  insets: Insets
  zone: Box
  avatar: number
  /** The height of the far faces. */
  farY: number
  /** Below it nothing of the near row stands. */
  nearTop: number
  /** The lower edge of the board. */
  foot: number
  prompt: number
  stick: number
  rtl: boolean
}

interface Placed extends Point {
  look: SeatLook
}

/** How much of a name beside the throw zone shows, whatever room its strip has. */
const LEAST_NAME = 88
const LEAST_BENCH_NAME = 70
const NAME_MOST = 140
/** Numbers lower than this can't be read. */
const NUMBERS_LEAST = 30
const DIGIT_W = 24
const NUMBERS_MOST = 96
const PILE_GAP = 4
/** Where no notch keeps them off it, pile and numbers stand so far from the window's edge. */
const SIDE_LEAST = 14

/**
 * Who sits where. The near side sits in the strips beside the throw zone, the far side along the
 * top edge. It is worked out for reading from left to right and mirrored for the other way.
 */
export function placeSeats(teams: readonly Team[], room: SeatRoom): SeatPlaces {
  if (room.rtl) {
    const {left, right} = room.insets
    const insets = {...room.insets, left: right, right: left}
    return mirrored(placeSeats(teams, {...room, insets, rtl: false}), room.w)
  }
  const seatsOf = (isNear: boolean) =>
    teams.flatMap((team, i) => ((team === 0) === isNear ? [i] : []))
  const near = placeNear(seatsOf(true).length, room)
  const far = placeFar(seatsOf(false).length, room)
  const placed: Placed[] = []
  for (const [k, seat] of seatsOf(true).entries()) placed[seat] = near.seats[k]
  for (const [k, seat] of seatsOf(false).entries()) placed[seat] = far.seats[k]
  return {
    seats: placed.map(({x, y}) => ({x, y})),
    seatSide: teams.map(team => (team === 0 ? 'near' : 'far')),
    look: placed.map(({look}) => look),
    piles: [near.pile, far.pile],
    numbers: near.numbers,
  }
}

const SWAP = {left: 'right', right: 'left', center: 'center', below: 'below'} as const

function mirrored(places: SeatPlaces, w: number): SeatPlaces {
  const {seats, look, piles, numbers} = places
  const turn = (pile: Pile): Pile => ({x: w - pile.x, y: pile.y, toward: SWAP[pile.toward]})
  return {
    ...places,
    seats: seats.map(({x, y}) => ({x: w - x, y})),
    look: look?.map(one => ({...one, name: SWAP[one.name], lean: SWAP[one.lean]})),
    piles: piles && [turn(piles[0]), turn(piles[1])],
    numbers: numbers && {...numbers, x: w - numbers.x - numbers.w},
  }
}

// The near side

interface Near {
  seats: Placed[]
  pile: Pile
  numbers: Box
}

/** The strip where reading begins is the left one here, with the pile on top. */
function placeNear(count: number, room: SeatRoom): Near {
  const edges = plateEdges(room)
  const side = Math.max(edges.left, SIDE_LEAST)
  const pile: Pile = {x: side, y: room.nearTop + PILE_HALF, toward: 'right'}
  const below = pile.y + PILE_HALF + PILE_GAP
  const seats = count < 3 ? fullFaces(count, room) : benches(count, room, below)
  const begins = seats.filter(({x}) => x < room.w / 2)
  const foot = Math.min(edges.foot, ...begins.map(topOf)) - PILE_GAP
  const strip: Box = {
    x: side,
    y: below,
    w: room.zone.x - NUMBERS_GAP - side,
    h: foot - below,
  }
  const isRoomy = count < 3 && strip.h >= NUMBERS_LEAST && strip.w >= DIGIT_W
  return {seats, pile, numbers: isRoomy ? strip : zoneCorner(room, begins)}
}

const topOf = ({y, look}: Placed) => y - faceReach(look.size)

/** In the throw zone's upper corner, once the sticks are picked up: beside the held bundle. */
function zoneCorner({zone, prompt, stick}: SeatRoom, begins: Placed[]): Box {
  const top = prompt + PROMPT_H + PLATE_GAP / 2
  const reach = begins.map(({x, look}) =>
    look.name === 'right'
      ? x + look.size / 2 + FRAME / 2 + 2 + look.nameMax + PLATE_TAIL
      : x + faceReach(look.size),
  )
  const left = Math.max(zone.x, ...reach) + PLATE_GAP
  const right = zone.x + (zone.w - stick) / 2 - NUMBERS_GAP
  return {
    x: left,
    y: top,
    w: Math.min(right - left, NUMBERS_MOST),
    h: Math.min(zone.y + zone.h - top, NUMBERS_MOST / 2),
  }
}

/** One or two near seats: a full face in each strip, the first where reading ends. */
function fullFaces(count: number, room: SeatRoom): Placed[] {
  const {zone, avatar, w} = room
  const edges = plateEdges(room)
  const reach = faceReach(avatar)
  const lowest = edges.foot - PLATE_H - 1 - (avatar + FRAME) / 2
  const y = Math.min(lowest, zone.y + zone.h * 0.62)
  const place = (from: number, to: number): Placed => {
    const x = Math.min(Math.max((from + to) / 2, edges.left + reach), edges.right - reach)
    const centred = 2 * Math.min(x - edges.left, edges.right - x)
    const nameMax = Math.min(Math.max(centred - PLATE_PAD, LEAST_NAME), NAME_MOST)
    const lean = x < w / 2 ? 'right' : 'left'
    return {x, y, look: {size: avatar, name: 'below', nameMax, bubble: 'up', lift: 0, lean}}
  }
  const ends = place(zone.x + zone.w, edges.right)
  return [ends, place(edges.left, zone.x)].slice(0, count)
}

/**
 * Three or four: two a strip, one above the other, with their names towards the middle and below the
 * prompt's line.
 */
function benches(count: number, room: SeatRoom, top: number): Placed[] {
  const {zone, w, prompt} = room
  const edges = plateEdges(room)
  const reach = faceReach(BENCH_FACE)
  const last = edges.foot - reach
  const highest = Math.max(top + reach, prompt + PROMPT_H + 10)
  const gap = Math.min(2 * reach + 24, last - highest)
  const first = Math.max(highest, Math.min(last, zone.y + zone.h * 0.55 + gap / 2) - gap)
  const strip = zone.x - edges.left - (BENCH_FACE + FRAME + 2 + PLATE_TAIL)
  const nameMax = Math.min(Math.max(strip, LEAST_BENCH_NAME), NAME_MOST)
  return Array.from({length: count}, (_, k) => {
    const isLeft = k % 2 === 1
    return {
      x: isLeft ? edges.left + reach : edges.right - reach,
      y: k < 2 ? first : first + gap,
      look: {
        size: BENCH_FACE,
        name: isLeft ? 'right' : 'left',
        nameMax,
        bubble: 'up',
        lift: 0,
        lean: leanAt(isLeft ? 0 : w, w),
      },
    }
  })
}

// The far side

/** To which side what a seat says leans: inwards from the edges. */
export function leanAt(x: number, w: number): SeatLook['lean'] {
  if (x < w * 0.25) return 'right'
  return x > w * 0.75 ? 'left' : 'center'
}

/** The room that a far name has when the row is evenly spaced. */
function evenName(slot: number, size: number) {
  const half = size / 2 + FAR_FACE_PAD
  const gap = Math.max(FAR_GAP_MIN, faceReach(size) - half)
  return slot - (size + FRAME) / 2 - 2 - PLATE_TAIL - gap - half
}

function placeFar(count: number, room: SeatRoom): {seats: Placed[]; pile: Pile} {
  const {w, insets, farY, avatar} = room
  const size = count < 3 ? avatar : ROW_FACE
  const frame = size + FRAME
  const left = insets.left + FAR_ROW_PAD
  const right = w - insets.right - FAR_ROW_PAD
  const slot = (right - left) / count
  const nameMax = count < 3 ? Math.min(110, evenName(slot, size)) : evenName(slot, size)
  const group = frame + 2 + nameMax + PLATE_TAIL
  const xOf = (k: number) => {
    if (count === 1) return w / 2
    return left + k * slot + (count === 2 ? (slot - group) / 2 : 0) + frame / 2
  }
  const seats = Array.from({length: count}, (_, k): Placed => {
    const x = xOf(k)
    return {
      x,
      y: farY,
      look: {size, name: 'right', nameMax, bubble: 'down', lift: 0, lean: leanAt(x, w)},
    }
  })
  const last = count < 3 ? xOf(count - 1) - frame / 2 + group : right
  return {seats, pile: {x: last + PILE_GAP, y: farY, toward: 'right'}}
}
