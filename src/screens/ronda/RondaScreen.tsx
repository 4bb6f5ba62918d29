import {useLingui} from '@lingui/react/macro'
import {useIsFocused} from '@react-navigation/native'
import {useEffect, useEffectEvent, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {KeepAwake} from '@/components/KeepAwake'
import {useReading} from '@/components/kit/reading'
import {Table} from '@/components/ronda/Table'
import {R} from '@/lib/ronda/look'
import {housePlayers} from '@/lib/ronda/match/house-players'
import type {RondaState} from '@/lib/ronda/types'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {inReadingOrder} from '@/lib/strings/reading-order'
import {useGetTimeAgo} from '@/lib/strings/time-ago'
import {useTickEveryMinute} from '@/state/device/tick'
import {noteRecentGame} from '@/state/games/recent'
import {useCurrentAccountProfile} from '@/state/people/useCurrentAccountProfile'
import {startState, useLocalMatch} from '@/state/ronda/match/useLocalMatch'
import {abandonSaved, saveMatch, useSavedMatch} from '@/state/ronda/saved'
import {getSettings, MODE_PLAYERS, type RondaSettings} from '@/state/ronda/settings'
import {useBackButton} from '@/state/shell/layers'
import {useGoBack} from '@/state/shell/navigation/go-back'
import {NightScreen} from '../games/NightScreen'
import {Lobby} from './lobby/Lobby'
import {NewMatchSheet} from './lobby/NewMatchSheet'

interface LocalGame {
  key: number
  initial: RondaState
  names: string[]
  settings: RondaSettings
  resumed: boolean
}

/** Ronda: the lobby, and the table behind it. */
export function RondaScreen() {
  const {t, i18n} = useLingui()
  const {inLine} = useReading()
  const goBack = useGoBack()
  const timeAgo = useGetTimeAgo()
  const tick = useTickEveryMinute()
  const isFocused = useIsFocused()
  const saved = useSavedMatch()
  const profile = useCurrentAccountProfile()
  const me = sanitizeDisplayName(profile?.displayName) || t`You`
  const [game, setGame] = useState<LocalGame>()
  const [isAsking, setAsking] = useState(false)
  const isOpen = !!game

  const leave = () => setGame(undefined)
  useBackButton(leave, isFocused && isOpen)
  const note = useEffectEvent(() => noteRecentGame('ronda', text => i18n._(text)))
  // Also when the whole screen goes.
  useEffect(() => (isOpen ? () => note() : undefined), [isOpen])

  const start = (settings = getSettings()) => {
    const names = [me, ...housePlayers(MODE_PLAYERS[settings.mode] - 1)]
    const initial = startState(settings)
    saveMatch({state: initial, names, settings, savedAt: Date.now()})
    setGame({key: Date.now(), initial, names, settings, resumed: false})
  }
  const resume = () => {
    setAsking(false)
    if (!saved) return
    const {state, names, settings} = saved
    const now = [me, ...names.slice(1)]
    setGame({key: Date.now(), initial: state, names: now, settings, resumed: true})
  }
  const scores = saved?.state.scores.map(score => i18n.number(score)).join(' : ') ?? ''
  const ago = saved && timeAgo(saved.savedAt, tick, {format: 'long'})
  const line = saved && inLine(inReadingOrder(scores), ago)
  return (
    <NightScreen>
      <View style={styles.page}>
        {isFocused && isOpen && <KeepAwake />}
        {game ? (
          <LocalTable
            key={game.key}
            game={game}
            avatar={profile?.avatar}
            onLeave={leave}
            onAgain={() => start(game.settings)}
          />
        ) : (
          <Lobby
            saved={line ?? undefined}
            onResume={resume}
            onPlay={() => (saved ? setAsking(true) : start())}
            onClose={goBack}
          />
        )}
        <NewMatchSheet
          open={isAsking}
          line={line ?? ''}
          onClose={() => setAsking(false)}
          onResume={resume}
          onNew={() => {
            setAsking(false)
            abandonSaved()
            start()
          }}
        />
      </View>
    </NightScreen>
  )
}

interface TableProps {
  game: LocalGame
  avatar: string | undefined
  onLeave: () => void
  onAgain: () => void
}

function LocalTable({game, avatar, onLeave, onAgain}: TableProps) {
  const driver = useLocalMatch(game)
  return (
    <Table
      driver={driver}
      names={game.names}
      myAvatar={avatar}
      onLeave={onLeave}
      onAgain={onAgain}
    />
  )
}

const styles = StyleSheet.create({page: {flex: 1, backgroundColor: R.night}})
