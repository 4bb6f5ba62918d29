/*
 * Runs one match on this phone and joins the driver, which holds the state, to the board, which
 * shows it. Each step from the driver is kept and marks the board as showing; when the board has
 * settled, that mark is cleared and the end of the match may follow. Settings, names and the first
 * state come from the game, while sound and the turn note follow the current settings. In a lesson
 * the coach lies on the board and its lines feed back into the driver and the board.
 */
import {useLingui} from '@lingui/react/macro'
import {useIsFocused} from '@react-navigation/native'
import {useEffect, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {Board} from '@/components/voz/board/Board'
import type {VozFace} from '@/components/voz/board/types'
import {Coach} from '@/components/voz/coach/Coach'
import {useAskToLeave} from '@/components/voz/match/useAskToLeave'
import {useMatchEnd} from '@/components/voz/match/useMatchEnd'
import {useRailStage} from '@/components/voz/rail/useRailStage'
import {type MoundPage, MoundSheet} from '@/components/voz/sheets/rules/MoundSheet'
import {useTenseSounds} from '@/components/voz/sound/useTenseSounds'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import type {LessonLine} from '@/lib/voz/coach/types'
import {houseHostOf} from '@/lib/voz/house-tables/host'
import {MELHFA} from '@/lib/voz/look/look'
import {tenseOf} from '@/lib/voz/look/tension'
import {endCardLeave} from '@/lib/voz/screen/exits'
import {peopleAt} from '@/lib/voz/seats/plan'
import {type SigPieces, theirPieces} from '@/lib/voz/seats/table'
import {useAppState} from '@/platform/app-state'
import {useCurrentAccountProfile} from '@/state/people/useCurrentAccountProfile'
import {useBackButton, useIsBehind} from '@/state/shell/layers'
import {useStatusBarHeld} from '@/state/shell/status-bar/hidden'
import {useSigDriver} from '@/state/voz/driver/useSigDriver'
import {useSigSettings} from '@/state/voz/settings'
import {noteTaught} from '@/state/voz/taught'
import {useSigWorld} from '@/state/voz/world'
import {keepStep, saveMatch} from './keep-match'
import type {LocalSigGame} from './local-game'
import {MatchEnding} from './MatchEnding'
import {MatchRail} from './MatchRail'
import {TurnNote} from './TurnNote'

interface Props {
  game: LocalSigGame
  /** The lobby is the application's home. */
  home: boolean
  /** The phone is held upright: nothing goes on. */
  isPaused: boolean
  onAgain: () => void
  /** Gives this match up for a new one, if the player means it. */
  onNew: () => void
  /**
   * The coach and the end card call this directly; the rail and the back button go through
   * `askToLeave` first.
   */
  onLeave: () => void
}

/** A match on this phone, against the house or with others who share it. */
export function LocalMatch({game, home, isPaused, onAgain, onNew, onLeave}: Props) {
  const {key, initial, names, settings, me, lesson} = game
  const {t} = useLingui()
  const profile = useCurrentAccountProfile()
  const world = useSigWorld()
  const isFocused = useIsFocused()
  // An invite can lead to another table, which lies over this one.
  const inFront = useAppState() === 'active' && isFocused
  const isBehind = useIsBehind()
  const [isShowing, setShowing] = useState(false)
  // The board reports it and the coach reads it.
  const [pick, setPick] = useState<number | null>(null)
  const [menu, setMenu] = useState<MoundPage | null>(null)
  const [taught, setTaught] = useState<LessonLine['kind']>()
  // The menu's switches count from now on. Who learns does everything by hand.
  const {sound, showTurn, ...now} = useSigSettings()
  // A lesson keeps the values its game was made with; another match follows the switches as they
  // are now.
  const {autoThrow, autoMove} = lesson ? settings : now
  const playTense = useTenseSounds(sound && inFront && !lesson)

  const {level} = settings
  const {state, feed, act} = useSigDriver({
    initial,
    level,
    autoThrow,
    autoMove,
    isShowing,
    inFront,
    isAsking: isBehind || isPaused || taught === 'done',
    ready: true,
    // Showing begins here and ends in `settle`, which the board calls. The driver is told of it
    // through `isShowing`.
    onStep(step) {
      setShowing(true)
      keepStep(game, step)
    },
  })
  // The board shows the last step before the phone changes hands.
  const [turn, setTurn] = useState(state.turn)
  const isSeated = useSeated()
  // Setting state during render makes React render again at once, before the old turn reaches the
  // screen. The comparison is what stops this from looping.
  if (!isShowing && turn !== state.turn) setTurn(state.turn)
  const stage = useRailStage(state.rules.holes, state.seats, settings.board)
  // Compared by identity: the state is untouched only while it is the very object the match began
  // with.
  const isUntouched = state === initial
  const isFree = lesson || isUntouched || state.phase === 'over'
  const question = {body: t`It will wait for you, just as it is.`}
  // `keepStep` runs only when a step happens, so an untouched match at a house table is saved
  // here, before leaving.
  const askToLeave = useAskToLeave(isFree, question, () => {
    // Nothing was played yet at a table that others have played at for long.
    if (isUntouched && houseHostOf(game.table)) saveMatch(game, state)
    onLeave()
  })
  useBackButton(askToLeave, isFocused)
  useStatusBarHeld(key)
  useEffect(() => {
    if (taught === 'done') noteTaught()
  }, [taught])

  // The match was already over when it was opened, as opposed to ending in front of the player.
  const isLate = initial.phase === 'over'
  // With several people on one phone, a win by any of their teams counts; a winning team made up
  // of the house alone does not.
  const hasWon = state.seats.some(({team, house}) => team === state.winner && !house)
  const {end, finish} = useMatchEnd({state, isLate, hasWon, sound, inFront})
  const settle = () => {
    setShowing(false)
    finish()
  }

  // Every hook stands above this line, so their order holds while there is no stage yet.
  if (!stage) return null
  const isPerson = (seat: number) => state.seats[seat]?.house === false
  // Where `me` is null the phone is shared, and each person's seat counts as one's own. Otherwise
  // only the seat `me` does, even if other people sit at the table.
  const isMine = (seat: number) => (me === null ? isPerson(seat) : seat === me)
  const kinds: [SigPieces, SigPieces] = [settings.pieces, theirPieces(settings.pieces)]
  const own = sanitizeDisplayName(profile?.displayName)
  // Colours go by seat and start again from the first when the seats outnumber them.
  const faces = names.map(
    (name, seat): VozFace => ({
      // The match may have begun before one's own name was known.
      name: (seat === me && own) || name,
      avatar: seat === me ? profile?.avatar : undefined,
      colour: MELHFA[seat % MELHFA.length][0],
    }),
  )
  // This uses the held `turn`, not `state.turn`, so the note waits until the last step has been
  // shown. One person against the house gets no note, since the phone stays in the same hands.
  const isPassed = showTurn && me === null && peopleAt(state.seats) > 1 && isPerson(turn) && !end
  return (
    <View style={StyleSheet.absoluteFill}>
      <Board
        stage={stage}
        state={state}
        feed={feed}
        seed={key}
        kinds={kinds}
        faces={faces}
        world={world}
        isMine={isMine}
        tense={tenseOf(state, lesson || state.phase === 'over')}
        onAtyar={playTense}
        canAct={isSeated && isPerson(state.turn) && state.phase !== 'over'}
        onAct={act}
        onSettled={settle}
        onPick={setPick}
        leavesSticks={taught === 'read'}
      >
        {isPassed && <TurnNote key={turn} turn={turn} name={faces[turn].name} />}
        {lesson && (
          <Coach
            stage={stage}
            state={state}
            feed={feed}
            isShowing={isShowing}
            pick={pick}
            names={names}
            onLine={setTaught}
            onLeave={onLeave}
          />
        )}
        <MatchEnding
          game={game}
          state={state}
          stage={stage}
          end={end}
          onAgain={onAgain}
          onLeave={endCardLeave({home}) ? onLeave : undefined}
        />
      </Board>
      <MatchRail onLeave={askToLeave} onMenu={() => setMenu('menu')} />
      <MoundSheet
        page={menu}
        rules={state.rules}
        onPage={setMenu}
        onClose={() => setMenu(null)}
        onNewGame={lesson ? undefined : onNew}
        isHouseTable={!!houseHostOf(game.table)}
        passing={me === null}
      />
    </View>
  )
}

/**
 * For this long after the match appears, `canAct` stays false, whoever's turn it is.
 */
const SEATED_MS = 400

/** The second of two quick taps on "Sit down" lands where the sticks are: it throws nothing. */
function useSeated(): boolean {
  const [isSeated, setSeated] = useState(false)
  useEffect(() => {
    // The last argument is what the timer passes to `setSeated`, so it becomes true once and stays
    // so until the component goes.
    const timer = setTimeout(setSeated, SEATED_MS, true)
    return () => clearTimeout(timer)
  }, [])
  return isSeated
}
