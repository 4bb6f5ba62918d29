/*
 * Draws two battle views, one for a battle to come and one for a battle under way. Both take a
 * missing opponentName to mean that there is no battle and show a sentence instead. Their hooks
 * run before that early return, since React needs the same hooks in the same order on every
 * render.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Empty} from '@/components/notes/Empty'
import {surfaceColors} from '@/components/studio/cockpit/tokens'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useFlashCountdown} from '@/screens/live/shopping/useFlashCountdown'
import {whenWords} from '@/screens/shop/Market/words'
import {useTickEveryMinute} from '@/state/device/tick'
import type {Battle, RunningBattle} from '@/state/studio/queries/focused/records'
import {DashboardPage, Hero} from '../FocusedMetricDashboard'

/** Who it is against, and when. */
export function BattleUpcoming({data: {opponentName, startsAt = ''}}: {data: Battle}) {
  const {t} = useLingui()
  // The tick draws the view again as time passes, so words that depend on now do not go stale on
  // an open page.
  const now = new Date(useTickEveryMinute())
  if (!opponentName) return <Empty page sentence={t`No battle is planned.`} />
  // A missing or unreadable start parses to NaN. The time is then called open, and whenWords never
  // gets a date it cannot read.
  const isDated = !Number.isNaN(Date.parse(startsAt))
  return (
    <DashboardPage>
      <Hero
        value={opponentName}
        label={isDated ? whenWords(startsAt, t, now) : t`The time is still open`}
      />
    </DashboardPage>
  )
}

/** How it stands, and how long it goes on. */
export function BattleLive({data}: {data: RunningBattle}) {
  const {t} = useLingui()
  const {row} = useReading()
  const theme = useTheme()
  const {remaining, isActive} = useFlashCountdown(data.endsAt)
  // Missing scores count as 0, so a battle without points yet stands at 0 on both sides.
  const {opponentName, yourScore = 0, opponentScore = 0} = data
  if (!opponentName) return <Empty page sentence={t`You are in no battle right now.`} />
  const {bgSecondary: backgroundColor, textSecondary: color} = surfaceColors(theme)
  return (
    <DashboardPage>
      <View style={[row, a.align_center, styles.board, {backgroundColor}]}>
        <Side name={t({message: 'You', context: 'In a battle'})} score={yourScore} />
        <Text style={[a.text_md, a.tabular, {color}]}>
          {isActive ? remaining : t({message: 'Over', context: 'A battle'})}
        </Text>
        <Side name={opponentName} score={opponentScore} />
      </View>
    </DashboardPage>
  )
}

/**
 * The outer view is marked accessible, which joins score and name into one element for a screen
 * reader; otherwise the number would be read apart from its owner.
 */
function Side({name, score}: {name: string; score: number}) {
  const {i18n} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  return (
    <View accessible style={[a.flex_1, a.align_center, a.gap_xs]}>
      <Text style={[styles.score, a.tabular]}>{i18n.number(score)}</Text>
      <Text emoji numberOfLines={2} style={[a.text_sm, a.text_center, text_contrast_medium]}>
        {name}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  board: {padding: 20, gap: 12, borderRadius: 18, borderCurve: 'continuous'},
  score: {fontSize: 32, lineHeight: 38, fontWeight: '700', letterSpacing: -0.8},
})
