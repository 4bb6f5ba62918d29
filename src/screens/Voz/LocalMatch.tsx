/*
 * Runs a match held on this phone, from its first state to the end card. useSigDriver yields the
 * state and gets keep as its onStep, which stores or counts the state and marks it as being shown;
 * Board gets settle as its onSettled, which clears that mark and starts the ending. The ending
 * goes from cheer to card by a timer, once per mount. A null me means that the phone is shared,
 * and nobody's own result is counted then.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {showNotice} from '@/components/NoticeSheet'
import {Board} from '@/components/sig/board/Board'
import type {SigFace} from '@/components/sig/board/types'
import {WinCheer} from '@/components/sig/board/WinCheer'
import {Coach} from '@/components/sig/coach/Coach'
import {useWinHaptic} from '@/components/sig/sound/useWinHaptic'
import {useWinMusic} from '@/components/sig/sound/useWinMusic'
import {useStage} from '@/components/sig/stage/useStage'
import {useCurrentAccountProfile} from '@/components/UserAvatar/useCurrentAccountProfile'
import type {SigState} from '@/lib/sig/engine/types'
import {MELHFA} from '@/lib/sig/look/look'
import {type SigPieces, theirPieces} from '@/lib/sig/seats/table'
import {touchWords} from '@/lib/sig/words/touches'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {useAppState} from '@/platform/app-state'
import {noteLocalResult} from '@/state/games/purse/outbox'
import {useSigDriver} from '@/state/games/sig/driver/useSigDriver'
import {countSigMatch} from '@/state/games/sig/record'
import {saveSig} from '@/state/games/sig/saved'
import {useIsBehind} from '@/state/shell/layers'
import {useGoBack} from '@/state/shell/navigation/go-back'
import {EndCard} from './EndCard'
import type {LocalSigGame} from './local-game'

const CHEER_MS = 2600

interface Props {
  game: LocalSigGame
  onAgain: () => void
}

/** A match on this phone, against the house or with others who share it. */
export function LocalMatch({game, onAgain}: Props) {
  const {key, initial, names, settings, me, lesson} = game
  const {t, i18n} = useLingui()
  const {rtl} = useReading()
  const goBack = useGoBack()
  const profile = useCurrentAccountProfile()
  const inFront = useAppState() === 'active'
  const isBehind = useIsBehind()
  const [isShowing, setShowing] = useState(false)
  const [pick, setPick] = useState<number | null>(null)
  // A match that was already over opens on its card, without a cheer.
  const [end, setEnd] = useState<'cheer' | 'card' | undefined>(() =>
    initial.phase === 'over' ? 'card' : undefined,
  )
  const playMusic = useWinMusic(settings.sound, false, end !== 'card', inFront)
  const buzz = useWinHaptic()

  /** Kept before it is shown: a bad throw can't be undone by closing the app. */
  const keep = (state: SigState) => {
    const {table, sideNames} = game
    setShowing(true)
    // A lesson is neither saved nor counted.
    if (lesson) return
    if (state.phase !== 'over') {
      return saveSig({key, state, names, settings, table, me, sideNames, savedAt: Date.now()})
    }
    // The save is cleared for a shared phone too, which is why this stands before the check of me.
    saveSig(null)
    if (me === null) return
    const {team} = state.seats[me]
    const won = state.winner === team
    // Counts the other side's pieces whose at is below zero: -1, 5 and -1 give 2 kills.
    countSigMatch({won, kills: state.pieces.filter(one => one.team !== team && one.at < 0).length})
    noteLocalResult('sig', won, key)
  }
  const {level, autoThrow, autoMove} = settings
  const {state, feed, act} = useSigDriver({
    ...{initial, level, autoThrow, autoMove, isShowing, isAsking: isBehind, inFront},
    ready: true,
    onStep: keep,
  })
  const stage = useStage(state.rules.holes, state.seats, settings.board, {}, rtl)

  // However often it runs after the last step, the check of end lets the cheer and the music start
  // just once.
  const settle = () => {
    setShowing(false)
    if (state.phase !== 'over' || end) return
    setEnd('cheer')
    // One person on the winning side is enough, so on a shared phone either side's win is played,
    // while a win by the house alone gets the cheer without music or buzz.
    const isOurs = state.seats.some(({team, house}) => team === state.winner && !house)
    if (!isOurs) return
    playMusic()
    buzz()
  }
  // The timer hands 'card' to setEnd. The cleanup stops it when the match is left during the
  // cheer.
  useEffect(() => {
    if (end !== 'cheer') return
    const timer = setTimeout(setEnd, CHEER_MS, 'card')
    return () => clearTimeout(timer)
  }, [end])

  // The hooks stand above this return, since their order must be the same with and without a
  // stage.
  if (!stage) return null
  const isPerson = (seat: number) => state.seats[seat]?.house === false
  // On a shared phone the seats that people hold all count as one's own; otherwise it is just the
  // seat me.
  const isMine = (seat: number) => (me === null ? isPerson(seat) : seat === me)
  const kinds: [SigPieces, SigPieces] = [settings.pieces, theirPieces(settings.pieces)]
  const own = sanitizeDisplayName(profile?.displayName)
  const faces = names.map(
    (name, seat): SigFace => ({
      // The match may have begun before one's own name was known.
      name: (seat === me && own) || name,
      avatar: seat === me ? profile?.avatar : undefined,
      colour: MELHFA[seat % MELHFA.length][0],
    }),
  )
  const {winner} = state
  const winners = winner === null ? '' : sideName(game, state, winner)
  // Stays false on a shared phone, so the card names the winning side there.
  const won = me !== null && winner === state.seats[me]?.team
  return (
    <View style={StyleSheet.absoluteFill}>
      <Board
        stage={stage}
        state={state}
        feed={feed}
        seed={key}
        kinds={kinds}
        faces={faces}
        isMine={isMine}
        tense={!!state.atyar && state.phase !== 'over' && !lesson}
        canAct={isPerson(state.turn) && state.phase !== 'over'}
        onAct={act}
        onSettled={settle}
        onPick={setPick}
        onWhose={whose => {
          const title = touchWords(state, whose, names, text => i18n._(text))
          void showNotice({title, actions: [{key: 'ok', label: t`Got it`}]})
        }}
      >
        {lesson && <Coach {...{stage, state, feed, isShowing, pick, names}} onLeave={goBack} />}
        {end === 'cheer' && winner !== null && <WinCheer stage={stage} name={winners} />}
        {end === 'card' && (
          <EndCard
            title={winner === null ? t`Nobody wins` : won ? t`You win!` : t`${winners} wins`}
            onAgain={onAgain}
            onLeave={goBack}
          />
        )}
      </Board>
    </View>
  )
}

/** A side is called by its name, or by who plays there. */
function sideName({sideNames, names}: LocalSigGame, {seats}: SigState, team: 0 | 1): string {
  // Without side names the first seat of the team lends its name: teams 0, 1, 0, 1 give seat 1 for
  // team 1.
  if (sideNames) return sideNames[team]
  const seat = seats.findIndex(one => one.team === team)
  return names[seat] ?? ''
}
