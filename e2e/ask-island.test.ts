/*
 * Holds the assistant's seat in the bottom bar until its island opens over the current screen,
 * then asks, changes conversations and acts on cards there. `openIsland` opens the phone and the
 * island, and `ask` sends words with a double tap, so each question also tries a hasty finger. The
 * tests share a sandbox, and its faults and its log are cleared before each of them. That is what
 * lets `asked` and the count of executed proposals speak of the running test alone.
 */
import type {Page} from 'playwright-core'
import {afterAll, beforeAll, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {closeBrowser, openPhone, openSandbox, type PhoneOptions} from './phone'
import {pickPhotos} from './photos'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
})
beforeEach(() => {
  sandbox.faults.clear()
  sandbox.requests.length = 0
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

/**
 * Two paths take questions, and both count. The bodies come in the order they were sent, so
 * `at(-1)` is the latest question.
 */
const asked = () =>
  sandbox.requests
    .filter(({method, path}) => method === 'POST' && /\/ai\/(stream|assistant)$/.test(path))
    .map(({body}) => body as {query: string; hiddenContext?: string; images?: string[]})

/** Held, the seat of the assistant opens its island. */
async function openIsland(options: PhoneOptions = {}) {
  const phone = await openPhone(sandbox, {as: 'amina', ...options})
  const {page} = phone
  // The press goes to the middle of the seat: one that begins at 150 and is 60 wide is held at
  // 180.
  const seat = await page.getByTestId('v1Seat-ask').boundingBox()
  await page.mouse.move(seat!.x + seat!.width / 2, seat!.y + seat!.height / 2)
  await page.mouse.down()
  // The mouse stays down until the island is there, so the app decides how long a hold must be.
  // Let go earlier, it would be an ordinary press on the seat.
  await page.getByTestId('askIslandInput').waitFor()
  await page.mouse.up()
  return phone
}

async function ask(page: Page, words: string) {
  await page.getByTestId('askIslandInput').fill(words)
  await page.getByTestId('askIslandSend').dblclick()
}

test('one asks over any screen, goes on with an old conversation, and begins a new one about something', async () => {
  const {page, close} = await openIsland()
  await ask(page, 'fail')
  await page.getByText('Allow', {exact: true}).click()
  await page.getByText('No answer came. Try again?').waitFor()
  // At least one, not exactly one: the app may send a failing question more than once before it
  // gives up.
  expect(asked().filter(({query}) => query === 'fail').length).toBeGreaterThan(0)
  await page.getByRole('button', {name: 'Try again'}).waitFor()
  await ask(page, 'a haircut')
  await page.getByRole('button', {name: /A haircut between two paintings/}).waitFor()

  // What a card opens stands in front, and back leads to the card.
  await page.getByRole('button', {name: /A haircut between two paintings/}).click()
  // Makes sure that the button lies in front and can be pressed, without booking anything.
  await page.getByRole('button', {name: 'Book', exact: true}).click({trial: true})
  await page.keyboard.press('Escape')
  await page.getByTestId('askIslandInput').waitFor()
  await page.getByTestId('askHistory').click()
  const drawer = page.getByTestId('askDrawer')
  await drawer.getByRole('button', {name: 'A lamp for the workshop'}).waitFor()
  // The first load of the old conversation fails. A press on the message itself loads it again,
  // and that time it comes.
  sandbox.faults.next('/api/v1/ai/conversations/chat-lamps/messages', {status: 500})
  await drawer.getByRole('button', {name: 'A lamp for the workshop'}).click()
  await page.getByText('The conversation could not be loaded').waitFor()
  // The one in front stays until the other is there.
  await page.getByRole('button', {name: /A haircut between two paintings/}).waitFor()
  await page.getByText('The conversation could not be loaded').click()
  // The card of the haircut belongs to the conversation before, so its going shows that the other
  // one has taken its place.
  await page
    .getByRole('button', {name: /A haircut between two paintings/})
    .waitFor({state: 'detached'})

  await page.getByTestId('askHistory').click()
  await drawer
    .getByRole('checkbox', {name: /^Tea bowl, unplanned blue/})
    .first()
    .click()
  await page.getByTestId('askNewChat').click()
  await page.getByText('1 thing to look at').waitFor()
  await ask(page, 'who bought it?')
  // What was ticked in the drawer travels beside the question, as a line that begins with a dash.
  // It is polled because the request may leave a moment after the press.
  await expect
    .poll(() => asked().at(-1)?.hiddenContext)
    .toMatch(/^- Tea bowl, unplanned blue, sold/)
  await close()
})

test('a photo becomes a question, or something to sell', async () => {
  const {page, close} = await openIsland()
  await ask(page, 'tea?')
  await page.getByText('Allow', {exact: true}).click()
  await page.getByTestId('askIslandSend').waitFor()
  await pickPhotos(sandbox, page, 1, 'Add a photo')
  await page.getByRole('button', {name: 'Sell this'}).click()
  await page.getByRole('button', {name: 'Create', exact: true}).waitFor()

  // What a card proposes is done once, and the room tells.
  await page.getByTestId('askNew').click()
  await ask(page, 'forms')
  const create = page.getByRole('button', {name: 'Create', exact: true}).last()
  // Scrolled to first, so that both clicks fall on a button that stands still.
  await create.scrollIntoViewIfNeeded()
  await create.dblclick()
  await page.getByTestId('askVornThread').getByText('✓').last().waitFor()
  // Two clicks on the proposal, one execution. The ✓ was waited for above, so the request is in
  // the log by now.
  expect(sandbox.requests.filter(({path}) => path.endsWith('/ai/execute'))).toHaveLength(1)
  await close()
})
