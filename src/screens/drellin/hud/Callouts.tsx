/*
 * Shows the latest callout as a large word that zooms in, is announced for screen readers and goes
 * after 1.1 seconds. The id ties it together: it restarts the effect, keys the animated view and
 * marks what has had its time.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useState} from 'react'
import {StyleSheet} from 'react-native'
import Animated, {FadeOut, ZoomIn} from 'react-native-reanimated'
import {Text} from '@/components/Text/Text'
import {announce} from '@/platform/accessibility'
import type {Callout} from '../driver/events'
import {FONT, V} from './look'
import {calloutWords} from './words'

const SEEN_MS = 1100

/** What just happened, in a word. The next one takes its place. */
export function Callouts({callout, tier}: {callout: Callout | null; tier: number}) {
  const {i18n} = useLingui()
  const [gone, setGone] = useState(0)
  // 0 means no callout, so real ids have to start above it.
  const id = callout?.id ?? 0
  const words = callout && i18n._(calloutWords(callout, i18n.number(callout.value)))
  useEffect(() => {
    if (!id || !words) return
    announce(words)
    // The timer stores the id it was started for, and a new callout cancels it.
    const timer = setTimeout(setGone, SEEN_MS, id)
    return () => clearTimeout(timer)
  }, [id, words])
  // Relies on growing ids: a later callout is greater than gone and shows at once.
  if (!callout || gone >= id) return null
  const isBad = callout.kind === 'edge'
  return (
    <Animated.View
      key={id}
      entering={ZoomIn.duration(140)}
      exiting={FadeOut.duration(200)}
      style={styles.box}
    >
      <Text testID="drellinCallout" style={[styles.words, {color: isBad ? V.bad : V.tier[tier]}]}>
        {words}
      </Text>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  box: {position: 'absolute', top: '30%', left: 16, right: 16, pointerEvents: 'none'},
  words: {
    fontSize: FONT.big,
    lineHeight: 42,
    fontWeight: '900',
    textAlign: 'center',
    textShadowColor: V.shadow,
    textShadowRadius: 12,
  },
})
