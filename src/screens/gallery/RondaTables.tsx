/*
 * Shows Ronda's table frozen at a chosen moment, without anybody having to play up to it. Picking
 * an option runs its builder, which makes a game state and a batch of events, either set by hand
 * or taken from a match played by the engine. Still picks the frame, a phone-sized box or a live
 * one, and Drawn hands the moment to the real Table through a driver that refuses every move. The
 * table therefore plays the events it is given and then stays where it is.
 */
import {useState} from 'react'
import {View} from 'react-native'
import {LiveBox} from '@/components/games/card-table/live/LiveBox'
import {RondaBoxContext} from '@/components/ronda/layout/useRondaLayout'
import {Table} from '@/components/ronda/Table'
import {ThemeProvider} from '@/components/theme'
import {anySeed} from '@/lib/games/random'
import type {Card} from '@/lib/ronda/deck'
import {newMatch} from '@/lib/ronda/engine'
import type {EventBatch} from '@/lib/ronda/match/local'
import type {Players} from '@/lib/ronda/seats'
import {playMatch} from '@/lib/ronda/testing'
import type {RondaCapture, RondaEvent, RondaState} from '@/lib/ronda/types'
import {viewFor} from '@/lib/ronda/view'
import {Choice} from './voz/Choice'

const BOX = {width: 360, height: 640, top: 0, bottom: 12}
const NAMES = ['Amina', 'Mokhtar', 'Zohra', 'Abdoulaye']
/**
 * For moments with nothing to play out: the state is simply shown.
 */
const STILL: EventBatch = {seq: 0, list: []}

/** As many cards as a table can ever hold. */
const TEN: Card[] = ['O1', 'C2', 'E3', 'B4', 'O5', 'C6', 'E7', 'B10', 'O11', 'C12']
/**
 * The table before the robbery. The play takes O4 and C5 from it, so E12 alone is left in the
 * state.
 */
const BEFORE: Card[] = ['O4', 'C5', 'E12']
const STOLEN: Card[] = ['B1', 'C1', 'E1']

interface Moment {
  isLive?: boolean
  state: RondaState
  events: EventBatch
}

/**
 * Starts a real match and replaces only parts of its hand, so all other fields are as the engine
 * makes them. It is seat 0's turn, and every side gets some cards in its pile.
 */
function begun(players: Players, table: Card[], list: RondaEvent[] = []): Moment {
  const {state} = newMatch({players}, 9, 0)
  const piles = state.hand.piles.map((_, side) => (side === 1 ? [...STOLEN, 'O7'] : ['B7', 'C7']))
  const hand = {...state.hand, table, turn: 0, called: null, piles: piles as Card[][]}
  // With events, seq comes from anySeed and becomes part of the key of Still. A different number
  // mounts the table anew, so picking the same moment again plays its events again. Without events
  // it stays 0.
  return {state: {...state, hand}, events: {seq: list.length ? anySeed() : 0, list}}
}

/** Every seat calls, and the second one gets the points. */
function calls(): Moment {
  const kinds = ['ronda', 'tringa', 'ronda', 'ronda'] as const
  // Seat and index are the same thing here: seat 1 calls a tringa of rank 11, is the only one in
  // best, and the awards give 0 to side 0 and 8 to side 1.
  const result = {
    deal: 1,
    best: [1],
    awards: [0, 8],
    contested: true,
    calls: kinds.map((kind, seat) => ({
      seat,
      kind,
      rank: ([7, 11, 4, 12] as const)[seat],
      ...({count: seat === 2 ? 2 : 1, points: 1} as const),
    })),
  }
  const {state, events} = begun(4, TEN, [{type: 'calls', result}])
  // begun clears called, so the result is put back afterwards. The state and the event hold the
  // same object and cannot disagree.
  return {state: {...state, hand: {...state.hand, called: result}}, events}
}

/** One card takes two and steals three. */
function robbery(): Moment {
  const capture: RondaCapture = {
    taken: ['O4', 'C5'],
    stolen: STOLEN,
    from: 1,
    darba: 2,
    missa: false,
  }
  const play = {seat: 0, card: 'E4', capture, points: 5} as const
  // The state is the one after the play, and the event carries the table from before it, so the
  // two must be changed together.
  return begun(2, ['E12'], [{type: 'play', play, before: BEFORE, lastOfDeal: false}])
}

/**
 * Plays a whole match between easy players and takes a state from it.
 */
function endOf(phase: RondaState['phase'], players: Players = 3): Moment {
  let found: RondaState | undefined
  playMatch({rules: {players}, seed: 5}, ['easy', 'easy', 'easy'], (_, __, {state}) => {
    // Only the first state in this phase is kept, as ??= leaves a value that is already there.
    if (state.phase === phase) found ??= state
  })
  // The phase must be one that the match really passes through, or there is no state to return.
  return {state: found!, events: STILL}
}

/**
 * Functions, not values, so that a match is dealt or played only when its moment is picked. The
 * keys are the labels of the options, and their order is the order of the indexes in KINDS.
 */
const MOMENTS: Record<string, () => Moment> = {
  Two: () => begun(2, TEN),
  Three: () => begun(3, TEN),
  Four: () => begun(4, TEN),
  Calls: calls,
  Robbery: robbery,
  'Hand over': () => endOf('handOver'),
  'Match over': () => endOf('matchOver'),
  'In a live': () => ({...begun(2, TEN), isLive: true}),
  'Counted in a live': () => ({...endOf('handOver', 2), isLive: true}),
  'Over in a live': () => ({...endOf('matchOver', 2), isLive: true}),
}
const KINDS = Object.keys(MOMENTS)

/** Ronda's table at moments that a match reaches late. */
export function RondaTables() {
  // The built moment is kept, not just its index, so a render does not build another one.
  const [shown, setShown] = useState<{at: number; moment: Moment}>()
  return (
    <>
      <Choice
        options={KINDS}
        chosen={shown?.at ?? -1}
        onPick={at => setShown({at, moment: MOMENTS[KINDS[at]]()})}
      />
      {shown && <Still key={`${shown.at} ${shown.moment.events.seq}`} {...shown.moment} />}
    </>
  )
}

/**
 * In a live, the size comes from LiveBox through its child function, and the box has no insets.
 * Otherwise the frame and the layout both take their size from BOX and must agree.
 */
const Still = ({isLive = false, ...moment}: Moment) => (
  <ThemeProvider theme="dark">
    {isLive ? (
      <LiveBox testID="gallery-ronda" box={{width: 360, height: 320}} least={640}>
        {size => <Drawn {...moment} isLive box={{...size, top: 0, bottom: 0}} />}
      </LiveBox>
    ) : (
      <View testID="gallery-ronda" style={{width: BOX.width, height: BOX.height}}>
        <Drawn {...moment} box={BOX} />
      </View>
    )}
  </ThemeProvider>
)

/**
 * The table reads its box from the context and sees the match as seat 0 does. play answers false
 * and next does nothing, which keeps the moment still. A live table gets no way to leave.
 */
const Drawn = ({isLive, state, events, box}: Moment & {box: typeof BOX}) => (
  <RondaBoxContext.Provider value={box}>
    <Table
      driver={{view: viewFor(state, 0), events, thinking: null, play: () => false, next() {}}}
      names={NAMES}
      onLeave={isLive ? undefined : () => {}}
      onAgain={() => {}}
    />
  </RondaBoxContext.Provider>
)
