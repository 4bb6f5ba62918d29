/*
 * Lays out the coach's words and buttons at a place that was worked out beforehand. The place
 * decides the form: docked at the bottom, the buttons stand in a column beside the words;
 * otherwise they form a row below. The card does not measure itself, so its text and buttons take
 * their scale from the place.
 */
import {Trans} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import Animated, {FadeIn, FadeOut} from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {Press} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import {buttonWidth, COACH_CARD, COACH_TEXT} from '@/lib/voz/coach/card'
import type {CoachPlace} from '@/lib/voz/coach/types'
import {S, SRADIUS, scap} from '@/lib/voz/look/look'
import {useHaptics} from '@/state/preferences/useHaptics'

interface CoachButton {
  label: string
  /**
   * Runs after a light haptic tick, which Act adds.
   */
  onPress: () => void
}

interface Props {
  words: string
  place: CoachPlace
  /**
   * Set by Coach for the closing line of the course.
   */
  buttons: readonly CoachButton[]
  /** No line above the words. */
  isBare?: boolean
}

/**
 * Shared measures from the card's lib. The styles below use them too, so a size changed only in
 * the styles would part from the shared one.
 */
const {PAD_X, PAD_Y, HEAD, LINE, GAP, BUTTON, BUTTON_GAP} = COACH_CARD

/** Only its buttons take touches: whoever reads can play on at once. */
export function CoachCard({words, place, buttons, isBare = false}: Props) {
  const {row, textStart} = useReading()
  const {dock, box, scale, width} = place
  const isLow = dock === 'bottom'
  // A low card is held by its bottom edge and grows upwards, any other by its top and grows
  // downwards.
  const edge = isLow ? {bottom: place.bottom} : {top: place.top}
  // Touches pass through the card itself, and the heading and the words take none, so a tap on the
  // text reaches the board. A new wrapper around them needs box-none as well. System font scaling
  // is off because place.scale already sets the size; both together would enlarge the text twice.
  return (
    <Animated.View
      pointerEvents="box-none"
      testID="sigCoach"
      entering={FadeIn.duration(220)}
      exiting={FadeOut.duration(140)}
      style={[styles.card, edge, {left: box.x, width}]}
    >
      {!isBare && (
        <Text allowFontScaling={false} numberOfLines={1} style={[styles.head, textStart]}>
          <Trans>How to play</Trans>
        </Text>
      )}
      <View style={isLow && buttons.length > 0 ? [row, styles.beside] : styles.above}>
        <Text
          accessibilityLiveRegion="polite"
          allowFontScaling={false}
          style={[
            styles.words,
            textStart,
            {fontSize: COACH_TEXT * scale, lineHeight: LINE * scale},
            isLow && {flex: 1},
          ]}
        >
          {words}
        </Text>
        {buttons.length > 0 && (
          <View style={isLow ? styles.column : [row, styles.line]}>
            {buttons.map((button, at) => (
              <Act key={button.label} {...button} scale={scale} isMain={at === 0} />
            ))}
          </View>
        )}
      </View>
    </Animated.View>
  )
}

/**
 * The first button is the main one and gets the gold fill. Labels serve as keys, so two buttons of
 * one card need different labels.
 */
function Act({label, onPress, scale, isMain}: CoachButton & {scale: number; isMain: boolean}) {
  const haptics = useHaptics()
  return (
    <Press
      role="button"
      accessibilityLabel={label}
      hitSlop={(44 - BUTTON) / 2}
      onPress={() => {
        haptics('Light')
        onPress()
      }}
      style={[styles.act, {minWidth: buttonWidth(label, scale)}, isMain && styles.main]}
    >
      <Text
        allowFontScaling={false}
        numberOfLines={1}
        style={[styles.label, {fontSize: COACH_TEXT * scale}, isMain && {color: S.ink}]}
      >
        {label}
      </Text>
    </Press>
  )
}

const styles = StyleSheet.create({
  card: {
    position: 'absolute',
    paddingHorizontal: PAD_X,
    paddingVertical: PAD_Y,
    gap: GAP,
    borderRadius: SRADIUS.surface,
    borderCurve: 'continuous',
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: S.glassLine,
    backgroundColor: 'rgba(27, 21, 18, 0.9)',
  },
  head: {
    color: S.gold,
    fontSize: 11,
    lineHeight: HEAD,
    fontWeight: '700',
    pointerEvents: 'none',
  },
  words: {color: S.text, fontWeight: '500', pointerEvents: 'none'},
  beside: {alignItems: 'center', gap: 10, pointerEvents: 'box-none'},
  above: {pointerEvents: 'box-none'},
  line: {gap: BUTTON_GAP, marginTop: GAP + 2},
  column: {gap: BUTTON_GAP},
  act: {
    height: BUTTON,
    paddingHorizontal: 12,
    borderRadius: scap(BUTTON),
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: S.chip,
  },
  main: {backgroundColor: S.gold},
  label: {color: S.text, fontWeight: '700'},
})
