import {afterAll, expect, test} from 'vitest'
import {actOnRoad} from '../../sandbox/backend/rides/by-hand'
import type {Phone} from '../phone'
import {expectNoFaults, openWorld} from './open'

const {sandbox, openPhone} = await openWorld()
afterAll(() => sandbox.close())

test('a ride is asked for, chosen and driven to its end', async () => {
  const {did} = sandbox.accounts.amina
  const drive = () => actOnRoad(sandbox.road, {did, act: 'step'})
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
  await hand.until(() => {
    drive()
    return sandbox.road.rides[0]?.status === 'done'
  }, 'The end of the ride')
  await hand.see(/How was|Rate|star/i)
  expectNoFaults(phone)
})

/** Plays a card as a thumb does: up, onto the table. */
async function playCard({hand, fabric, gestures}: Phone, game: string) {
  const own = () =>
    [...fabric.views()].filter(({props}) => props.testID?.startsWith(`${game}Card-`))
  const before = own().length
  const holders = [...fabric.views()].filter(
    ({name, children}) =>
      name === 'RNGestureHandlerDetector' &&
      children.some(({props}) => props.testID?.startsWith(`${game}Card-`)),
  )
  for (const holder of holders) {
    const now = fabric.current(holder)
    if (now) await gestures.drag(now, {x: 0, y: -200})
    await hand.rest(100, 400)
    if (own().length < before) return true
  }
}

test('a match of cards is played against the house', async () => {
  const phone = await openPhone({application: 'com.mirvak.games', settings: {OTHER_GAMES: 'true'}})
  const {hand} = phone
  await hand.press('gamesTab-games')
  await hand.press('play-ronda')
  await hand.press('rondaPlayNow')
  for (let card = 0; card < 3; card++) {
    await hand.until(() => hand.named(/^rondaCard-/), 'The cards')
    let isPlayed = false
    for (let tries = 0; !isPlayed && tries < 40; tries++) {
      isPlayed = !!(await playCard(phone, 'ronda'))
    }
    expect(isPlayed).toBe(true)
  }
  expectNoFaults(phone)
})
