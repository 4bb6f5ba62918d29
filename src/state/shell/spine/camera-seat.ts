import {createStore} from '@/base/store'

export interface CameraShutter {
  x: number
  y: number
  size: number
}

/** The open camera, which lends its shutter to the spine's bar. */
export interface CameraSeat {
  open: boolean
  mode: string
  /** Where the shutter sits in the window. */
  shutter?: CameraShutter
  shoot: () => void
  /** A shot that lasts: a recording. */
  shootStart: () => void
  shootEnd: () => void
  recording: boolean
  busy: boolean
  goLive: () => void
}

const nothing = () => {}
const CLOSED: CameraSeat = {
  open: false,
  mode: 'create',
  shoot: nothing,
  shootStart: nothing,
  shootEnd: nothing,
  recording: false,
  busy: false,
  goLive: nothing,
}

/** What is drawn of the seat; its callbacks can change without anybody drawing it again. */
const drawn = createStore(CLOSED)
let seat = CLOSED

const looks = ({open, mode, recording, busy, shutter}: CameraSeat) =>
  [open, mode, recording, busy, shutter?.x, shutter?.y, shutter?.size].join()

/** The camera keeps it up to date while it is open, and closes it with nothing. */
export function setCameraSeat(change?: Partial<CameraSeat> | null) {
  const before = seat
  seat = change ? {...before, ...change, open: true} : CLOSED
  if (looks(seat) !== looks(before)) drawn.set(seat)
}

export const cameraSeat = () => seat
export const useCameraSeat = () => drawn.useValue()
