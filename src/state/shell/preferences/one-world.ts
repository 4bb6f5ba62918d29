import {createStore, type Store} from '@/base/store'
import {get, write} from '@/state/persisted'

interface OneWorld {
  kit: boolean
  bar: boolean
  confirm: boolean
  rooms: boolean
}

let made: Store<OneWorld> | undefined

/** Made when it is first asked for: by then the stored flags have been read. */
function flags() {
  if (!made) {
    const {kit, bar, confirm, rooms}: Partial<OneWorld> = get('oneWorld') ?? {}
    made = createStore({kit: !!kit, bar: !!bar, confirm: !!confirm, rooms: !!rooms})
  }
  return made
}

export const getOneWorld = () => flags().get()
export const useOneWorld = () => flags().useValue()

/** For tests, which try both ways. */
export function setOneWorldFlag(name: keyof OneWorld, value: boolean) {
  const now = getOneWorld()
  if (now[name] === value) return
  const next = {...now, [name]: value}
  write('oneWorld', next).catch(() => {})
  flags().set(next)
}
