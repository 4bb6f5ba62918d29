import {Easing, makeMutable, withTiming} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {createStore} from '@/base/store'
import {isReducedMotion} from '@/platform/accessibility'

// The searched words fly from where they were tapped or typed into the bar's field, and back.

/** The line height of a question in the ask line. */
export const LINE_H = 34

/** Where the words are while they are away from the bar. */
export const keywordFrom = makeMutable({x: 0, y: 0, scale: 1, width: 0})
/** 1: they rest in the bar; 0: they are where they came from. */
export const keywordAway = makeMutable(0)

interface KeywordFlight {
  flying: boolean
  words: string
  landing: 'bubble' | 'home'
}
const flight = createStore<KeywordFlight>({flying: false, words: '', landing: 'home'})

export const useKeywordFlight = () => flight.useValue()
export const setKeywordFlying = (flying: boolean) =>
  flight.set(now => (now.flying === flying ? now : {...now, flying}))
export const setFlightLanding = (landing: KeywordFlight['landing']) =>
  flight.set(now => (now.landing === landing ? now : {...now, landing}))
/** Whether a line of the conversation waits for its words to land in it. */
export const isLandingInTalk = () => flight.get().landing === 'bubble'

/** A line of text in the window. */
export interface WordPlace {
  x: number
  y: number
  width: number
  height: number
}

/** The search page's field, to which they come back. */
let home: WordPlace | null = null
export const setWordHome = (place: WordPlace) => {
  home = place
}

const WAY = {duration: 380, easing: Easing.inOut(Easing.cubic)}
/** Each flight cuts the one before it short. */
let last = 0

function fly(to: 0 | 1, words: string) {
  const mine = ++last
  flight.set(now => ({...now, words, flying: true}))
  const landed = () => {
    if (mine !== last) return
    setKeywordFlying(false)
    setFlightLanding('home')
  }
  keywordAway.set(
    withTiming(to, WAY, () => {
      'worklet'
      scheduleOnRN(landed)
    }),
  )
}

const placeOf = ({height, ...place}: WordPlace) => ({...place, scale: height / LINE_H})

/** From a line on the search page to the bar. */
export function flyToBar(words: string, from: WordPlace | null) {
  if (!from || isReducedMotion()) return
  keywordFrom.set(placeOf(from))
  keywordAway.set(0)
  fly(1, words)
}

/** Back into the field in which they were typed, or to another line that they have become. */
export function flyBack(words: string, to: WordPlace | null = home) {
  if (!to || isReducedMotion()) return setFlightLanding('home')
  keywordFrom.set(placeOf(to))
  keywordAway.set(1)
  fly(0, words)
}
