/*
 * Shows three counts, each the sum of what this phone has recorded and what the player's online
 * card reports. The card is asked for only when there is an account.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {useSession} from '@/state/session'
import {useSigPlayerCard} from '@/state/voz/queries/players'
import {useSigRecord} from '@/state/voz/record'
import type {LobbyInk} from './ink'
import {Stat} from './Stat'

/** What the player has done so far, on this phone and at tables with others. */
export function LobbyStats({ink, compact}: {ink: LobbyInk; compact: boolean}) {
  const {t, i18n} = useLingui()
  const {row} = useReading()
  const {games, wins, kills} = useSigRecord()
  const {currentAccount} = useSession()
  const {data} = useSigPlayerCard({did: currentAccount?.did, enabled: !!currentAccount})
  const card = data?.kind === 'card' ? data.card : undefined
  const online = card?.record.all
  // Without an account the phone's counts are the whole. With one, any answer will do, even one
  // that is no card: its part then counts as 0.
  const isKnown = !currentAccount || data !== undefined
  // 12 matches here and 30 online give 42. Until the answer is in, a dash stands there, so no
  // partial sum is shown as the total.
  const [played, won, taken] = [
    games + (online?.played ?? 0),
    wins + (online?.won ?? 0),
    kills + (card?.stats?.kills ?? 0),
  ].map(count => (isKnown ? i18n.number(count) : '–'))
  const stats = [
    {key: 'games', value: played, label: t`Matches`, said: t`Matches played: ${played}`},
    {key: 'wins', value: won, label: t`Wins`, said: t`Matches won: ${won}`},
    {key: 'kills', value: taken, label: t`Taken`, said: t`Pieces taken: ${taken}`},
  ]
  return (
    <View style={[styles.stats, row]}>
      {stats.map(({key, ...stat}) => (
        <Stat key={key} testID={`sigStat-${key}`} ink={ink} compact={compact} {...stat} />
      ))}
    </View>
  )
}

const styles = StyleSheet.create({stats: {gap: 8}})
