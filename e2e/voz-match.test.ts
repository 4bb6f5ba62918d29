/*
 * Plays matches from exact positions. The tests run the same engine as the phone, so they can work
 * out a state, put it into the phone's storage, act on the screen and compare what the phone has
 * kept with what the engine expects. Where a rare event is needed, a match is first played here,
 * without a page, up to the move before it. The last test compares two windows with each other
 * instead.
 */
import type {Locator, Page} from 'playwright-core'
import {afterAll, beforeAll, expect, test} from 'vitest'
import {applySig, newSigGame} from '@/lib/voz/engine/engine'
import {redoufTargets} from '@/lib/voz/engine/frees'
import {chooseSigMove} from '@/lib/voz/engine/house'
import {movesFor} from '@/lib/voz/engine/moves'
import type {SigEvent, SigMove, SigState} from '@/lib/voz/engine/types'
import {SAY} from '@/lib/voz/words/say'
import type {Sandbox} from '../sandbox/server'
import {closeBrowser, openPhone, openSandbox} from './phone'

const WIDE = {width: 844, height: 390}
/**
 * `takeUp` writes the match under this key and `kept` reads it back.
 */
const SAVED = 'mirvak_sig/saved'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
  Object.assign(sandbox.settings, {IS_INTERNAL: 'true', IS_DEV: 'true'})
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const HOUSE = {way: 'house', partners: 0, rivals: 1}
/**
 * The seed fixes how the sticks fall, so a throw worked out here equals the one on the phone. Seat
 * 0, the player's, begins.
 */
const game = (seed: number) => newSigGame({seed, first: 0, rules: {openStart: true}})

/** The phone keeps this match, and its player takes it up. */
async function takeUp(page: Page, state: SigState) {
  // The record as the app keeps it. `me` is seat 0, and the names are cut to the seats: two seats
  // take the first two names, four take all.
  const saved = {
    v: 1,
    key: 7,
    state,
    me: 0,
    sideNames: null,
    savedAt: 1,
    names: ['Amina', 'Lalla', 'Salka', 'Nana'].slice(0, state.seats.length),
    settings: {...HOUSE, openStart: true, startPicked: true, level: 0},
    table: HOUSE,
  }
  // Storage belongs to the page's origin, so the app must be open by now. Callers wait for the
  // lobby first.
  await page.evaluate(([key, text]) => localStorage.setItem(key, text), [
    SAVED,
    JSON.stringify(saved),
  ] as const)
  await resume(page)
}

async function resume(page: Page) {
  // The app has to read the match from storage: whatever it held in memory is gone.
  await page.reload()
  await page.getByTestId('sigLobbyResume').click({timeout: 30_000})
}

/**
 * Undefined when nothing is kept: a missing entry is read as an empty object, which has no state.
 */
const kept = (page: Page): Promise<SigState | undefined> =>
  page.evaluate(key => JSON.parse(localStorage.getItem(key) ?? '{}').state, SAVED)

/** Where each stick lies, and how. */
const sticks = (page: Page) =>
  page.getByTestId('sigStick').evaluateAll(all => all.map(one => getComputedStyle(one).transform))

/** Right after the lobby has gone, a tap is still taken for a second one on it. */
async function pick(page: Page, piece: Locator) {
  const landings = page.locator('[data-testid^="sig-to-"]')
  await expect
    .poll(async () => {
      // Clicks again only while no landing is shown, so a piece that is already picked isn't
      // pressed a second time.
      if (!(await landings.count())) await piece.click({force: true})
      return landings.count()
    })
    .toBeGreaterThan(0)
}

const numbers = (page: Page) => page.getByTestId('sigSandNumber')

test('one throws, picks a piece and walks it, and the house answers; a throw stands', async () => {
  const first = game(493548)
  const {page, problems, close} = await openPhone(sandbox, {
    as: 'amina',
    path: '/games/voz',
    ...WIDE,
  })
  await page.getByTestId('sigLobby').waitFor({timeout: 30_000})
  await takeUp(page, first)

  // Two quick taps are one throw. Whoever closes the app in its middle can't take it back.
  const thrown = applySig(first, {type: 'throw', seat: 0}).state
  await page.getByTestId('sigThrow').dblclick()
  await expect.poll(() => kept(page)).toEqual(thrown)
  await resume(page)
  expect(await kept(page)).toEqual(thrown)
  await expect.poll(() => numbers(page).count()).toBe(thrown.banked.length)

  // The engine's first legal move names both test ids: the piece to press and the number of steps
  // to its landing.
  const [move] = movesFor(thrown)
  await pick(page, page.getByTestId(`sig-piece-${move.piece}`))
  await page.getByTestId(`sig-to-${move.steps}`).click({force: true})
  const {state: walked} = applySig(thrown, {type: 'move', seat: 0, ...move})
  // A check of the seed: if the player were still to play, the throw button below would say
  // nothing about the house.
  expect(walked.turn).toBe(1)
  // Has to be seen before the house throws, since its play changes the kept state.
  await expect.poll(() => kept(page)).toEqual(walked)
  // The house throws and moves by itself, and then it is one's turn again.
  await page.getByTestId('sigThrow').waitFor({timeout: 30_000})
  expect((await kept(page))?.turn).toBe(0)
  expect(problems).toEqual([])
  await close()
})

/** The match after the next step, as the house would play it. */
function step(state: SigState): SigState {
  const seat = state.turn
  // The fixed 0.5 takes the place of chance, so the same state gives the same choice. Outside the
  // moving phase, or when no move is chosen, the seat throws.
  const move = state.phase === 'moving' ? chooseSigMove(state, 0, () => 0.5) : null
  return applySig(state, move ? {type: 'move', seat, ...move} : {type: 'throw', seat}).state
}

/** A match before the move of its player that brings an event about. */
function stateBefore(brings: (event: SigEvent) => boolean): {state: SigState; move: SigMove} {
  // Plays whole matches with seeds 1, 2, 3 and so on, and ends only with a find. So `brings` must
  // describe something that a move of seat 0 can cause.
  for (let seed = 1; ; seed++) {
    let state = game(seed)
    while (state.phase !== 'over') {
      const seat = state.turn
      const move = state.phase === 'moving' ? chooseSigMove(state, 0, () => 0.5) : null
      const next = applySig(state, move ? {type: 'move', seat, ...move} : {type: 'throw', seat})
      // Events of a throw or of the other seat don't count, because the player must bring it about
      // by hand. What is returned is the state before the move, not `next`.
      if (move && seat === 0 && next.events.some(brings)) return {state, move}
      state = next.state
    }
  }
}

/** Plays the move, and tells what was heard from then on. */
async function playMove(page: Page, {state, move}: ReturnType<typeof stateBefore>) {
  // Runs at each load from now on, before the page's own scripts. It must be set before `takeUp`,
  // whose reload puts it in place and begins with an empty list.
  await page.addInitScript(() => {
    const heard: string[] = []
    const play = HTMLMediaElement.prototype.play
    HTMLMediaElement.prototype.play = function () {
      // Keeps the part of the address that matches, so ".../drum.mp3" becomes "drum". Any other
      // sound is kept as an empty string and would upset the exact lists below.
      heard.push(/(win-music|sting|drum)/.exec(this.currentSrc || this.src)?.[0] ?? '')
      return play.call(this)
    }
    Object.assign(window, {heard})
  })
  await page.getByTestId('sigLobby').waitFor({timeout: 30_000})
  await takeUp(page, state)
  await pick(page, page.getByTestId(`sig-piece-${move.piece}`))
  await page.getByTestId(`sig-to-${move.steps}`).click({force: true})
  // A function, so that a test can ask repeatedly while sounds are still to come.
  return () => page.evaluate<string[]>('heard')
}

test('the last stage begins with a sting, a drum and embers', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/games/voz', ...WIDE})
  const heard = await playMove(
    page,
    stateBefore(({type}) => type === 'atyar'),
  )
  await page.getByTestId('sigStamp').getByText(SAY.atyar).waitFor()
  await page.getByTestId('sigTenseMotes').waitFor({state: 'attached'})
  // Compares the whole list: the sting comes first, the drum second, and no other sound plays.
  await expect.poll(heard).toEqual(['sting', 'drum'])
  await close()
})

test('a win is cheered, heard and felt once, and the next match is one tap away', async () => {
  const {page, problems, close} = await openPhone(sandbox, {
    as: 'amina',
    path: '/games/voz',
    ...WIDE,
  })
  const heard = await playMove(
    page,
    stateBefore(event => event.type === 'over' && event.winner === 0),
  )
  await page.getByTestId('sigWinCheer').getByText('Amina').waitFor({timeout: 10_000})
  await page.getByTestId('sigEndCard').getByText('You win!').waitFor()
  expect(await heard()).toEqual(['win-music'])
  const buzzes = await page.evaluate<string[]>('__preview.haptics')
  expect(buzzes.filter(buzz => buzz === 'confirm')).toHaveLength(1)
  // It can't be taken up again.
  expect(await kept(page)).toBeUndefined()

  await page.getByTestId('sigAgain').click()
  await page.getByTestId('sigEndCard').waitFor({state: 'detached'})
  await page.getByTestId('sigBoard').waitFor()
  expect(problems).toEqual([])
  await close()
})

test('whoever throws may share the next piece with a partner who has lost theirs', async () => {
  // Seats 0 and 1 are one team, 2 and 3 the other. Only seat 0 is a person; the house plays the
  // partner, too.
  const seats = ([0, 0, 1, 1] as const).map((team, seat) => ({team, house: seat > 0}))
  let state = newSigGame({seed: 3, first: 0, seats, rules: {edition: 2, oct31: true}})
  // Goes on, house style, until it is the player's turn and the engine names somebody to share
  // with.
  while (state.turn !== 0 || redoufTargets(state, 0).length === 0) state = step(state)
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/games/voz', ...WIDE})
  await page.getByTestId('sigLobby').waitFor({timeout: 30_000})
  await takeUp(page, state)
  await page.getByTestId('sigRedoufPill').click()
  await page.getByTestId('sigRedoufFor-1').click()
  await expect.poll(async () => (await kept(page))?.redouf).toMatchObject([{by: 0, for: 1}])
  await page.getByTestId('sigSeatRedouf').waitFor()
  // The throw is still to come.
  await page.getByTestId('sigThrow').click()
  // Sharing must not use up the turn: `last` differs from the prepared state only once the throw
  // has been made.
  await expect.poll(async () => (await kept(page))?.last).not.toEqual(state.last)
  await close()
})

test('a match that is opened by its number falls alike in two windows', async () => {
  const lies = []
  for (const as of ['amina', 'youssef']) {
    const {page, close} = await openPhone(sandbox, {
      as,
      path: '/internal/gallery?part=Voz',
      ...WIDE,
    })
    await page.getByRole('button', {name: 'Match 493548'}).click({timeout: 30_000})
    const match = page.getByTestId('gallery-voz-match')
    await match.getByTestId('sigThrow').click()
    await match.locator('[data-testid^="sig-piece-"]').first().waitFor({state: 'attached'})
    // Read after the first piece is there, which comes with the board after the throw.
    lies.push(await sticks(page))
    await close()
  }
  expect(lies[0]).toHaveLength(8)
  // Eight different positions show that the sticks were really laid out. Were they all alike, two
  // windows would agree without proving anything.
  expect(new Set(lies[0]).size).toBe(8)
  expect(lies[1]).toEqual(lies[0])
})
