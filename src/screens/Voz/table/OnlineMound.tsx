/*
 * Draws an online match on the shared Board for players and watchers. What comes in as shown is
 * mirrored for a player of team 1, and stage, winners and touches are worked out from that one
 * state. Moves leave through act; when Board has settled, finish tells the line with settle and,
 * once the match is over, starts the cheer and then the card. Bursts are split by who speaks:
 * phrases from seats become cries on Board, and the rest is drawn by Bursts.
 */
import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useEffect, useMemo, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {showNotice} from '@/components/NoticeSheet'
import {Board} from '@/components/sig/board/Board'
import type {SigFace} from '@/components/sig/board/types'
import {WinCheer} from '@/components/sig/board/WinCheer'
import {Burst} from '@/components/sig/bursts/Burst'
import {PersonFace} from '@/components/sig/people/PersonFace'
import {useRailStage} from '@/components/sig/rail/useRailStage'
import {CryBubble, type SeatCry} from '@/components/sig/seats/chips'
import {useWinHaptic} from '@/components/sig/sound/useWinHaptic'
import {useWinMusic} from '@/components/sig/sound/useWinMusic'
import type {SigShownState} from '@/lib/api/mirvak/sig/line/types'
import {emoteName} from '@/lib/sig/bursts/emotes'
import type {BurstEntry} from '@/lib/sig/bursts/live'
import {BURST_SIZE, burstAt, watcherSpots} from '@/lib/sig/bursts/place'
import {mirrorFeed, mirrorState} from '@/lib/sig/hosted/mirror'
import {MELHFA} from '@/lib/sig/look/look'
import {PROMPT_H} from '@/lib/sig/stage/measures'
import type {SigStage} from '@/lib/sig/stage/types'
import {tableKinds, tableSeed} from '@/lib/sig/table/kinds'
import {type SeatOffer, seatToTake} from '@/lib/sig/table/offers'
import type {SigOnlineTable, SigPerson} from '@/lib/sig/table/record'
import {seatFaces} from '@/lib/sig/table/signs'
import {titleRoom} from '@/lib/sig/table/title-room'
import {phraseWords} from '@/lib/sig/talk/phrases'
import {touchWords} from '@/lib/sig/words/touches'
import {useAppState} from '@/platform/app-state'
import type {SigTableHook} from '@/state/games/sig/online/useSigTable'
import {useSigSettings} from '@/state/games/sig/settings'
import {useSigWorld} from '@/state/games/sig/world'
import {AwayCard, TakeSeat} from './faces/Offers'
import {OnlineFaces} from './faces/OnlineFaces'
import {TurnRing} from './faces/TurnRing'
import {MatchEnd} from './MatchEnd'
import {TableNameTitle} from './title/TableNameTitle'

const CHEER_MS = 2600

interface Props {
  t: SigTableHook
  table: SigOnlineTable
  shown: SigShownState
  me: string | null
  muted: ReadonlySet<string>
  settling: ReadonlySet<string>
  bursts: readonly BurstEntry[]
  offer: SeatOffer | null
  onPerson: (person: SigPerson, departed: boolean) => void
  onHouse: (name: string, seat: number) => void
  /** After the match. */
  onGoOn: () => void
  onLeave: () => void
  /** Draws what its owner may call. */
  atyar?: (stage: SigStage) => ReactNode
}

/** The board of an online match. Whoever plays on the second side sees it turned round: their own side near. */
export function OnlineMound(props: Props) {
  const {t: line, table, shown, me, muted, settling, bursts, offer} = props
  const {onPerson, onHouse, onGoOn, onLeave, atyar} = props
  const {i18n, t} = useLingui()
  const {rtl} = useReading()
  const {board, sound} = useSigSettings()
  const world = useSigWorld()
  const inFront = useAppState() === 'active'
  const {ready, answering, act, settle, sit, back, clock, heard, speaking} = line
  // Null for someone who only watches; they see the board unturned and can't act.
  const seat = shown.view.me
  const isTurned = seat !== null && shown.view.seats[seat]?.team === 1
  // State and feed must be turned together, or the steps would play on the wrong side. The memo
  // keeps both objects the same while only other things, such as the clock or bursts, change.
  const {state, feed} = useMemo(() => {
    const {seq, events, before} = shown
    const told = {seq, events, before}
    return isTurned
      ? {state: mirrorState(shown.state), feed: mirrorFeed(told)}
      : {state: shown.state, feed: told}
  }, [shown, isTurned])
  const stage = useRailStage(state.rules.holes, state.seats, board)

  const [end, setEnd] = useState<'cheer' | 'card'>()
  const isOver = state.phase === 'over'
  const {winner} = state
  const playMusic = useWinMusic(sound, false, end !== 'card', inFront)
  const buzz = useWinHaptic()
  // Leaving during the cheer clears the timer, so the card isn't set afterwards.
  useEffect(() => {
    if (end !== 'cheer') return
    const timer = setTimeout(setEnd, CHEER_MS, 'card')
    return () => clearTimeout(timer)
  }, [end])
  if (!stage) return null

  const hasWon = seat !== null && winner !== null && state.seats[seat]?.team === winner
  const finish = () => {
    // Comes before the checks, so that each settling is reported, also one after the end.
    settle(shown.key)
    if (!isOver || end) return
    // A draw has nobody to cheer and goes straight to the card.
    setEnd(winner === null ? 'card' : 'cheer')
    // Losers and watchers see the cheer without music or buzz.
    if (!hasWon) return
    playMusic()
    buzz()
  }

  const {names, avatars} = seatFaces(table, state.seats.length, rtl)
  const faces = names.map(
    (name, at): SigFace => ({
      name,
      avatar: avatars[at] ?? undefined,
      colour: MELHFA[at % MELHFA.length][0],
    }),
  )
  // A table without pieces plays with twigs. Board gets the pair in the other order when the state
  // is turned.
  const {pieces, theirs} = tableKinds(table.pieces ?? 'twigs')
  // Being away counts only in the playing phase; it stops moves and brings up AwayCard until the
  // match is over.
  const isAway = seat !== null && !!table.seats[seat]?.away && table.phase === 'playing'
  // Compared with null below, because seat 0 is a seat like the others and would fail a plain
  // truth test.
  const free = seatToTake(table, me, offer)
  // With teams 0, 1, 0, 1 and winner 1 this gives the names at seats 1 and 3. The cheer shows just
  // the first, MatchEnd gets them all.
  const winners = names.filter((_, at) => state.seats[at]?.team === winner)
  const title = titleRoom(stage, rtl)
  return (
    <View style={StyleSheet.absoluteFill}>
      <Board
        key={table.code}
        stage={stage}
        state={state}
        feed={feed}
        seed={tableSeed(table.code)}
        kinds={isTurned ? [theirs, pieces] : [pieces, theirs]}
        faces={faces}
        world={world}
        isMine={at => at === seat}
        tense={!!state.atyar && !isOver}
        canAct={ready && !isOver && state.turn === seat && answering === null && !isAway}
        isAnswering={answering !== null}
        cries={criesOf(bursts, words => i18n._(words))}
        onAct={act}
        onSettled={finish}
        onWhose={whose => {
          // Uses the turned state, as whose comes from a Board that was drawn with it.
          const words = touchWords(state, whose, names, text => i18n._(text))
          void showNotice({title: words, actions: [{key: 'ok', label: t`Got it`}]})
        }}
      >
        <TurnRing stage={stage} clock={clock} />
        <OnlineFaces
          {...{stage, table, me, names, muted, speaking, settling, onHouse, onPerson}}
          isHeld={state.turn === seat && state.phase === 'throwing'}
        />
        <Bursts stage={stage} bursts={bursts} heard={heard} muted={muted} table={table} />
        {title && (
          <View
            style={{position: 'absolute', left: title.x, top: title.y, width: title.w}}
            testID="sigPlayTitle"
          >
            <TableNameTitle t={{...line, table: {...table, quick: true}}} me={me} />
          </View>
        )}
        {atyar?.(stage)}
        {isAway && !isOver && <AwayCard onBack={back} />}
        {free !== null && <TakeSeat top={stage.prompt + PROMPT_H} onPress={() => sit(free)} />}
        {end === 'cheer' && <WinCheer stage={stage} name={winners[0] ?? ''} />}
        {end === 'card' && (
          <MatchEnd
            {...{winners, hasWon, me, onGoOn, onLeave}}
            result={line.result}
            isDrawn={winner === null}
          />
        )}
      </Board>
    </View>
  )
}

type Say = (words: NonNullable<ReturnType<typeof phraseWords>>) => string

/** What players have just said, at their faces. */
function criesOf(bursts: readonly BurstEntry[], say: Say): Record<number, SeatCry> {
  // Keyed by seat, so of two phrases from seat 2 the later one in bursts stays. An emote, a
  // watcher's words and an unknown phrase add nothing.
  return Object.fromEntries(
    bursts.flatMap(({heard: {seat, said, key}}) => {
      const words = said.kind === 'phrase' && seat !== null && phraseWords(said.id)
      return words ? [[seat, {id: key, text: say(words)}]] : []
    }),
  )
}

type BurstsProps = Pick<Props, 'bursts' | 'muted' | 'table'> & {
  stage: SigStage
  heard: SigTableHook['heard']
}

/** Emotes, and what those say who only watch. */
function Bursts({stage, bursts, heard, muted, table}: BurstsProps) {
  const {i18n} = useLingui()
  const spots = watcherSpots(stage, heard, muted)
  const watcherOf = (did: string) => table.spectators.find(person => person.did === did)
  return bursts.map(({heard: {key, seat, said, from}, count}) => {
    // Seat 0 is a player too, hence the test for null. A watcher without a spot is left out.
    const at = seat === null ? spots.get(key) : burstAt(stage, seat)
    if (!at) return null
    const id = String(said.id)
    // Only watchers carry a badge with their face; one who is no longer among the spectators gets
    // none.
    const watcher = seat === null ? watcherOf(from) : undefined
    const badge = watcher && <PersonFace {...watcher} size={20} noBorder />
    if (said.kind === 'emote') {
      const name = emoteName(id)
      return (
        name && (
          <Burst key={key} {...{id, count, badge}} {...at} size={BURST_SIZE} label={i18n._(name)} />
        )
      )
    }
    // Phrases from a seat are already drawn by way of criesOf and would show twice here.
    const words = seat === null && phraseWords(id)
    return (
      words && (
        <View key={key} style={[styles.said, {left: at.x - SAID_W / 2, top: at.y - 17}]}>
          {badge}
          <CryBubble bubble={{id: key, text: i18n._(words)}} width={SAID_W} />
        </View>
      )
    )
  })
}

/**
 * Half of it is taken off at.x to centre the row: an x of 300 gives a left of 210.
 */
const SAID_W = 180

/**
 * With pointerEvents off, touches go through the words to the board.
 */
const styles = StyleSheet.create({
  said: {
    ...{position: 'absolute', width: SAID_W, flexDirection: 'row', gap: 4},
    ...{alignItems: 'center', justifyContent: 'center', pointerEvents: 'none'},
  },
})
