/*
 * Draws one row in a list of games: the art, the name, how long ago it was last played and the
 * number of plays. Nothing is fetched here; the caller hands in the figures and the row words
 * them. A minute tick renders the row again, so the elapsed time stays current while it is on
 * screen.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import Animated, {FadeInDown} from 'react-native-reanimated'
import {hub} from '@/components/games/hub/kit'
import {GameArt} from '@/components/games/marks/GameArt'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useIsTextLarge} from '@/components/theme'
import {GAME_NAME, type GameId} from '@/lib/games/hub'
import {G, GAME_ACCENT} from '@/lib/games/look/hub'
import {useGetTimeAgo} from '@/lib/strings/time-ago'
import {useTickEveryMinute} from '@/state/device/tick'

interface Props {
  game: GameId
  plays: number
  /**
   * In milliseconds. Undefined and 0 both read as not played yet.
   */
  last?: number
  /**
   * Leaves out the line above, so that rules stand only between rows.
   */
  first?: boolean
}

/** How much one played a game, and when last. */
export function GameLine({game, plays, last, first = false}: Props) {
  const {t} = useLingui()
  const {row} = useReading()
  const timeAgo = useGetTimeAgo()
  const now = useTickEveryMinute()
  // With large text the time may wrap to a second line, so its long form is less likely to be cut
  // off.
  const lines = useIsTextLarge() ? 2 : 1
  return (
    <Animated.View
      entering={FadeInDown.duration(240)}
      style={[hub.row, row, styles.row, !first && styles.rule]}
    >
      <GameArt game={game} size={40} />
      <View style={a.flex_1}>
        <Text numberOfLines={1} style={hub.name}>
          {t(GAME_NAME[game])}
        </Text>
        <Text numberOfLines={lines} style={hub.quiet}>
          {last ? timeAgo(last, now, {format: 'long'}) : t`Not played yet`}
        </Text>
      </View>
      <Text
        numberOfLines={1}
        style={[styles.plays, a.tabular, {color: plays > 0 ? GAME_ACCENT[game] : G.textFaint}]}
      >
        {t`${plural(plays, {one: '# play', other: '# plays'})}`}
      </Text>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  row: {paddingVertical: 10},
  rule: {borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: G.line},
  plays: {fontSize: 14, fontWeight: '700'},
})
