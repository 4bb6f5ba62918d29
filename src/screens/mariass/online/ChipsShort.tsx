import {useLingui} from '@lingui/react/macro'
import {StyleSheet} from 'react-native'
import Animated, {FadeInDown} from 'react-native-reanimated'
import {ChipIcon} from '@/components/games/cards/ChipIcon'
import {useReading} from '@/components/kit/reading'
import {Press} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import {FONT, T} from '@/lib/games/look/table'
import {useSafeAreaInsets} from '@/platform/safe-area'

/** The purse doesn't reach for what a table asks. */
export function ChipsShort({onStore}: {onStore: () => void}) {
  const {t} = useLingui()
  const {row, textStart} = useReading()
  const {bottom} = useSafeAreaInsets()
  const words = t`You don’t have enough chips for this table`
  return (
    <Animated.View
      testID="mariassChipsShort"
      entering={FadeInDown.duration(220)}
      style={[row, styles.banner, {bottom: bottom + 90}]}
    >
      <ChipIcon size={22} />
      <Text style={[textStart, styles.words]}>{words}</Text>
      <Press
        role="button"
        accessibilityLabel={words}
        accessibilityHint={t`Opens the games shop`}
        onPress={onStore}
        style={styles.button}
      >
        <Text style={styles.word}>{t`Get chips`}</Text>
      </Press>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  banner: {
    position: 'absolute',
    left: 16,
    right: 16,
    alignItems: 'center',
    gap: 10,
    padding: 12,
    borderRadius: 20,
    backgroundColor: T.glassDeep,
    borderWidth: 1,
    borderColor: T.gold,
    zIndex: 95,
  },
  words: {flex: 1, color: T.text, fontSize: FONT.mid, fontWeight: '700'},
  button: {
    minHeight: 40,
    paddingHorizontal: 14,
    borderRadius: 20,
    backgroundColor: T.gold,
    justifyContent: 'center',
  },
  word: {color: T.ink, fontSize: FONT.mid, fontWeight: '800'},
})
