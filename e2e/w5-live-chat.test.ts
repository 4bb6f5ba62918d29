/*
 * Drives the chat of a live in a browser page against a sandbox backend that is opened anew for
 * each test. The tests act for other people by reaching into sandbox.shows directly, then compare
 * what the page draws with what the sandbox has stored. Requests to the path in CHAT are held or
 * dropped on purpose, so a fault has to be set before the press that sends the line.
 */
import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {closeBrowser, openPhone as open0, openSandbox} from './phone'
/**
 * Playwright's waits and actions get 200 seconds on this page. expect.poll belongs to vitest and
 * keeps its own limit.
 */
const openPhone: typeof open0 = async (...args) => {
  const phone = await open0(...args)
  phone.page.setDefaultTimeout(200_000)
  return phone
}

let sandbox: Sandbox
beforeEach(async () => {
  sandbox = await openSandbox()
})
afterEach(() => sandbox.close())
afterAll(closeBrowser)

const CHAT = '*/streams/stream-khadija/chat'

test('one writes in a live, tries a refused line again, and sends a gift once', async () => {
  const {page} = await openPhone(sandbox, {as: 'amina', path: '/live/stream-khadija'})
  const show = sandbox.shows.get('stream-khadija')
  const {did} = sandbox.accounts.amina
  // Reads the stored lines, not the drawn ones, so a message sent twice shows here even if the
  // page hides it.
  const own = () => show.lines.filter(line => line.did === did).map(({text}) => text)
  const field = page.getByTestId('liveChatField')
  const line = (text: string) => page.getByTestId('liveLine').filter({hasText: text})
  await line('Salam from Essaouira!').waitFor({state: 'attached'})
  // Amina muted him.
  expect(await line('Buy my followers').count()).toBe(0)

  // The answer is held while another person's line comes in. The own line has to be there before
  // the answer, and still only once after it.
  const answer = sandbox.faults.hold(CHAT, {method: 'POST'})
  await field.fill('Is it still hot?')
  await field.press('Enter')
  await line('Is it still hot?').waitFor()
  await answer.arrived
  sandbox.shows.say(show, {did: sandbox.accounts.karim.did, kind: 'chat', text: 'Me too!'})
  await line('Me too!').waitFor()
  answer.letGo()
  await expect.poll(() => line('Is it still hot?').count()).toBe(1)

  sandbox.faults.next(CHAT, {method: 'POST', drop: true})
  await field.fill('And the bread?')
  await page.getByTestId('liveChatSend').dblclick()
  await line('And the bread?').getByTestId('liveLineRetry').click()
  await expect.poll(own).toEqual(['Is it still hot?', 'And the bread?'])
  expect(await line('And the bread?').count()).toBe(1)

  // Read before the gift: one rose and two more make three for 75 coins, and a double press that
  // paid twice would leave 150 less.
  const {coins} = sandbox.purse.walletOf(did)
  await page.getByTestId('liveGift').click()
  await page.getByTestId('liveGift-rose').click()
  const more = page.getByRole('button', {name: 'One more'})
  await more.click()
  await more.click()
  await page.getByRole('button', {name: 'Send for 75 coins'}).dblclick()
  await line('Rose ×3').filter({hasText: 'Amina'}).waitFor()
  expect(sandbox.purse.walletOf(did).coins).toBe(coins - 75)
  expect(own()).toHaveLength(3)
})

test('who is trusted pins a line, deletes another, mutes its author and lets them write again', async () => {
  const show = sandbox.shows.get('stream-khadija')
  show.moderators.add(sandbox.accounts.amina.did)
  const {page} = await openPhone(sandbox, {as: 'amina', path: '/live/stream-khadija'})
  const line = (text: string) => page.getByTestId('liveLine').filter({hasText: text})
  // A press held for 700 ms opens the line's sheet; the short click further down leads to the
  // person instead.
  const act = async (text: string, label: string) => {
    await line(text).click({delay: 700})
    // Another line can have come under the finger: one sees whose it is.
    await page.getByTestId('liveLineQuote').getByText(text).waitFor()
    await page.getByTestId('liveLineSheet').getByRole('button', {name: label}).click()
  }
  await act('magnifique', 'Pin')
  await page.getByTestId('livePinned').filter({hasText: 'magnifique'}).waitFor()
  await act('magnifique', 'Delete')
  await line('magnifique').waitFor({state: 'detached'})

  await line('الكبير').click()
  await page.getByTestId('livePerson-mute').click()
  await line('الكبير').waitFor({state: 'detached'})
  expect([...show.muted]).toEqual([sandbox.accounts.zineb.did])

  // With the lines, which led to them, gone, they are found at the host's.
  await page.getByTestId('liveHost').click()
  await page.getByTestId(`muted-${sandbox.accounts.zineb.did}`).click()
  await expect.poll(() => show.muted.size).toBe(0)
  await page.getByTestId(`muted-${sandbox.accounts.zineb.did}`).waitFor({state: 'detached'})
})
