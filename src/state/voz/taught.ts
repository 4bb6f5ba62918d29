import {useStorage} from '@/storage'
import {vozStore} from './store'

const TAUGHT = ['taught']

/** The lesson was taken to its end on this phone. */
export const noteTaught = () => vozStore.set(TAUGHT, true)

export const useTaught = () => useStorage(vozStore, TAUGHT)[0] === true
