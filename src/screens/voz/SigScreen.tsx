/*
 * Holds the one match open on this phone and decides whether the lobby, the match or the note to
 * turn the phone is seen. A tap in the lobby or on a sheet becomes a table, the table becomes a
 * game, and setting that game mounts LocalMatch. Where a new table would take the place of a saved
 * match, the player is asked first. Leaving runs under a cover: the cover is set, the game is
 * cleared a moment later, and the lobby's onShown or a timer lifts the cover.
 */
import {useLingui} from '@lingui/react/macro'
import {useIsFocused} from '@react-navigation/native'
import {useEffect, useEffectEvent, useRef, useState} from 'react'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import {createStore} from '@/base/store'
import {showNotice} from '@/components/NoticeSheet'
import {useSigHomeOnline, type VozHomeOnline} from '@/components/voz/online/useSigHomeOnline'
import {readyHouseTable} from '@/lib/voz/house-tables/games'
import {houseTableSpec, sameHouseTable} from '@/lib/voz/house-tables/host'
import {S} from '@/lib/voz/look/look'
import {keepAwake} from '@/lib/voz/screen/exits'
import {homeShows} from '@/lib/voz/screen/layout'
import type {SigTableSpec} from '@/lib/voz/seats/table'
import {keepAwake as holdAwake} from '@/platform/display'
import {useLoggedOutViewControls} from '@/state/account/logged-out/view'
import {noteRecentGame} from '@/state/games/recent'
import {useSession} from '@/state/session'
import {catchSecondTap} from '@/state/shell/layers'
import {useGoBack} from '@/state/shell/navigation/go-back'
import {pushStatusBarStyle} from '@/state/shell/status-bar/style-entries'
import {getSavedSig} from '@/state/voz/saved'
import {getSigSettings, tableOf} from '@/state/voz/settings'
import {NightScreen} from '../games/NightScreen'
import {Cover} from './Cover'
import {LocalMatch} from './LocalMatch'
import {LobbyView} from './lobby/LobbyView'
import {type LocalSigGame, useLocalGames} from './local-game'
import {TurnThePhone} from './TurnThePhone'
import {type OpenSheet, VozSheets} from './VozSheets'

/** The cover is whole after so long, and what lies under it may change. */
const COVERED_MS = 110
/** Whatever the lobby's picture does, nobody waits longer for it. */
const COVER_MOST_MS = 1200

/** The board game: the lobby, and a match on this phone. `home`: it is the application's first page. */
export function SigScreen({home = false}: {home?: boolean}) {
  const {i18n} = useLingui()
  const {width, height} = useWindowDimensions()
  const isPortrait = height > width
  const {start, resume, startLesson} = useLocalGames()
  const [game, setGame] = useState<LocalSigGame | null>(null)
  // Read from the save once, at mount. After that begin sets it to false and leave reads the save
  // again.
  const [canResume, setCanResume] = useState(() => getSavedSig() !== null)
  const [cover, setCover] = useState<'first' | 'leaving' | null>('first')
  const [sheet] = useState(() => createStore<OpenSheet>(null))
  const askToDrop = useAskToDrop()
  const goBack = useGoBack()
  const {hasSession} = useSession()
  const {setShowLoggedOut} = useLoggedOutViewControls()

  const isFocused = useIsFocused()
  const isOpen = game !== null
  const staysOn = isFocused && keepAwake({home, game: isOpen})
  // What holdAwake returns becomes the effect's cleanup, so the hold ends when focus goes, when
  // keepAwake no longer asks for it, or on unmount.
  useEffect(() => (staysOn ? holdAwake() : undefined), [staysOn])
  useEffect(() => (isFocused && !home ? pushStatusBarStyle('light') : undefined), [isFocused, home])

  /** The lobby goes with the tap: a second one is not meant for the board. */
  const open = (next: LocalSigGame) => {
    catchSecondTap()
    setGame(next)
  }
  // Asks nothing itself: whoever calls it must have had a yes from askToDrop, since the former
  // match is no longer offered from here on.
  const begin = (table: SigTableSpec) => {
    open(start(table))
    setCanResume(false)
  }
  /** Counts what was asked for: a table that takes a while must not come after the next tap. */
  const tries = useRef(0)
  const beginAnew = async (table: SigTableSpec) => {
    if (!(await askToDrop())) return
    // The number is taken after the answer, so a refused question leaves an earlier table on its
    // way. Tap A takes 1 and waits, tap B takes 2; when A's table is ready, 1 is not 2, and only B
    // begins.
    const own = ++tries.current
    await readyHouseTable(table)
    if (own === tries.current) begin(table)
  }
  /** At a table of the house the match of that very table goes on. */
  const sitDown = async (table: SigTableSpec, isWanted: () => boolean) => {
    const saved = getSavedSig()
    if (saved && sameHouseTable(saved.table, table)) return open(resume())
    if (!(await askToDrop())) return
    await readyHouseTable(table)
    // Asked after the waits, because the question and the readying both take time and the caller
    // may want something else by then.
    if (isWanted()) begin(table)
  }
  const note = useEffectEvent(() => noteRecentGame('sig', text => i18n._(text)))
  const isPlayed = isOpen && !game.lesson
  // The work is in the cleanup, so the game is noted when play stops, not when it starts. Going
  // straight from one match to the next keeps isPlayed true and notes nothing between them; a
  // lesson doesn't count.
  useEffect(() => {
    if (isPlayed) return () => note()
  }, [isPlayed])
  const leave = () => {
    // Makes the number of a table still being readied stale, so that it can't open after the
    // player has left.
    tries.current++
    catchSecondTap()
    setCover('leaving')
    // At 0 ms the cover comes; at 110 ms the match is unmounted beneath it. The save is read only
    // then, because keepStep clears it when a match is over, and a finished match must not be
    // offered again.
    setTimeout(() => {
      setGame(null)
      setCanResume(getSavedSig() !== null)
    }, COVERED_MS)
  }
  useEffect(() => {
    if (!cover) return
    // The third argument is handed to setCover, so this sets null. A change from 'first' to
    // 'leaving' clears the old timer and starts the full wait again.
    const timer = setTimeout(setCover, COVER_MOST_MS, null)
    return () => clearTimeout(timer)
  }, [cover])

  // This picks what is seen, not what lives: LocalMatch stays mounted as long as there is a game,
  // and upright it is paused under the note instead of being lost.
  const shows = homeShows({portrait: isPortrait, home, game: isOpen})
  const lobbyShown = shows === 'lobby' && isFocused
  // A function, so that one lobby serves both cases: at home it gets what HomeOnline found,
  // elsewhere null. Its onShown lifts the cover only once the game is cleared; before that, the
  // match would still be in view.
  const lobby = (online: VozHomeOnline | null) => (
    <LobbyView
      home={home}
      online={online}
      canResume={canResume}
      lobbyShown={lobbyShown}
      onShown={() => !isOpen && setCover(null)}
      onSitDown={(table, isWanted) => sitDown(houseTableSpec(table), isWanted)}
      actions={{
        resume: () => open(resume()),
        // No question is needed: keepStep writes nothing for a lesson, so its steps don't replace
        // a saved match.
        lesson: () => open(startLesson()),
        // The settings are read at the tap, and way stands after the spread, so it wins over the
        // saved one.
        house: () => void beginAnew(tableOf({...getSigSettings(), way: 'house'})),
        setUp: setup => sheet.set({setup}),
        door: door => sheet.set({door}),
        friends: () => (hasSession ? sheet.set('friends') : setShowLoggedOut(true)),
        close: goBack,
      }}
    />
  )
  return (
    <NightScreen>
      <View testID="sigScreen" style={styles.page}>
        {shows === 'lobby' &&
          (home ? <HomeOnline lobbyShown={lobbyShown}>{lobby}</HomeOnline> : lobby(null))}
        {game && (
          <LocalMatch
            key={game.key}
            game={game}
            home={home}
            isPaused={isPortrait}
            onAgain={() => (game.lesson ? open(startLesson()) : void beginAnew(game.table))}
            onNew={() => void beginAnew(game.table)}
            onLeave={leave}
          />
        )}
        {shows === 'turn' && (
          <View style={styles.over}>
            <TurnThePhone />
          </View>
        )}
        {cover && shows !== 'turn' && <Cover leaving={cover === 'leaving'} />}
      </View>
      <VozSheets
        sheet={sheet}
        onSit={async way => {
          // Asked before the sheet closes, so that whoever keeps the match finds the sheet still
          // open.
          if (!(await askToDrop())) return
          sheet.set(null)
          begin(tableOf({...getSigSettings(), way}))
        }}
      />
    </NightScreen>
  )
}

interface HomeOnlineProps {
  lobbyShown: boolean
  /**
   * A render function, because a hook can't be called on a condition, but a component that calls
   * it can be mounted on one.
   */
  children: (online: VozHomeOnline) => React.ReactNode
}

/** Only the application's home knows of tables elsewhere. */
const HomeOnline = ({lobbyShown, children}: HomeOnlineProps) =>
  children(useSigHomeOnline({lobbyShown}))

/** There is room for one match. True: it may go. */
function useAskToDrop() {
  const {t} = useLingui()
  const isAsking = useRef(false)
  return async () => {
    if (!getSavedSig()) return true
    // A second tap while the notice is open gets a no at once, so there is one notice and its
    // answer counts for the first tap alone.
    if (isAsking.current) return false
    isAsking.current = true
    const answer = await showNotice({
      title: t`Give up your match?`,
      body: t`There is one that you have not finished.`,
      actions: [
        {key: 'new', label: t`Start again`, tone: 'strong'},
        {key: 'keep', label: t`Keep my match`},
      ],
    })
    isAsking.current = false
    // Only the explicit choice to start again gives up the match; every other answer keeps it.
    return answer === 'new'
  }
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: S.duskDeep},
  over: {...StyleSheet.absoluteFill, backgroundColor: S.sandEdgeTop},
})
