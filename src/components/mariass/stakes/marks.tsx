/*
 * Draws two small pills with a chip icon, one for the pot and one for what a match brought or
 * cost. Both shorten the number of chips for the player's locale and share one base style, to
 * which gold is added for the pot and for a win. They work from the numbers they are given and
 * keep no state.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet} from 'react-native'
import Animated, {FadeIn, ZoomIn} from 'react-native-reanimated'
import {ChipIcon} from '@/components/games/cards/ChipIcon'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {chipsShort, G} from '@/lib/games/look/hub'
import {FONT, T} from '@/lib/games/look/table'

/** What lies on the table. */
export function PotBadge({stake, players}: {stake: number; players: number}) {
  const {t, i18n} = useLingui()
  const {row} = useReading()
  // A table without a stake has no pot, so the badge is left out instead of showing 0.
  if (stake <= 0) return null
  // At least one player is counted, so a staked table doesn't show an empty pot: 500 with 4
  // players makes 2000, and with 0 players still 500.
  const pot = chipsShort(stake * Math.max(1, players), i18n.locale)
  return (
    <Animated.View
      testID="mariassPot"
      entering={ZoomIn.duration(220)}
      style={[row, styles.pill, styles.pot]}
    >
      <ChipIcon size={16} />
      <Text style={styles.gold}>{t`Pot: ${pot}`}</Text>
    </Animated.View>
  )
}

/** What a match brought, or cost. */
export function PayoutLine({net}: {net: number}) {
  const {t, i18n} = useLingui()
  const {row} = useReading()
  const isWon = net > 0
  // The words say whether chips were won or lost, so the sign is dropped: a net of -500 is shown
  // as 500 in the lost wording.
  const chips = chipsShort(Math.abs(net), i18n.locale)
  return (
    <Animated.View
      testID="mariassPayout"
      entering={FadeIn.duration(260)}
      style={[row, styles.pill, isWon && styles.won]}
    >
      <ChipIcon size={18} />
      <Text style={isWon ? styles.gold : styles.soft}>
        {isWon ? t`${chips} chips won` : t`${chips} chips lost`}
      </Text>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  pill: {
    height: 32,
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 12,
    borderRadius: 16,
    backgroundColor: T.chip,
    borderWidth: 1,
    borderColor: 'transparent',
  },
  pot: {backgroundColor: T.glassDeep, borderColor: G.gold},
  won: {backgroundColor: 'rgba(232, 192, 113, 0.18)', borderColor: G.gold},
  gold: {color: G.goldHigh, fontSize: FONT.body, fontWeight: '800'},
  soft: {color: T.textSoft, fontSize: FONT.body, fontWeight: '700'},
})
