/*
 * Shows a gold button while `visible` holds, and nothing otherwise. With a stage it places itself
 * through redoufPillAt; without one it stays in its parent's layout. It only reports the press, so
 * the choice of a partner is the parent's to start.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import Animated, {FadeIn, FadeOut} from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {S, SFONT, scap} from '@/lib/voz/look/look'
import type {SigStage} from '@/lib/voz/stage/types'
import {redoufWord} from '@/lib/voz/words/redouf'
import {REDOUF_H, redoufPillAt} from './place'

interface Props {
  visible: boolean
  onPress: () => void
  /** Without it the pill stands where its parent puts it. */
  stage?: SigStage
}

/** Under the prompt: the player may free the next piece together with a partner. */
export function RedoufPill({visible, onPress, stage}: Props) {
  const {t, i18n} = useLingui()
  const {rtl} = useReading()
  // Has to come after the hooks: React needs the same hooks in the same order on each render.
  if (!visible) return null
  const word = redoufWord(text => i18n._(text))
  return (
    <View style={[styles.through, stage && [styles.placed, redoufPillAt(stage, rtl)]]}>
      <Animated.View entering={FadeIn.duration(160)} exiting={FadeOut.duration(120)}>
        <Pressable
          testID="sigRedoufPill"
          role="button"
          accessibilityLabel={word}
          accessibilityHint={t`Chooses a partner to share your next piece with`}
          hitSlop={{top: 6, bottom: 8, left: 8, right: 8}}
          onPress={onPress}
          style={({pressed}) => [styles.pill, pressed && styles.pressed]}
        >
          <Text maxFontSizeMultiplier={1.3} style={styles.word}>
            {word}
          </Text>
        </Pressable>
      </Animated.View>
    </View>
  )
}

/**
 * REDOUF_H also counts in the reckoning of places: the atyar button stands 30 + 6 = 36 below this
 * pill's top, so another height written here by hand would put the two out of step.
 */
const styles = StyleSheet.create({
  through: {pointerEvents: 'box-none'},
  placed: {position: 'absolute'},
  pill: {
    height: REDOUF_H,
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderRadius: scap(REDOUF_H),
    backgroundColor: S.gold,
  },
  pressed: {opacity: 0.7},
  word: {color: S.ink, fontSize: SFONT.body, lineHeight: 18, fontWeight: '800'},
})
