import {useStorage} from '@/storage'
import {sigStore} from './store'

const TAUGHT = ['taught']

/** The lesson was taken to its end on this phone. */
export const noteTaught = () => sigStore.set(TAUGHT, true)

export const useTaught = () => useStorage<unknown>(sigStore, TAUGHT)[0] === true
