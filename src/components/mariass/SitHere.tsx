/*
 * Draws a button below a free seat and reports the press; taking the seat is left to the caller.
 * The position comes from the middle of the face and its size, so the caller has to give the same
 * size that the face is drawn with.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet} from 'react-native'
import Animated, {FadeIn, FadeOut} from 'react-native-reanimated'
import {Press} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import {cap, FONT, T} from '@/lib/games/look/table'
import type {At} from './layout/layout'

interface Props {
  /** The free seat, and how large its face is. */
  at: At
  size: number
  testID: string
  onPress: () => void
}

/** Somebody who looks on may take this seat. */
export function SitHere({at, size, testID, onPress}: Props) {
  const {t} = useLingui()
  const label = t({message: 'Sit here', context: 'A free seat at a card table'})
  // Centred under the face: for a middle of (100, 200) and a size of 60, the box starts at left 54
  // and top 260, which is 30 below the face.
  return (
    <Animated.View
      entering={FadeIn.duration(220)}
      exiting={FadeOut.duration(160)}
      style={[styles.place, {left: at.x - WIDTH / 2, top: at.y + size / 2 + 30}]}
    >
      <Press
        testID={testID}
        role="button"
        accessibilityLabel={label}
        accessibilityHint={t`You play on for the house`}
        hitSlop={6}
        onPress={onPress}
        style={styles.button}
      >
        <Text numberOfLines={1} maxFontSizeMultiplier={1.2} style={styles.word}>
          {label}
        </Text>
      </Press>
    </Animated.View>
  )
}

/**
 * The width of the box that is centred, and the most the button may take. The button itself grows
 * with its translated word between LEAST and this.
 */
const WIDTH = 92
const HEIGHT = 36
/** So much is free round a face at the side. */
const LEAST = 74

const styles = StyleSheet.create({
  place: {position: 'absolute', width: WIDTH, alignItems: 'center', zIndex: 55},
  button: {
    minHeight: HEIGHT,
    minWidth: LEAST,
    maxWidth: WIDTH,
    borderRadius: cap(HEIGHT),
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: T.gold,
  },
  word: {color: T.ink, fontSize: FONT.body, fontWeight: '800', paddingHorizontal: 4},
})
