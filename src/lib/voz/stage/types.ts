import type {SigBoard} from '../look/pieces'
import type {PaintedScene} from '../look/scene-12'
import type {SigPieces} from '../seats/table'

/** All places are points of the stage's box: x to the right, y downwards from its top left. */
export interface Point {
  x: number
  y: number
}

export interface Box extends Point {
  w: number
  h: number
}

/** Where a piece stands, and what one centimetre of the real board measures there. */
export interface Spot extends Point {
  cm: number
}

export interface Insets {
  top: number
  bottom: number
  left: number
  right: number
}

/** A throwing stick that lies or flies: its middle, and its angle in degrees, clockwise. */
export interface Pose extends Point {
  rot: number
}

export interface Stick {
  len: number
  thick: number
}

type StageSide = 'near' | 'far'

/** How a seat looks: its face, and where its name and its cries go. */
export interface SeatLook {
  size: number
  name: 'below' | 'left' | 'right'
  /** The widest name. */
  nameMax: number
  bubble: 'up' | 'down'
  lift: number
  lean: 'left' | 'center' | 'right'
}

/** A pile of taken pieces: it runs from x to the side that it points to. */
export interface Pile extends Point {
  toward: 'left' | 'right'
}

/** What the placing of the seats decides. */
export interface SeatPlaces {
  /** The middle of each face, in seat order. */
  seats: Point[]
  seatSide: StageSide[]
  look?: SeatLook[]
  /** The near side's pile and the far side's. */
  piles?: [Pile, Pile]
  /** Where the numbers of a throw are written in the sand. */
  numbers?: Box
  numbersEnd?: Box
}

/** The one record of where everything on a Voz board is. It is never changed. */
export interface SigStage extends SeatPlaces {
  w: number
  h: number
  /** Holes in a row. */
  holes: number
  board: SigBoard
  /** The picture of the board; it may reach past the box. */
  img: Box
  insets: Insets
  /** Four rows, the near one first. */
  pits: Spot[][]
  /** The means of the near row and of the far one. */
  cmNear: {y: number; cm: number}
  cmFar: {y: number; cm: number}
  /** How far each kind shrinks so that no piece reaches the hole behind it. */
  pieceScale?: Record<SigPieces, number>
  /** Where thrown sticks come to rest. */
  zone: Box
  /** The top of the prompt's line. */
  prompt: number
  promptRoom?: Box
  /** No stick flies higher. */
  throwTop: number
  stick: Stick
  /** The size of a face that has no look. */
  avatar: number
  /** What the near seats and the near pile take. */
  seatBoxes?: Box[]
  scene?: PaintedScene
}
