import type {TextStyle, ViewStyle} from 'react-native'
import {atoms as a} from '@/components/theme'
import {isolated, listComma} from '@/lib/strings/text'
import {signOf} from './along'
import {useKitRTL} from './direction'

/** A text, or none where there is nothing to tell. */
type Told = string | false | null | undefined

/**
 * Where things begin and end, as one reads. The phone's own layout always runs from left to right, so
 * whatever has an order or a side takes it from here; no view chooses left or right by itself.
 */
function sidesOf(rtl: boolean) {
  const start = rtl ? 'Right' : 'Left'
  const end = rtl ? 'Left' : 'Right'
  const mirrored: ViewStyle = {transform: [{scaleX: -1}]}
  return {
    rtl,
    /** A row that runs as one reads, and one that runs against it. */
    row: rtl ? a.flex_row_reverse : a.flex_row,
    rowBack: rtl ? a.flex_row : a.flex_row_reverse,

    /** Texts. `Text` stands at the start by itself where its words are of the app's language. */
    textStart: rtl ? a.text_right : a.text_left,
    textEnd: rtl ? a.text_left : a.text_right,
    /** Fields, which need to know the direction too. */
    typed: {textAlign: rtl ? 'right' : 'left', writingDirection: rtl ? 'rtl' : 'ltr'} as TextStyle,

    /** Things in a column: all of them, or one. */
    alignStart: rtl ? a.align_end : a.align_start,
    alignEnd: rtl ? a.align_start : a.align_end,
    selfStart: rtl ? a.self_end : a.self_start,
    selfEnd: rtl ? a.self_start : a.self_end,

    /** Distances and borders at one side. */
    atStart: (x: number | `${number}%`): ViewStyle => (rtl ? {right: x} : {left: x}),
    atEnd: (x: number | `${number}%`): ViewStyle => (rtl ? {left: x} : {right: x}),
    marginStart: (x: number | 'auto'): ViewStyle => ({[`margin${start}`]: x}),
    marginEnd: (x: number | 'auto'): ViewStyle => ({[`margin${end}`]: x}),
    paddingStart: (x: number): ViewStyle => ({[`padding${start}`]: x}),
    paddingEnd: (x: number): ViewStyle => ({[`padding${end}`]: x}),
    borderStart: (x: number): ViewStyle => ({[`border${start}Width`]: x}),
    borderEnd: (x: number): ViewStyle => ({[`border${end}Width`]: x}),

    /** Motion along the line: `translateX: sign * x` goes forwards, as one reads. */
    sign: signOf(rtl),
    /** For arrows and pictures that point along the line. */
    mirror: rtl ? mirrored : undefined,
    /** The first and the last thing, as drawn from left to right. */
    leftFirst: <T>(first: T, last: T): [T, T] => (rtl ? [last, first] : [first, last]),
    /** Facts in one line, the first where one begins to read, whatever letters each is written in. */
    inLine: (...facts: Told[]) =>
      (rtl ? '\u200F' : '\u200E') + facts.flatMap(fact => (fact ? isolated(fact) : [])).join(' · '),
    /** A list's things, with the comma of the app's own letters: also all that a screen reader says of a row. */
    listed: (things: readonly (Told | number)[]) => things.filter(Boolean).join(listComma(rtl)),
    /** Whatever else differs: an icon, the end of a gradient. */
    either: <Ltr, Rtl>(ltr: Ltr, other: Rtl): Ltr | Rtl => (rtl ? other : ltr),
  }
}

const LTR = sidesOf(false)
const RTL = sidesOf(true)

export type Reading = typeof LTR

/** For what is told the direction by the view around it. */
export const readingOf = (rtl: boolean): Reading => (rtl ? RTL : LTR)

export const useReading = () => readingOf(useKitRTL())
