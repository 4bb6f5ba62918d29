import {createStore} from '@/base/store'

/**
 * The door that a surface lends the shell. It keeps the one that was there (`getShellDoor`) and puts it
 * back when it leaves.
 */
interface ShellDoor {
  face: 'back' | 'cross'
  label: string
  hint: string
  onPress: () => void
}

const store = createStore<ShellDoor | null>(null, 'always')

export const getShellDoor = store.get
export const setShellDoor = (door: ShellDoor | null) => store.set(door)
export const useShellDoor = () => store.useValue()
