/*
 * Draws a ranked list of agents, one card for each row. It neither sorts nor filters: the rank is
 * simply the place in the list, so rows must come in order, and two agents with equal figures
 * still get different ranks. A card sets the confirmed count against the assigned one, as numbers
 * and as a track, with the rate below the numbers and, if asked for, today's count below the name.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {MetricsRow} from '@/lib/distribution/api/types'
import {Card, SectionLabel} from '@/screens/distribution/kit/Card'
import {useDir} from '@/screens/distribution/kit/dir'
import {InitialsAvatar} from '@/screens/distribution/kit/InitialsAvatar'
import {CountPair} from '@/screens/distribution/kit/Numeral'
import {ProgressTrack} from '@/screens/distribution/kit/ProgressTrack'

interface Props {
  label: string
  /** In the order of their ranks. */
  rows: readonly MetricsRow[]
  /** Each row tells what was done today. */
  showToday?: boolean
  note?: string
}

/** Agents by what they have done. Without any it draws nothing. */
export function Board({label, rows, showToday = false, note}: Props) {
  const {text_contrast_medium} = useTheme().atoms
  // This leaves out the label and the note as well, so no heading is left standing over nothing.
  if (!rows.length) return null
  return (
    <View style={a.gap_sm}>
      <SectionLabel label={label} />
      {!!note && <Text style={[a.text_xs, text_contrast_medium]}>{note}</Text>}
      {rows.map((row, at) => (
        <Row key={row.agentId} row={row} rank={at + 1} showToday={showToday} />
      ))}
    </View>
  )
}

/**
 * The data is renamed to `agent` because `row` is taken by the layout style from useDir.
 */
function Row({row: agent, rank, showToday}: {row: MetricsRow; rank: number; showToday: boolean}) {
  const {t, i18n} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  const {row, alignStart} = useDir()
  const {alignEnd} = useReading()
  // The rate is a fraction or null: 0.346 is rounded to "35%". Null draws no percentage, whereas a
  // rate of 0 still shows "0%", which is why the check is against null and not for truth.
  const {agentName, confirmed, assigned, confirmedToday, rate} = agent
  // Formatted before it goes into the sentence, so that it gets the separators of the locale: 1200
  // reads "1,200" in English.
  const today = i18n.number(confirmedToday)
  return (
    <Card style={[a.p_md, a.gap_sm]}>
      <View style={[row, a.align_center, a.gap_sm]}>
        <Text
          style={[a.text_sm, a.font_bold, a.tabular, a.text_center, {minWidth: 18}]}
          numberOfLines={1}
        >
          {rank}
        </Text>
        <InitialsAvatar name={agentName ?? undefined} size={36} />
        <View style={[a.flex_1, alignStart]}>
          <Text numberOfLines={1} style={[a.text_md, a.font_bold]}>
            {agentName || t`Agent without a name`}
          </Text>
          {showToday && (
            <Text style={[a.text_sm, a.tabular, text_contrast_medium]}>
              {t`${today} confirmed today`}
            </Text>
          )}
        </View>
        <View style={alignEnd}>
          <CountPair value={confirmed} total={assigned} size={15} />
          {rate !== null && (
            <Text style={[a.text_sm, a.tabular, text_contrast_medium]}>
              {`${Math.round(rate * 100)}%`}
            </Text>
          )}
        </View>
      </View>
      <ProgressTrack value={confirmed} total={assigned} />
    </Card>
  )
}
