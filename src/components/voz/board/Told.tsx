import {useEffect, useEffectEvent} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {FadeIn, FadeOut} from 'react-native-reanimated'
import {Text} from '@/components/Text/Text'
import type {SigState} from '@/lib/voz/engine/types'
import {S, SFONT} from '@/lib/voz/look/look'
import {overPlace} from '@/lib/voz/stage/floor'
import type {SigStage} from '@/lib/voz/stage/types'
import {announce} from '@/platform/accessibility'

const STAYS_MS = 2400
const LINE = 18
const PAD = 3

interface Props {
  stage: SigStage
  state: SigState
  text: string
  onGone: () => void
}

/** What the board answers to a touch: for a moment, and where no piece stands. */
export function Told({stage, state, text, onGone}: Props) {
  const gone = useEffectEvent(onGone)
  useEffect(() => {
    announce(text)
    const timer = setTimeout(gone, STAYS_MS)
    return () => clearTimeout(timer)
  }, [text])
  const place = overPlace(stage, state, LINE + 2 * PAD)
  return (
    <View style={[styles.room, place]}>
      <Animated.View entering={FadeIn.duration(140)} exiting={FadeOut.duration(160)}>
        <View style={styles.plate}>
          <Text testID="sigTold" numberOfLines={2} maxFontSizeMultiplier={1.3} style={styles.words}>
            {text}
          </Text>
        </View>
      </Animated.View>
    </View>
  )
}

const styles = StyleSheet.create({
  room: {position: 'absolute', alignItems: 'center', pointerEvents: 'none'},
  plate: {
    paddingHorizontal: 12,
    paddingVertical: PAD,
    borderRadius: 12,
    backgroundColor: S.duskDeep,
  },
  words: {
    color: S.text,
    fontSize: SFONT.body,
    lineHeight: LINE,
    fontWeight: '700',
    textAlign: 'center',
  },
})
