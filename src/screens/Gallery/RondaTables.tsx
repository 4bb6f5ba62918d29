/*
 * Shows the Ronda table frozen at a chosen moment, without anyone playing. A pick builds a
 * `Moment`, which is a state with the events that led to it, either by altering a new match or by
 * playing one through. `Still` then gives the table a driver that accepts no moves.
 */
import {useState} from 'react'
import {View} from 'react-native'
import {RondaBoxContext} from '@/components/ronda/layout/useRondaLayout'
import {Table} from '@/components/ronda/Table'
import {ThemeProvider} from '@/components/theme'
import {anySeed} from '@/lib/games/random'
import type {Card} from '@/lib/ronda/deck'
import {newMatch} from '@/lib/ronda/engine'
import type {EventBatch} from '@/lib/ronda/match/local'
import {playMatch} from '@/lib/ronda/referee'
import type {Players} from '@/lib/ronda/seats'
import type {RondaCapture, RondaEvent, RondaState} from '@/lib/ronda/types'
import {viewFor} from '@/lib/ronda/view'
import {Choice} from './voz/Choice'

const BOX = {width: 360, height: 640, top: 0, bottom: 12}
const NAMES = ['Amina', 'Mokhtar', 'Zohra', 'Abdoulaye']
/**
 * For moments with nothing to play out.
 */
const STILL: EventBatch = {seq: 0, list: []}

/** As many cards as a table can ever hold. */
const TEN: Card[] = ['O1', 'C2', 'E3', 'B4', 'O5', 'C6', 'E7', 'B10', 'O11', 'C12']
/**
 * The table before the robbery: E4 takes O4 and C5 from it, and E12 stays.
 */
const BEFORE: Card[] = ['O4', 'C5', 'E12']
const STOLEN: Card[] = ['B1', 'C1', 'E1']

interface Moment {
  state: RondaState
  events: EventBatch
}

/**
 * A new match with its table and piles replaced. Side 1 gets the three cards to be stolen under an
 * O7, any other side two cards. With events, `seq` is a fresh seed; without, it is 0.
 */
function begun(players: Players, table: Card[], list: RondaEvent[] = []): Moment {
  const {state} = newMatch({players}, 9, 0)
  const piles = state.hand.piles.map((_, side) => (side === 1 ? [...STOLEN, 'O7'] : ['B7', 'C7']))
  const hand = {...state.hand, table, turn: 0, called: null, piles: piles as Card[][]}
  return {state: {...state, hand}, events: {seq: list.length ? anySeed() : 0, list}}
}

/** Every seat calls, and the second one gets the points. */
function calls(): Moment {
  const kinds = ['ronda', 'tringa', 'ronda', 'ronda'] as const
  const result = {
    ...{deal: 1, best: [1], awards: [0, 8], contested: true},
    calls: kinds.map((kind, seat) => ({
      ...{seat, kind, rank: ([7, 11, 4, 12] as const)[seat]},
      ...({count: seat === 2 ? 2 : 1, points: 1} as const),
    })),
  }
  const {state, events} = begun(4, TEN, [{type: 'calls', result}])
  // `begun` sets `called` to null, so the result is put back to agree with the event.
  return {state: {...state, hand: {...state.hand, called: result}}, events}
}

/** One card takes two and steals three. */
function robbery(): Moment {
  const capture: RondaCapture = {
    ...{taken: ['O4', 'C5'], stolen: STOLEN, from: 1, darba: 2, missa: false},
  }
  const play = {seat: 0, card: 'E4', capture, points: 5} as const
  // The state is already the one after the play, so the table holds E12 alone.
  return begun(2, ['E12'], [{type: 'play', play, before: BEFORE, lastOfDeal: false}])
}

/**
 * Plays a match among three easy players and keeps the first state in the phase asked for. The
 * phase must occur in it, as the result is taken for granted.
 */
function endOf(phase: RondaState['phase']): Moment {
  let found: RondaState | undefined
  playMatch({rules: {players: 3}, seed: 5}, ['easy', 'easy', 'easy'], (_, __, {state}) => {
    if (state.phase === phase) found ??= state
  })
  return {state: found!, events: STILL}
}

/**
 * Functions, so that a moment is built when picked and not on load.
 */
const MOMENTS: Record<string, () => Moment> = {
  Two: () => begun(2, TEN),
  Three: () => begun(3, TEN),
  Four: () => begun(4, TEN),
  Calls: calls,
  Robbery: robbery,
  'Hand over': () => endOf('handOver'),
  'Match over': () => endOf('matchOver'),
}
const KINDS = Object.keys(MOMENTS)

/** Ronda's table at moments that a match reaches late. */
export function RondaTables() {
  // `at` is an index into `KINDS`. Picking “Robbery” again brings a new `seq`, hence a new key,
  // and the table mounts afresh to replay its events.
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
 * The view is that of seat 0, and the box is fixed instead of measured.
 */
const Still = ({state, events}: Moment) => (
  <ThemeProvider theme="dark">
    <RondaBoxContext.Provider value={BOX}>
      <View testID="gallery-ronda" style={{width: BOX.width, height: BOX.height}}>
        <Table
          driver={{view: viewFor(state, 0), events, thinking: null, play: () => false}}
          names={NAMES}
          onLeave={() => {}}
          onAgain={() => {}}
        />
      </View>
    </RondaBoxContext.Provider>
  </ThemeProvider>
)
