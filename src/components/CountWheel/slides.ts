import {Easing, Keyframe} from 'react-native-reanimated'

/** The end of a cubic curve, in the form that a browser can run too. */
const EASE_OUT = Easing.bezier(0.215, 0.61, 0.355, 1)
const DISTANCE = 18
const inPlace = {opacity: 1, transform: [{translateY: 0}]}
const awayAt = (translateY: number) => ({opacity: 0, transform: [{translateY}]})

const slide = (from: typeof inPlace, to: typeof inPlace) =>
  new Keyframe({from, to: {...to, easing: EASE_OUT}}).duration(400)

/** Both numbers of a pair move the same way. */
export const EnteringUp = slide(awayAt(DISTANCE), inPlace)
export const ExitingUp = slide(inPlace, awayAt(-DISTANCE))
export const EnteringDown = slide(awayAt(-DISTANCE), inPlace)
export const ExitingDown = slide(inPlace, awayAt(DISTANCE))
