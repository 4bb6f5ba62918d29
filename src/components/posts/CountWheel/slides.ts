import {Easing} from 'react-native-reanimated'

export const SLIDE = {duration: 400, easing: Easing.out(Easing.cubic)}
const DISTANCE = 18

/** In from below, and out to above: both numbers of a pair move the same way. */
export function EnteringUp(progress: number) {
  'worklet'
  return {opacity: progress, transform: [{translateY: DISTANCE * (1 - progress)}]}
}

export function ExitingUp(progress: number) {
  'worklet'
  return {opacity: 1 - progress, transform: [{translateY: -DISTANCE * progress}]}
}

export function EnteringDown(progress: number) {
  'worklet'
  return {opacity: progress, transform: [{translateY: -DISTANCE * (1 - progress)}]}
}

export function ExitingDown(progress: number) {
  'worklet'
  return {opacity: 1 - progress, transform: [{translateY: DISTANCE * progress}]}
}
