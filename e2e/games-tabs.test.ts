/*
 * Tries the tabs of the games edition: the daily gift, winnings kept while offline, the store, and
 * what a guest sees. The application id and the other-games setting are put into each new sandbox
 * before a phone opens, since they decide which app appears. Chips are compared on screen and, for
 * the offline winnings, in the sandbox's own accounts as well, with its request log showing how
 * often something was asked for.
 */
import type {Page} from 'playwright-core'
import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {reopen} from './app'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeEach(async () => {
  sandbox = await openSandbox()
  Object.assign(sandbox.settings, {APPLICATION_ID: 'com.mirvak.games', OTHER_GAMES: 'true'})
})
afterEach(() => sandbox.close())
afterAll(() => closeBrowser())

const DAILY = '/api/v1/games/purse/daily'
const LOCAL = '/api/v1/games/purse/local'
/**
 * Counts from the start of the test, refused and lost requests included, and by the exact path.
 */
const asked = (path: string) => sandbox.requests.filter(request => request.path === path).length
/**
 * Gives back an unfinished poll: the caller adds the expected value and awaits it, or nothing is
 * checked. The text is compared as shown, with its comma.
 */
const chips = (page: Page) => expect.poll(() => page.getByTestId('chipsPill').first().textContent())
const badge = (page: Page) =>
  expect.poll(() => page.getByTestId('gamesTab-tonight').getAttribute('aria-label'))

test('the day’s gift is given once, and waits when it was refused', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina'})
  await chips(page).toBe('1,200')
  await badge(page).toBe('Tonight, 4 new')
  sandbox.faults.next(DAILY, {status: 500})
  await page.getByTestId('claimGift').click()
  await page.getByText('The gift could not be taken. It is waiting for you.').waitFor()
  await chips(page).toBe('1,200')

  // Taken after the refused try, so that the difference is what the double tap alone has sent. One
  // request means 1,200 + 200 = 1,400 and not 1,600.
  const before = asked(DAILY)
  await page.getByTestId('claimGift').dblclick()
  await page.getByTestId('rewardToast').getByText('+200 chips').waitFor()
  await chips(page).toBe('1,400')
  expect(asked(DAILY)).toBe(before + 1)
  await badge(page).toBe('Tonight, 3 new')
  await page.getByText(/^Next gift in /).waitFor()
  expect(await page.getByTestId('giftNext').getAttribute('aria-label')).toBe('Day 4: 300 chips')

  // The pages stay as they were left, and the back button leads to the first.
  await page.getByTestId('gamesTab-games').click()
  await page.getByTestId('play-ronda').scrollIntoViewIfNeeded()
  await page.getByTestId('gamesTab-me').click()
  await page.keyboard.press('Escape')
  await page.getByText(/^Next gift in /).waitFor()
  await close()
})

test('what was won without a connection is paid once, to whoever won it', async () => {
  const {amina, brahim} = sandbox.accounts
  const won = [{game: 'mariass', won: true, key: 'mariass-tunnel-1', did: amina.did}]
  // The page must be open before its storage can be written, and the reload lets the app start
  // with the win already waiting. Both phones get the same win, which carries Amina's id.
  const openAs = async (as: string) => {
    const phone = await openPhone(sandbox, {as})
    await phone.page.evaluate(
      items => localStorage.setItem('mirvak_games_outbox/items', items),
      JSON.stringify(won),
    )
    await phone.page.reload()
    return phone
  }
  const his = await openAs('brahim')
  await chips(his.page).toBe('500')
  await his.close()
  // Brahim's phone holds a win that isn't his: it must not even be sent, and his 500 chips stay as
  // they were.
  expect(asked(LOCAL)).toBe(0)

  // The first answer is lost after the chips were paid.
  sandbox.faults.next(LOCAL, {lose: true})
  const {page, close} = await openAs('amina')
  // Reloading earlier could cut the request off before it reached the sandbox, and then no answer
  // would have been lost.
  await expect.poll(() => asked(LOCAL)).toBeGreaterThan(0)
  await page.reload()
  // 1,200 and a win of 50. Paid twice, it would be 1,300.
  await chips(page).toBe('1,250')
  // An empty list shows that the win was struck off after an answer came, so a later start has
  // nothing left to send.
  await expect
    .poll(() => page.evaluate(() => localStorage.getItem('mirvak_games_outbox/items')))
    .toBe('[]')
  expect(sandbox.chips.view(amina.did).chips).toBe(1250)
  expect(sandbox.chips.view(brahim.did).chips).toBe(500)
  await close()
})

test('a look is bought with its price told, and worn', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/games/store'})
  // Two quick taps get no further than the price; buying takes the button below. After it 1,200 -
  // 500 = 700 chips are left.
  await page.getByTestId('look-back.royal').dblclick()
  await page.getByText('It costs 500 chips.').waitFor()
  await page.getByRole('button', {name: 'Buy', exact: true}).click()
  await chips(page).toBe('700')
  // Buying does not put the look on by itself; that is a tap of its own.
  await page.getByRole('button', {name: 'Royal, Use'}).click()
  await page.getByRole('button', {name: 'Royal, In use'}).waitFor()
  expect(await page.getByText('It costs 500 chips.').count()).toBe(0)
  await close()
})

test('a guest finds the way in on every page', async () => {
  const {page, close} = await openPhone(sandbox)
  for (const tab of ['tonight', 'inbox', 'me']) {
    await page.getByTestId(`gamesTab-${tab}`).click()
    // Pages already visited stay in the document with their own sign-in buttons, so the hidden
    // ones have to be left out.
    await page.getByTestId('gamesSignIn').filter({visible: true}).waitFor()
  }
  await page.getByTestId('gamesTab-games').click()
  await page.getByTestId('play-mariass').waitFor()
  expect(await page.getByTestId('friends-mariass').count()).toBe(0)

  // Who somebody else is, only players may ask.
  const {did} = sandbox.accounts.salma
  await reopen(page, `/games/player/${did}`)
  await page.getByTestId('gamesSignIn').filter({visible: true}).waitFor()
  await close()
})
