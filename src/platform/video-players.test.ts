/*
 * Checks how a loan of players passes from one asker to the next: in turn, or to the latest first.
 * Plain numbered objects stand in for the players, and `ask` keeps a log of what each asker was
 * given. The numbers run on from test to test, so the tests compare one log with another and never
 * with a fixed number.
 */
import {expect, test, vi} from 'vitest'
import {createLoans} from './video-players'

vi.mock('./video-player', () => {
  let made = 0
  return {
    createVideoPlayer: () => ({
      name: ++made,
      isResting: false,
      rest() {
        this.isResting = true
      },
      wake() {
        this.isResting = false
      },
    }),
  }
})

/** Asks, and notes what is given. */
function ask(borrow: ReturnType<typeof createLoans>) {
  const given: (string | undefined)[] = []
  // A free set is given within this very call, so the log may hold its first entry before `ask`
  // returns. A set of three is noted as one string, and a set taken away as undefined.
  const giveBack = borrow(players =>
    given.push(players?.map(player => (player as unknown as {name: number}).name).join()),
  )
  return {given, giveBack}
}

test('who finds no player free waits, and gets the first that comes back', () => {
  const borrow = createLoans(2, 1)
  const first = ask(borrow)
  const second = ask(borrow)
  const third = ask(borrow)
  const fourth = ask(borrow)
  expect([first.given.length, second.given.length, third.given.length]).toEqual([1, 1, 0])
  // Leaving the queue without a player frees none. The fourth only moves up, and is served when
  // the second gives back.
  third.giveBack()
  second.giveBack()
  expect(fourth.given).toEqual(second.given)
  first.giveBack()
  expect(ask(borrow).given).toEqual(first.given)
})

test('only a player that nobody has is at rest', () => {
  const borrow = createLoans(1, 1)
  let player: unknown
  const give = (players?: readonly unknown[]) => {
    player = players?.[0]
  }
  // Borrowed and given back at once. `player` still points to the lent object, so its state after
  // the return can be read.
  borrow(give)()
  expect(player).toMatchObject({isResting: true})
  borrow(give)
  expect(player).toMatchObject({isResting: false})
})

test('the latest feed has the players, and the one before has them back afterwards', () => {
  const borrow = createLoans(1, 3, true)
  const below = ask(borrow)
  const above = ask(borrow)
  const [players] = below.given
  expect(above.given).toEqual([players])
  // The one below loses its set before the one above gets it, as there is only one set.
  expect(below.given).toEqual([players, undefined])
  above.giveBack()
  expect(below.given).toEqual([players, undefined, players])
})
