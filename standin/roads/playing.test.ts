/*
 * Drives a taxi ride and a match of cards, and shortens both from outside the app. The ride is
 * moved along through the sandbox's road while the phone waits for it. The match is saved by the
 * app, exchanged in the phone's store for one that is nearly won, and taken up after a restart,
 * which works because restart hands the same memory to the next phone.
 */
import {expect, test} from 'vitest'
import {apply, newMatch, pendingReferee} from '@/lib/ronda/engine'
import type {RondaState} from '@/lib/ronda/types'
import {actOnRoad} from '../../sandbox/backend/rides/by-hand'
import type {Phone} from '../phone'
import {openWorld} from './open'

test('a ride is asked for, chosen, driven to its fare', async () => {
  const {sandbox, openPhone} = await openWorld()
  const {did} = sandbox.accounts.amina
  const phone = await openPhone({as: 'amina'})
  const {hand} = phone
  await hand.press('todayRideDoor')
  await hand.press('hubRideFrom')
  await hand.press(/^savedPlace-home/)
  await hand.write('placeChooserField', 'gare agdal')
  await hand.press(/Gare de Rabat-Agdal/)
  await hand.press('Ask for a driver', {isHasty: true})
  await hand.press(/Driss Sebti/)
  await hand.press(/Ride with/)
  // Each try moves the ride one step, so the waiting itself is what drives it to "done".
  await hand.until(() => {
    actOnRoad(sandbox.road, {did, act: 'step'})
    return sandbox.road.rides[0]?.status === 'done'
  }, 'The end of the ride')
  expect(sandbox.road.rides).toHaveLength(1)
  await hand.see('hubRide-arrived')
  // The fare comes from the accepted bid, and \s also matches a space that doesn't break.
  await hand.see(new RegExp(`MAD\\s${sandbox.road.rides[0].bid.price}`))
})

const cardsOf = ({fabric}: Phone) =>
  [...fabric.views()].filter(({props}) => props.testID?.startsWith('rondaCard-'))

/** Throws cards as a thumb does, up onto the table, until one is taken: the others may have their turn yet. */
async function throwCard(phone: Phone) {
  const {hand, fabric, gestures} = phone
  // The count before the throw is the measure: a card is taken once fewer are left.
  const count = await hand.until(() => cardsOf(phone).length, 'The cards')
  await hand.until(async () => {
    // The holder is looked up on each try, as the views may have been drawn anew since the last
    // one.
    const holder = [...fabric.views()].find(
      ({name, children}) =>
        name === 'RNGestureHandlerDetector' &&
        children.some(({props}) => props.testID?.startsWith('rondaCard-')),
    )
    if (holder) await gestures.drag(holder, {x: 0, y: -200})
    return cardsOf(phone).length < count
  }, 'A card’s way to the table')
}

/** Each player has one card left, and the person wins with it. */
function almostWon(seed = 1): RondaState {
  // Plays a whole match by the engine's rules until the person in seat 0 holds a single card and
  // the stock is empty.
  let {state} = newMatch({}, seed)
  const next = (state: RondaState) => {
    // A step that the referee owes goes before any play; otherwise the seat whose turn it is plays
    // its first card.
    const type = pendingReferee(state)
    const {turn: seat, hands} = state.hand
    return apply(state, type ? {type} : {type: 'play', seat, card: hands[seat][0]}).state
  }
  const isLast = ({phase, hand}: RondaState) =>
    phase === 'playing' && hand.turn === 0 && !hand.stock.length && hand.hands[0].length === 1
  while (!isLast(state)) state = next(state)
  // One point short of the target, so that a small gain in this last hand is enough.
  state = {...state, scores: [state.rules.target - 1, 0]}
  // The rest is played out on a second variable to learn who wins, while the position before it is
  // what is returned. If seat 0 doesn't win, the next seed deals another match.
  let end = state
  while (end.phase !== 'handOver' && end.phase !== 'matchOver') end = next(end)
  return end.winner === 0 ? state : almostWon(seed + 1)
}

test('a match of cards is left, taken up again and won', async () => {
  const {openPhone, restart} = await openWorld()
  const first = await openPhone({application: 'com.mirvak.games', settings: {OTHER_GAMES: 'true'}})
  const open = async ({hand}: Phone) => {
    await hand.press('gamesTab-games')
    await hand.press('play-ronda')
  }
  await open(first)
  await first.hand.press('rondaPlayNow')
  await throwCard(first)
  const records = first.memory.stores.get('mirvak_ronda')!
  const saved = JSON.parse(records.get('saved'))
  expect(saved.state.hand.last).toMatchObject({seat: expect.any(Number)})
  // This has to come after the app has saved and before the restart, since the next phone reads
  // the store as it starts.
  records.set('saved', JSON.stringify({...saved, state: almostWon()}))
  const next = await restart(first)
  await open(next)
  await next.hand.press('Continue')
  await throwCard(next)
  await next.hand.see('rondaMatchEnd')
  expect(JSON.parse(records.get('record'))).toMatchObject({wins: 1})
})
