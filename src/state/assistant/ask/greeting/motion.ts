import {Easing, makeMutable, withTiming} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'

const OPEN = {duration: 320, easing: Easing.out(Easing.cubic)}
const CLOSE = {duration: 200, easing: Easing.in(Easing.cubic)}
const FLY = {duration: 360, easing: Easing.inOut(Easing.cubic)}

/** How far the greeting is open: the explore page's tabs make room for it. */
export const askGreetK = makeMutable(0)
export const askShown = makeMutable(0)
export const askPlaced = makeMutable(0)
/** The mark stays a moment longer than the line. */
export const askMark = makeMutable(0)
/** 1 while the mark is on its way. */
export const askMarkAway = makeMutable(0)
const askFlight = {from: makeMutable(0), to: makeMutable(0), at: makeMutable(0)}

/** 1 while the greeting opens or closes: the bar that is called back makes room for it faster. */
export const holdFast = makeMutable(0)

export function driveGreeting(open: boolean) {
  holdFast.set(1)
  askGreetK.set(
    withTiming(open ? 1 : 0, open ? OPEN : CLOSE, finished => {
      'worklet'
      if (finished) holdFast.set(0)
    }),
  )
}

/** Sends the mark from one place to the other. */
export function driveMark(from: number, to: number, landed: () => void) {
  askFlight.from.set(from)
  askFlight.to.set(to)
  askFlight.at.set(0)
  askMarkAway.set(1)
  askFlight.at.set(
    withTiming(1, FLY, finished => {
      'worklet'
      if (!finished) return
      askMarkAway.set(0)
      scheduleOnRN(landed)
    }),
  )
}
