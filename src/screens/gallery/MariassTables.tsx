/*
 * Puts the card table into a chosen moment of a match, at full or low height. Pressing a button
 * plays a match from its start, without drawing it, until a test for that moment holds, and then
 * turns that step into a driver that stands still. The table is drawn from this driver inside a
 * box of known size. The seeds are fixed, so a moment looks the same each time.
 */
import {useState} from 'react'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import type {TableDriver} from '@/components/mariass/driver'
import {TableBoxContext} from '@/components/mariass/layout/useTableLayout'
import {Table} from '@/components/mariass/Table'
import {rng} from '@/lib/games/random'
import {apply, newMatch} from '@/lib/mariass/engine'
import {nextAction} from '@/lib/mariass/testing'
import type {MariassStep} from '@/lib/mariass/types'
import {viewFor} from '@/lib/mariass/view'
import {Line, useSay} from './pieces'

const HEIGHT = 640
/** Half a small phone, as in a live. */
const LOW = 320
const NAMES = ['Amina Haddad', 'Brahim', 'Mariem', 'Sidi']
const PLAYERS = {levels: ['easy', 'easy']} as const

const en = {
  deal: 'The deal',
  bid: 'Bidding',
  play: 'To play',
  shout: 'A contract',
  sweep: 'A trick leaves',
  review: 'The last trick',
  watch: 'Looking on',
  hand: 'A hand ends',
  match: 'The match ends',
}
type Moment = keyof typeof en
/**
 * Typed by the English texts, so a moment missing here doesn't compile.
 */
const ar: typeof en = {
  deal: 'التوزيع',
  bid: 'المزايدة',
  play: 'دورك',
  shout: 'العقد',
  sweep: 'لمّة تُجمع',
  review: 'اللمّة الأخيرة',
  watch: 'متفرّج',
  hand: 'نهاية الجولة',
  match: 'نهاية المباراة',
}

/** Whether a step is the one that shows it, from the near seat. */
const IS: Record<Moment, (step: MariassStep) => boolean> = {
  deal: ({events}) => events[0]?.type === 'deal',
  // The near seat is to bid and someone has already bid, so there is a bid to answer.
  bid: ({state: {phase, hand}}) =>
    phase === 'bidding' && hand.bidding.turn === 0 && !!hand.bidding.high,
  // Seat 0 is the near one, hence the negation; at least two cards already lie on the table.
  play: ({state: {phase, hand}}) => phase === 'playing' && !hand.turn && hand.trick.length > 1,
  shout: ({events}) => events.some(({type}) => type === 'contract'),
  sweep: ({events}) => events.some(({type}) => type === 'trick'),
  review: ({state}) => state.phase === 'review',
  watch: ({state}) => state.phase === 'playing' && state.hand.trick.length > 2,
  hand: ({state}) => state.phase === 'handOver',
  match: ({state}) => state.phase === 'matchOver',
}

/** The first time that it happens in a match that always goes alike. */
function stepOf(moment: Moment): MariassStep {
  // Made anew for each call, since a generator shared between calls would go on from where the
  // last one stopped and give another match.
  const random = rng(5)
  let step = newMatch({target: 51}, 12, 1)
  // The opening step is tested too, before any action. A moment that never comes ends the loop at
  // the end of the match, and that last step is returned.
  while (!IS[moment](step) && step.state.phase !== 'matchOver') {
    step = apply(step.state, nextAction(step.state, PLAYERS, random))
  }
  return step
}

/**
 * Freezes one step as seen from seat 0. The onlooker's view is a copy with no cards in hand, and
 * only then are seats 1 and 2 open. For bidding and playing the events are left out, so the table
 * gets the position without what led to it.
 */
function driverOf(moment: Moment): TableDriver {
  const {state, events} = stepOf(moment)
  const {contract, tricks} = state.hand
  const watching = moment === 'watch'
  const view = viewFor(state, 0)
  // Undefined before the first trick is taken, which is why the sweep checks it.
  const last = tricks.at(-1)
  const kind = contract?.doubled ? 'double' : 'contract'
  return {
    me: 0,
    watching,
    view: watching ? {...view, hand: {...view.hand, cards: []}} : view,
    events: {seq: 1, list: moment === 'play' || moment === 'bid' ? [] : events},
    thinking: null,
    clock: null,
    faces: [],
    notice: null,
    // Takes any move, yet the position stays as it is.
    act: () => true,
    shout: moment === 'shout' && contract ? {key: 1, seat: contract.bidder, kind} : null,
    sweep: moment === 'sweep' && last ? {...last, key: 1} : null,
    room: {
      people: [],
      things: [],
      micSeats: new Set<never>(),
      onLanded() {},
      ...(watching ? {openSeats: [1, 2], onSit() {}} : {openSeats: []}),
    },
  }
}

/** The table of Mariass at each of its moments. */
export function MariassTables() {
  const words = useSay()(en, ar)
  // As wide as the window up to 480: a window of 390 gives 390, one of 800 gives 480.
  const width = Math.min(480, useWindowDimensions().width)
  // The time serves as the table's key, so pressing the same moment again mounts a new table and
  // shows it from the start. Changing the height keeps the key, and with it the table and its
  // driver.
  const [shown, setShown] = useState<{moment: Moment; driver: TableDriver; key: number}>()
  const [isLow, setLow] = useState(false)
  const height = isLow ? LOW : HEIGHT
  return (
    <View style={styles.all}>
      <Line>
        {(Object.keys(en) as Moment[]).map(moment => (
          <Button
            key={moment}
            testID={`mariassMoment-${moment}`}
            label={words[moment]}
            color="secondary"
            size="small"
            onPress={() => setShown({moment, driver: driverOf(moment), key: Date.now()})}
          >
            <ButtonText>{words[moment]}</ButtonText>
          </Button>
        ))}
        <Button
          testID="mariassLow"
          label={isLow ? '640' : '320'}
          color="primary"
          size="small"
          onPress={() => setLow(!isLow)}
        >
          <ButtonText>{isLow ? '640' : '320'}</ButtonText>
        </Button>
      </Line>
      {shown && (
        <View testID="mariassMoment" style={[styles.table, {width, height}]}>
          <TableBoxContext.Provider value={{width, height, top: 0, bottom: isLow ? 0 : 12}}>
            <Table
              key={shown.key}
              driver={shown.driver}
              names={NAMES}
              onLeave={isLow ? undefined : () => setShown(undefined)}
              onAgain={() => {}}
            />
          </TableBoxContext.Provider>
        </View>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  all: {marginBottom: 16, gap: 12},
  table: {marginHorizontal: -16, overflow: 'hidden'},
})
