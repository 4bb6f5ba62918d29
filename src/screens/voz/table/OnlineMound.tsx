/*
 * Draws an online match: the shared board, with the faces, calls and offers of an online table
 * laid over it. The shown state passes through useOwnSide, and the stage measured from its result
 * places everything on top. Moves go back through act, and once the board has settled a state, its
 * key goes back through settle. What players say is split in two: phrases from seats become
 * bubbles at the faces, while emotes and the words of watchers are drawn by Bursts.
 */
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Burst} from '@/components/voz/bursts/Burst'
import {MatchBoard} from '@/components/voz/match/MatchBoard'
import {useOwnSide} from '@/components/voz/match/useOwnSide'
import {PersonFace} from '@/components/voz/people/PersonFace'
import {useRailStage} from '@/components/voz/rail/useRailStage'
import {CryBubble, type SeatCry} from '@/components/voz/seats/chips'
import type {SigShownState} from '@/lib/voz/api/line/types'
import {emoteName} from '@/lib/voz/bursts/emotes'
import type {BurstEntry} from '@/lib/voz/bursts/live'
import {BURST_SIZE, burstAt, cryBlocks, watcherSpots} from '@/lib/voz/bursts/place'
import {S} from '@/lib/voz/look/look'
import {PROMPT_H} from '@/lib/voz/stage/measures'
import type {SigStage} from '@/lib/voz/stage/types'
import {tableSeed} from '@/lib/voz/table/kinds'
import {type SeatOffer, seatToTake} from '@/lib/voz/table/offers'
import type {SigOnlineTable, SigPerson} from '@/lib/voz/table/record'
import {seatFaces} from '@/lib/voz/table/signs'
import {titleRoom} from '@/lib/voz/table/title-room'
import {phraseWords} from '@/lib/voz/talk/phrases'
import type {VozTableHook} from '@/state/voz/online/useSigTable'
import {useSigSettings} from '@/state/voz/settings'
import type {MicState} from './faces/FaceMark'
import {MicHint} from './faces/MicHint'
import {AwayCard, TakeSeat} from './faces/Offers'
import {OnlineFaces} from './faces/OnlineFaces'
import {TurnRing} from './faces/TurnRing'
import {TableNameTitle} from './title/TableNameTitle'

interface Props {
  /**
   * Called line inside the component, since t is the usual name for translating.
   */
  t: VozTableHook
  table: SigOnlineTable
  shown: SigShownState
  me: string | null
  muted: ReadonlySet<string>
  micOf: (did: string) => MicState | undefined
  settling: ReadonlySet<string>
  bursts: readonly BurstEntry[]
  /**
   * An offered seat, weighed by seatToTake; null when there is none.
   */
  offer: SeatOffer | null
  onPerson: (person: SigPerson, departed: boolean) => void
  onHouse: (name: string, seat: number) => void
  /** After the match. */
  onGoOn?: () => void
  onLeave: () => void
  /** Draws what its owner may call. */
  atyar?: (stage: SigStage) => ReactNode
}

/** The board of an online match. */
export function OnlineMound(props: Props) {
  const {t: line, table, shown, me, muted, micOf, settling, bursts, offer} = props
  const {onPerson, onHouse, onGoOn, onLeave, atyar} = props
  const {i18n} = useLingui()
  const {rtl, row} = useReading()
  const {board} = useSigSettings()
  const {ready, answering, act, settle, sit, back, clock, heard} = line
  // Null for someone who only watches. Seat 0 is a real seat, so this has to be compared with null
  // and not tested for truth.
  const seat = shown.view.me
  const own = useOwnSide(shown, seat)
  // Phase, turn, seats and rules are read from this state and not from shown, so the overlays
  // agree with the board.
  const {state} = own
  const stage = useRailStage(state.rules.holes, state.seats, board)
  // Without a stage there is nothing to place things on. The return stands after the hooks, so
  // their order stays the same once a stage arrives.
  if (!stage) return null

  const isOver = state.phase === 'over'
  const {names, avatars} = seatFaces(table, state.seats.length, rtl)
  // Being away counts for a seated person while the table is playing. It makes the board not
  // ready, and the card that brings them back is shown until the match is over.
  const isAway = seat !== null && !!table.seats[seat]?.away && table.phase === 'playing'
  // Null means no seat to take. The button is drawn for seat 0 as well, because the check below is
  // against null.
  const free = seatToTake(table, me, offer)
  const title = titleRoom(stage, rtl)
  // Without an own id there is no microphone to look up. Any state found, whatever it is, tells
  // the board that audio is held.
  const mic = me ? micOf(me) : undefined
  // The board is keyed by the table's code, so another table starts with a fresh one. onSettled
  // closes over the key of the state drawn in this render, and settle gets that very key.
  return (
    <View style={StyleSheet.absoluteFill}>
      <MatchBoard
        key={table.code}
        stage={stage}
        own={own}
        names={names}
        avatars={avatars}
        me={me}
        onGoOn={onGoOn}
        onLeave={onLeave}
        seed={tableSeed(table.code)}
        pieces={table.pieces}
        isReady={ready && !isAway}
        isAnswering={answering !== null}
        holdsAudio={!!mic}
        result={line.result}
        cries={criesOf(bursts, words => i18n._(words))}
        onAct={act}
        onSettled={() => settle(shown.key)}
      >
        <TurnRing stage={stage} clock={clock} />
        <OnlineFaces
          stage={stage}
          table={table}
          me={me}
          names={names}
          micOf={micOf}
          settling={settling}
          onHouse={onHouse}
          onPerson={onPerson}
          isHeld={state.turn === seat && state.phase === 'throwing'}
        />
        <Bursts stage={stage} bursts={bursts} heard={heard} muted={muted} table={table} />
        {title && (
          <View
            style={[row, styles.title, {left: title.x, top: title.y, width: title.w}]}
            testID="sigPlayTitle"
          >
            <View style={styles.plate}>
              <TableNameTitle compact t={line} me={me} />
            </View>
          </View>
        )}
        {atyar?.(stage)}
        <MicHint stage={stage} table={table} mic={mic} isOver={isOver} me={me} />
        {isAway && !isOver && <AwayCard onBack={back} />}
        {free !== null && <TakeSeat top={stage.prompt + PROMPT_H} onPress={() => sit(free)} />}
      </MatchBoard>
    </View>
  )
}

/**
 * Takes words that phraseWords did find; the missing case is sorted out before it is called.
 */
type Say = (words: NonNullable<ReturnType<typeof phraseWords>>) => string

/** What players have just said, at their faces. */
function criesOf(bursts: readonly BurstEntry[], say: Say): Record<number, SeatCry> {
  // Keyed by seat, so one seat has one bubble. If seat 2 has two phrases in the list, the later
  // entry replaces the earlier.
  return Object.fromEntries(
    bursts.flatMap(({heard: {seat, said, key}}) => {
      // Emotes, watchers and unknown phrases give a false or empty value here and are dropped. The
      // seat is compared with null so that seat 0 can speak.
      const words = said.kind === 'phrase' && seat !== null && phraseWords(said.id)
      return words ? [[seat, {id: key, text: say(words)}]] : []
    }),
  )
}

type BurstsProps = Pick<Props, 'bursts' | 'muted' | 'table'> & {
  stage: SigStage
  heard: VozTableHook['heard']
}

/** Emotes, and what those say who only watch. */
function Bursts({stage, bursts, heard, muted, table}: BurstsProps) {
  const {i18n} = useLingui()
  // Places for watchers are worked out from everything heard, not just the live bursts, and are
  // looked up by the key of what was said.
  const spots = watcherSpots(stage, heard, muted, cryBlocks(stage))
  // Undefined for someone no longer among the spectators; what they said is then still drawn, but
  // without a face.
  const watcherOf = (did: string) => table.spectators.find(person => person.did === did)
  return bursts.map(({heard: {key, seat, said, from}, count}) => {
    // A seat gives a fixed place, while a watcher needs a spot of their own. Whoever has none is
    // left out.
    const at = seat === null ? spots.get(key) : burstAt(stage, seat)
    if (!at) return null
    const id = String(said.id)
    const watcher = seat === null ? watcherOf(from) : undefined
    const badge = watcher && <PersonFace {...watcher} size={20} noBorder />
    if (said.kind === 'emote') {
      // An emote without a known name is not drawn, as there would be no label to read out.
      const name = emoteName(id)
      return (
        name && (
          <Burst
            key={key}
            id={id}
            count={count}
            badge={badge}
            {...at}
            size={BURST_SIZE}
            label={i18n._(name)}
          />
        )
      )
    }
    // Phrases from a seat stop here, because criesOf already shows them at the face. Drawing them
    // again would double them.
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
 * Also used to centre the row: a spot at x = 200 gives left = 200 - 180 / 2 = 110. The bubble gets
 * the same width.
 */
const SAID_W = 180

/**
 * The title and the watchers' words let touches through, so they do not block the board beneath
 * them.
 */
const styles = StyleSheet.create({
  title: {position: 'absolute', pointerEvents: 'none'},
  /** Whatever hangs over the table runs behind it. */
  plate: {
    flexShrink: 1,
    paddingHorizontal: 7,
    paddingVertical: 2,
    borderRadius: 9,
    backgroundColor: S.glassDeep,
  },
  said: {
    position: 'absolute',
    width: SAID_W,
    flexDirection: 'row',
    gap: 4,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
})
