import {createStore} from '@/base/store'

/** Where the spine's bar rests in the window; all 0 until it has told. */
export interface BarRest {
  x: number
  y: number
  width: number
  height: number
}

const rest = createStore<BarRest>({x: 0, y: 0, width: 0, height: 0})
const elsewhere = createStore(false)

export const barRest = rest.get
export const useBarRest = () => rest.useValue()

export function setBarRest(next: BarRest) {
  const {x, y, width, height} = rest.get()
  const same = next.x === x && next.y === y && next.width === width && next.height === height
  if (!same) rest.set(next)
}

/** Something else stands for the bar for now, as the camera's shutter does. */
export const useBarElsewhere = () => elsewhere.useValue()
export const setBarElsewhere = (is: boolean) => elsewhere.set(is)
