import {Trans, useLingui} from '@lingui/react/macro'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Press} from '@/components/Link/Press'
import {AskMirvakStill} from '@/components/star/drawing'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {S, SFONT, SRADIUS, scap} from '@/lib/voz/look/look'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useHaptics} from '@/state/preferences/useHaptics'
import {AppLanguageDropdown} from '../frame/AppLanguageDropdown'
import type {SplashProps} from '../screen-state'
import {useBackClosesSignIn, useDuskBarsWhileShown} from './hooks'

/** The splash of the games edition: a hand of cards, and the way to the table. */
export default function VerOrudor({onPressSignIn, onPressCreateAccount}: SplashProps) {
  const {t} = useLingui()
  const reading = useReading()
  const {top, bottom} = useSafeAreaInsets()
  useDuskBarsWhileShown()
  useBackClosesSignIn()
  const inline = reading.row
  const {height, fontScale} = useWindowDimensions()
  return (
    <View style={[a.flex_1, {paddingTop: top, paddingBottom: bottom}]}>
      <View style={[StyleSheet.absoluteFill, {backgroundColor: S.duskDeep}]} />
      <AppLanguageDropdown color={S.text} />
      <View style={styles.body}>
        {height / fontScale >= TALL && (
          <View style={styles.hero}>
            {CARDS.map(angle => (
              <Card key={angle} angle={angle} />
            ))}
          </View>
        )}
        <View style={[inline, a.align_baseline, a.justify_center, {gap: 12}]}>
          <Text
            maxFontSizeMultiplier={NAME_SCALE}
            style={[styles.name, {color: S.gold, fontSize: SFONT.hero}]}
          >
            ميرفاك
          </Text>
          <Text
            maxFontSizeMultiplier={NAME_SCALE}
            style={[styles.name, {color: S.text, fontSize: SFONT.display, letterSpacing: 1}]}
          >
            Mirvak
          </Text>
        </View>
        <Text style={[styles.line, {writingDirection: reading.either('ltr', 'rtl')}]}>
          <Trans>The games of home, with the people of home.</Trans>
        </Text>
      </View>
      <View style={[inline, styles.foot]}>
        <Choice label={t`Create account`} onPress={onPressCreateAccount} strong />
        <Choice testID="signInButton" label={t`Sign in`} onPress={onPressSignIn} />
      </View>
    </View>
  )
}

/** On a phone that lies on its side, and between large letters, the cards would push the words out. */
const TALL = 480
/** Both names stand on one line of a small phone. */
const NAME_SCALE = 1.2
const CARDS = [-16, 0, 16]

const Card = ({angle}: {angle: number}) => (
  <View
    style={[
      styles.card,
      {
        transform: [
          {translateX: angle * 4},
          {translateY: Math.abs(angle)},
          {rotate: `${angle}deg`},
        ],
      },
    ]}
  >
    <AskMirvakStill size={52} />
  </View>
)

interface ChoiceProps {
  testID?: string
  label: string
  onPress: () => void
  strong?: boolean
}

function Choice({testID, label, onPress, strong = false}: ChoiceProps) {
  const playHaptic = useHaptics()
  return (
    <Press
      testID={testID}
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={() => {
        playHaptic('Light')
        onPress()
      }}
      style={[styles.choice, strong ? styles.strong : styles.quiet]}
    >
      <Text maxFontSizeMultiplier={1.5} style={[styles.word, {color: strong ? S.ink : S.text}]}>
        {label}
      </Text>
    </Press>
  )
}

const styles = StyleSheet.create({
  body: {flex: 1, justifyContent: 'center', marginHorizontal: 24, gap: 18},
  hero: {
    height: 180,
    borderRadius: SRADIUS.panel,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: S.sandDeep,
  },
  card: {
    position: 'absolute',
    width: 88,
    height: 126,
    borderRadius: 12,
    borderWidth: 3,
    borderColor: S.text,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: S.ink,
  },
  name: {fontWeight: '900'},
  line: {color: S.text, fontSize: SFONT.title, fontWeight: '800', textAlign: 'center'},
  foot: {gap: 12, marginHorizontal: 20, marginBottom: 16},
  choice: {
    flex: 1,
    minHeight: 50,
    paddingVertical: 6,
    paddingHorizontal: 4,
    borderRadius: scap(50),
    alignItems: 'center',
    justifyContent: 'center',
  },
  word: {fontSize: SFONT.lead, fontWeight: '900', textAlign: 'center'},
  strong: {backgroundColor: S.gold},
  quiet: {
    backgroundColor: S.chipQuiet,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: S.glassLine,
  },
})
