/*
 * Holds the current local game and shows it when the window is at least as wide as it is high, or
 * else TurnThePhone. A game with another key mounts a fresh LocalMatch.
 */
import {useLingui} from '@lingui/react/macro'
import {useIsFocused} from '@react-navigation/native'
import {useEffect, useEffectEvent, useState} from 'react'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import {S} from '@/lib/sig/look/look'
import {keepAwake} from '@/platform/display'
import {noteRecentGame} from '@/state/games/recent'
import {LocalMatch} from './LocalMatch'
import {type LocalSigGame, useLocalGames} from './local-game'
import {TurnThePhone} from './TurnThePhone'

/** The board game: the match that was left, or a new one. A match is never shown upright. */
export function VozScreen() {
  const {i18n} = useLingui()
  const {width, height} = useWindowDimensions()
  const {resume, start} = useLocalGames()
  const [game, setGame] = useState<LocalSigGame>(resume)
  const isFocused = useIsFocused()
  // What keepAwake returns runs as the cleanup on blur and on unmount.
  useEffect(() => (isFocused ? keepAwake() : undefined), [isFocused])
  const leave = useEffectEvent(() => noteRecentGame('sig', text => i18n._(text)))
  // The empty list makes this run at unmount alone; the effect event still reads the latest i18n.
  useEffect(() => () => leave(), [])
  return (
    <View style={styles.page}>
      {height > width ? (
        <TurnThePhone />
      ) : (
        <LocalMatch key={game.key} game={game} onAgain={() => setGame(start(game.table))} />
      )}
    </View>
  )
}

const styles = StyleSheet.create({page: {flex: 1, backgroundColor: S.sandEdgeTop}})
