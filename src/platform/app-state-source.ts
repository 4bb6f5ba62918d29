import {AppState} from 'react-native'
import {createStore} from '@/base/store'

export const source = createStore<string>(AppState.currentState ?? 'active')

AppState.addEventListener('change', state => source.set(state))

/** The phone runs out of memory. Android says so at times. */
export const onMemoryWarning = (listener: () => void): {remove(): void} =>
  AppState.addEventListener('memoryWarning', listener)
