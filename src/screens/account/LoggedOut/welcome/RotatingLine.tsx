/*
 * Shows the texts one at a time and goes round to the first after the last. Three timers run each
 * text: words in, words out, then the next index, which starts the effect afresh. With reduced
 * motion or a screen reader no timer is set, and the current text stays fully shown.
 */
import {useEffect, useState} from 'react'
import type {TextStyle} from 'react-native'
import {Easing, useSharedValue, withTiming} from 'react-native-reanimated'
import {useA11y} from '@/state/device/a11y'
import {fullReveal, Line} from './Line'

const FIRST_WORD = 620
const NEXT_WORD = 260
const LEAVES = 380
const STANDS = 2600

interface Props {
  lines: string[]
  textStyle: TextStyle
  /** Milliseconds until the first line comes in. */
  delay: number
}

/** One line after the other, as long as it is looked at. */
export function RotatingLine({lines, textStyle, delay}: Props) {
  const {reduceMotionEnabled, screenReaderEnabled} = useA11y()
  const stands = reduceMotionEnabled || screenReaderEnabled
  const [at, setAt] = useState(0)
  const text = lines[at]!
  const full = fullReveal(text)
  const reveal = useSharedValue(stands ? full : 0)
  const out = useSharedValue(0)

  useEffect(() => {
    if (stands) {
      reveal.set(full)
      out.set(0)
      return
    }
    // `full / 0.5` gives back the number of words, as `WORD_SPAN` is 0.5. Five words take 620 + 4
    // * 260 = 1660 ms, start to leave at 4260 and make way at 4640, counted from `wait`.
    const comesIn = FIRST_WORD + (full / 0.5 - 1) * NEXT_WORD
    const wait = at === 0 ? delay : 0
    reveal.set(0)
    out.set(0)
    const timers = [
      setTimeout(
        () => reveal.set(withTiming(full, {duration: comesIn, easing: Easing.linear})),
        wait,
      ),
      setTimeout(
        () => out.set(withTiming(1, {duration: LEAVES, easing: Easing.in(Easing.quad)})),
        wait + comesIn + STANDS,
      ),
      setTimeout(() => setAt((at + 1) % lines.length), wait + comesIn + STANDS + LEAVES),
    ]
    return () => timers.forEach(clearTimeout)
  }, [at, full, stands, delay, lines.length, reveal, out])

  return <Line key={at} text={text} reveal={reveal} out={out} textStyle={textStyle} rise={10} />
}
