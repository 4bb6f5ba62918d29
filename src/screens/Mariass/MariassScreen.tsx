/*
 * Shows the lobby or one local match, depending on whether `game` is set. A new match chosen in
 * the lobby first passes `mayReplace`; then `start` makes its state, saves it and opens it, while
 * `resume` opens the saved one as it stands. Names go by seat throughout: the user is at 0, the
 * partner at 2 and the opponents at 1 and 3.
 */
import {useLingui} from '@lingui/react/macro'
import {useIsFocused} from '@react-navigation/native'
import {useEffect, useEffectEvent, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {Table} from '@/components/mariass/Table'
import {showNotice} from '@/components/NoticeSheet'
import {ThemeProvider} from '@/components/theme'
import {useCurrentAccountProfile} from '@/components/UserAvatar/useCurrentAccountProfile'
import {T} from '@/lib/games/look/table'
import {type HouseTable, housePlayers} from '@/lib/mariass/match/house-tables'
import type {MariassState} from '@/lib/mariass/types'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {onBackButton} from '@/platform/back-button'
import {keepAwake} from '@/platform/display'
import {startState, useLocalMatch} from '@/state/games/mariass/match/useLocalMatch'
import {saveMatch, useSavedMatch} from '@/state/games/mariass/saved'
import {getSettings, type MariassSettings} from '@/state/games/mariass/settings'
import {noteRecentGame} from '@/state/games/recent'
import {useGoBack} from '@/state/shell/navigation/go-back'
import {Lobby} from './lobby/Lobby'

/** A match that is open on this phone. Another key is another one. */
interface LocalGame {
  /**
   * Given to `LocalTable` as its React key, so a new value mounts the table afresh and nothing
   * held by the last match's driver is carried into the next.
   */
  key: number
  initial: MariassState
  names: string[]
  settings: MariassSettings
}

/** Mariass: the lobby, and the table behind it. */
export function MariassScreen() {
  const {t, i18n} = useLingui()
  const goBack = useGoBack()
  const isFocused = useIsFocused()
  const saved = useSavedMatch()
  const profile = useCurrentAccountProfile()
  const me = sanitizeDisplayName(profile?.displayName) || t`You`
  const [game, setGame] = useState<LocalGame>()
  const isOpen = !!game
  // What `keepAwake` returns becomes the effect's cleanup, which runs once the screen loses focus
  // or the match is closed.
  useEffect(() => (isFocused && isOpen ? keepAwake() : undefined), [isFocused, isOpen])

  const leave = () => {
    setGame(undefined)
    noteRecentGame('mariass', text => i18n._(text))
  }
  const onBack = useEffectEvent(() => {
    leave()
    return true
  })
  // The listener exists only while a match is open and in focus. Back then leads from the table to
  // the lobby; in the lobby nothing is registered here.
  useEffect(() => {
    if (isFocused && isOpen) return onBackButton(() => onBack())
  }, [isFocused, isOpen])

  // `others` come in the order of the seats after the user's, so the partner has to be the second
  // of the three.
  const start = (others: readonly string[], settings: MariassSettings) => {
    const names = [me, ...others]
    const initial = startState(settings)
    saveMatch({state: initial, names, settings, savedAt: Date.now()})
    setGame({key: Date.now(), initial, names, settings})
  }
  /** A match that is kept is dropped for a new one only when its player says so. */
  const mayReplace = async () => {
    if (!saved) return true
    const [ours, theirs] = saved.state.scores.map(score => i18n.number(score))
    const answer = await showNotice({
      title: t`A match still waits for you`,
      body: t`Us ${ours}, them ${theirs}`,
      actions: [
        {key: 'keep', label: t`Keep playing`, tone: 'strong'},
        {key: 'new', label: t`New match`},
      ],
    })
    // Resuming happens right here, and the result is still false, so that the caller stops and
    // does not start a new match over the resumed one. Any answer but 'new' stops it as well.
    if (answer === 'keep') resume()
    return answer === 'new'
  }
  const play = async () => {
    if (!(await mayReplace())) return
    const [first, second, third] = housePlayers()
    // The first player goes to the middle, which is the partner's seat. From A, B, C the names
    // become user, B, A, C.
    start([second, first, third], getSettings())
  }
  const sit = async ({host, seated, mode, target}: HouseTable) => {
    if (!(await mayReplace())) return
    // The host leads the list and so becomes the partner, as the lobby draws it: from H, X, Y the
    // names become user, X, H, Y. The table's mode and target go over the user's own settings; the
    // rest of those stay.
    const [partner, first, second] = housePlayers([host, ...seated])
    start([first, partner, second], {...getSettings(), mode, target})
  }
  const resume = () => {
    if (!saved) return
    const {state, names, settings} = saved
    // The user's saved name at 0 is dropped for the present one, so a display name changed since
    // then shows in the old match. The other three keep their seats.
    setGame({key: Date.now(), initial: state, names: [me, ...names.slice(1)], settings})
  }
  return (
    <ThemeProvider theme="dark">
      <View style={styles.page}>
        {game ? (
          <LocalTable
            key={game.key}
            initial={game.initial}
            names={game.names}
            settings={game.settings}
            avatar={profile?.avatar}
            onLeave={leave}
            onAgain={() => start(game.names.slice(1), game.settings)}
          />
        ) : (
          <Lobby
            saved={saved}
            onResume={resume}
            onPlay={() => void play()}
            onHouseTable={table => void sit(table)}
            onClose={goBack}
          />
        )}
      </View>
    </ThemeProvider>
  )
}

interface TableProps extends Omit<LocalGame, 'key'> {
  avatar: string | undefined
  onLeave: () => void
  onAgain: () => void
}

function LocalTable({initial, names, settings, avatar, onLeave, onAgain}: TableProps) {
  const driver = useLocalMatch({initial, names, settings})
  return <Table isLocal driver={driver} names={names} myAvatar={avatar} {...{onLeave, onAgain}} />
}

const styles = StyleSheet.create({page: {flex: 1, backgroundColor: T.night}})
