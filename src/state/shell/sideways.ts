import {Dimensions} from 'react-native'
import {createStore} from '@/base/store'

/** The first screen after a restart is held as the phone was, until one that turns by itself is in front. */
const kept = createStore(false)

export function keepSidewaysThroughRestart() {
  const {width, height} = Dimensions.get('window')
  kept.set(width > height)
}

export const letGoOfSideways = () => kept.set(false)
export const useKeptSideways = () => kept.useValue()
