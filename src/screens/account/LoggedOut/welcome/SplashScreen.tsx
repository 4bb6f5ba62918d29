/*
 * Puts the welcome together: the scene behind, the title and the changing line over it, and the
 * two buttons at the foot. `useWelcome` decides once per mount whether the opening plays and hands
 * out the shared values; the scene follows `clock` and `risen`, the title follows `reveal` and
 * `out`. The module-level `played` outlives the component, so a later mount starts with the values
 * at their ends. `RotatingLine` keeps its own clock and is told by `delay` how long to wait for
 * the title.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useState} from 'react'
import {useWindowDimensions, View} from 'react-native'
import {Easing, useSharedValue, withDelay, withTiming} from 'react-native-reanimated'
import {Button, ButtonText} from '@/components/Button/Button'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useA11y} from '@/state/device/a11y'
import {AppLanguageDropdown} from '../frame/AppLanguageDropdown'
import type {SplashProps} from '../screen-state'
import {welcomeGeometry} from './geometry'
import {fullReveal, Line} from './Line'
import {RotatingLine} from './RotatingLine'
import {Scene} from './Scene'
import {STAR_SECONDS} from './strands'

/** The welcome plays once a start: who comes back to it from a form has seen it. */
let played = false

export function SplashScreen({reason, onPressSignIn, onPressCreateAccount}: SplashProps) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const {width, height} = useWindowDimensions()
  const {top, bottom} = useSafeAreaInsets()
  const geometry = welcomeGeometry({width, height, insetTop: top, insetBottom: bottom})
  const title = t`Welcome to Mirvak`
  const {clock, risen, reveal, out, plays} = useWelcome(fullReveal(title))
  const {orbY, floorR, s} = geometry
  // The words stand under the pattern unless that leaves too little room below. In a window of 390
  // by 844 the first value is 262 + 158 + 16 = 436 and wins over 548. In one of 320 by 568 it is
  // about 319, so 568 - 296 = 272 wins.
  const textTop = Math.min(orbY + floorR + 16 * s, height - WORDS_AND_BUTTONS)
  return (
    <View style={[a.flex_1, atoms.bg]}>
      <Scene geometry={geometry} t={clock} risen={risen} />
      <AppLanguageDropdown />
      <View style={[a.px_2xl, a.gap_md, {paddingTop: textTop}]}>
        {reason && (
          <Text style={[a.text_md, a.font_semi_bold, a.text_center, {color: palette.primary_600}]}>
            {reason}
          </Text>
        )}
        <Line
          text={title}
          reveal={reveal}
          out={out}
          rise={18}
          textStyle={{...a.text_4xl, ...a.font_bold, letterSpacing: -0.8}}
        />
        <RotatingLine
          delay={plays ? 1500 : 300}
          textStyle={{...a.text_xl, ...atoms.text_contrast_medium}}
          lines={[
            t`Read what your people write.`,
            t`Buy from people you know.`,
            t`A table, a room, a ride: just ask.`,
          ]}
        />
      </View>
      <View style={a.flex_1} />
      <View style={[FOOT, {paddingBottom: Math.max(bottom + 12, 24)}]}>
        <Button
          testID="createAccountButton"
          label={t`Create account`}
          size="large"
          color="primary"
          onPress={onPressCreateAccount}
        >
          <ButtonText>{t`Create account`}</ButtonText>
        </Button>
        <Button
          testID="signInButton"
          label={t`Sign in`}
          size="large"
          color="secondary"
          onPress={onPressSignIn}
        >
          <ButtonText>{t`Sign in`}</ButtonText>
        </Button>
      </View>
    </View>
  )
}

/** What they take at most. On a small phone they begin over the foot of the star. */
const WORDS_AND_BUTTONS = 296
const FOOT = {...a.w_full, ...a.self_center, ...a.px_2xl, ...a.gap_md, maxWidth: 480}

/** The clocks of the welcome. They stand at their ends for who has seen it, or wants no motion. */
function useWelcome(titleEnd: number) {
  const {reduceMotionEnabled} = useA11y()
  // Kept in state because the effect below sets `played` to true. Worked out afresh, the answer
  // would turn false on the next render and cut the opening short.
  const [plays] = useState(() => !played && !reduceMotionEnabled)
  const clock = useSharedValue(plays ? 0 : STAR_SECONDS)
  const risen = useSharedValue(plays ? 0 : 1)
  const reveal = useSharedValue(plays ? 0 : titleEnd)
  const out = useSharedValue(0)
  useEffect(() => {
    played = true
    // The end of the title depends on its number of words, so a translation of another length has
    // to move `reveal` along, or its last words could stay hidden.
    if (!plays) return reveal.set(titleEnd)
    const linear = Easing.linear
    risen.set(withTiming(1, {duration: 1100, easing: Easing.out(Easing.cubic)}))
    clock.set(withTiming(STAR_SECONDS, {duration: STAR_SECONDS * 1000, easing: linear}))
    // The title waits for 620 ms and is in at 1520, close to the 1500 after which the changing
    // line starts. `out` stays at 0, so the title does not leave.
    reveal.set(withDelay(620, withTiming(titleEnd, {duration: 900, easing: linear})))
  }, [plays, titleEnd, clock, risen, reveal])
  return {clock, risen, reveal, out, plays}
}
