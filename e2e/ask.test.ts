/*
 * Talks with the assistant on its own page, and in one test over the explore page: questions,
 * bookings inside an answer, the opening of a shop and older conversations. The tests share a
 * sandbox whose faults and log are cleared before each one, so `posts` and `runs` count the
 * requests of the running test. Each phone that lets the assistant see its words does so once,
 * after the first question. Many steps end in a look at the sandbox as well as the page, since a
 * page can look right while a booking was made twice.
 */
import type {Page} from 'playwright-core'
import {afterAll, beforeAll, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {finger} from './finger'
import {closeBrowser, openPhone, openSandbox, settle} from './phone'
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

const posts = (path: RegExp) =>
  sandbox.requests.filter(({method, path: to}) => method === 'POST' && path.test(to))
/**
 * The tools share one address, and the body says which of them is run. So a held time and a
 * booking are told apart by name.
 */
const runs = (name: string) =>
  posts(/\/tools\/run$/).filter(({body}) => (body as {name: string}).name === name)

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', {name, exact: typeof name === 'string'})
const allow = (page: Page) => page.getByText('Allow', {exact: true}).click()

async function ask(page: Page, words: string) {
  await page.getByTestId('askInput').fill(words)
  await page.getByTestId('askSend').click()
}

/**
 * The first child of the list is what scrolls. An empty list has none, and its own place is read
 * instead.
 */
const place = (page: Page) =>
  page.getByTestId('askThread').evaluate(list => (list.firstElementChild ?? list).scrollTop)

test('a question is allowed once, its answer can be opened, and the way back leads to the same place', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: '/ask'})
  await ask(page, 'a haircut tomorrow')
  await page.getByText('May the assistant see this?').waitFor()
  // The question stands on the page by now, but until it is allowed nothing may go to any path of
  // the assistant.
  expect(posts(/\/ai\//)).toEqual([])
  await allow(page)
  await button(page, /A haircut between two paintings/).waitFor()

  await ask(page, 'slow')
  await page.getByText(/I am in no/).waitFor()
  // What can't be sent yet stays in the field.
  await page.getByTestId('askInput').fill('and then?')
  // The stop ends the answer and brings the send button back. The words that were typed meanwhile
  // must neither be sent nor lost by it.
  await page.getByTestId('askStop').click()
  await page.getByTestId('askSend').waitFor()
  expect(await page.getByTestId('askInput').inputValue()).toBe('and then?')
  // What had arrived before the stop stays in the conversation.
  await page.getByText(/I am in no/).waitFor()

  const before = await place(page)
  await button(page, /A haircut between two paintings/).click()
  // Hidden is enough here, because the page below may stay in the document while another one
  // covers it.
  await page.getByTestId('askInput').waitFor({state: 'hidden'})
  await page.keyboard.press('Escape')
  await page.getByTestId('askInput').waitFor()
  expect(await place(page)).toBe(before)
  await page.getByText(/I am in no/).waitFor()
  expect(problems).toEqual([])
  await close()
})

test('a time is booked inside the answer, once, though its answer is lost and the finger hasty', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/ask'})
  await ask(page, 'a haircut')
  await allow(page)
  await button(page, 'See the times').first().click()
  // In the afternoon only the late times are left.
  await button(page, /^\d{1,2}:\d\d/)
    .last()
    .dblclick()
  await button(page, 'Book').waitFor()
  // Both clicks of the double click hit the same time, and it is held once.
  expect(runs('hold_slot')).toHaveLength(1)

  // The booking is made, but the app does not hear of it. To the person it looks like a failure,
  // so the button comes back and is pressed again.
  sandbox.faults.next('/api/v1/ai/tools/run', {lose: true})
  await button(page, 'Book').dblclick()
  await page.getByText('Book', {exact: true}).waitFor()
  await button(page, 'Book').click()
  await button(page, /A haircut between two paintings, .*Confirmed/).waitFor()
  // Read from the diary of the service, which is what counts: the bookings of this customer for
  // this haircut.
  const made = [...sandbox.diary.bookings.values()].filter(({service_title, customer_did}) => {
    return service_title.startsWith('A haircut') && customer_did === sandbox.accounts.amina!.did
  })
  expect(made).toHaveLength(1)
  // The tool ran twice and the diary has one booking, so the second run was taken for a repeat of
  // the first. The double click before it added no run of its own.
  expect(runs('create_booking')).toHaveLength(2)
  await button(page, /A haircut between two paintings, .*Confirmed/).click()
  await page.getByText('A haircut between two paintings').last().waitFor()

  // The answer knows of it when it is cancelled.
  await button(page, 'Cancel the booking').click()
  await page.getByRole('alertdialog').getByText('Cancel the booking').click()
  await page.getByText('The booking is cancelled.').waitFor()
  await page.keyboard.press('Escape')
  await button(page, /A haircut between two paintings, .*Cancelled/).waitFor()
  await close()
})

test('a shop comes about by talking, and the talk goes on when it is opened again', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'tarik', path: '/ask'})
  await button(page, 'Open my shop').waitFor()
  await ask(page, 'I sell oysters')
  await allow(page)
  await page.getByText('Opening your shop').waitFor()
  await button(page, 'I bring it').click()
  await page.getByText(/Now show me what you sell/).waitFor()
  await pickPhotos(sandbox, page, 2, 'Add photos')
  await page.getByText('They look good on the shelf.').waitFor()

  await button(page, 'New conversation').click()
  // The greeting shows that the talk about the shop has left the page. The same words found
  // afterwards must therefore come from the conversation that was opened again.
  await page.getByText(/^Good/).waitFor()
  await button(page, 'Conversations').click()
  await button(page, 'Your new shop').click()
  await page.getByText('They look good on the shelf.').waitFor()
  await ask(page, 'open it')
  await page.getByText('Your shop is open.').waitFor()
  await button(page, 'Share your shop').click()
  // Given as a string, the expression runs in the page, which keeps a list of what was shared. The
  // `?.` gives undefined while that list is empty, and the poll goes on.
  const shared = () => page.evaluate('__preview.shared.at(-1)?.message')
  await expect.poll(shared).toMatch(/\/store\/tarik/)
  await button(page, 'Open your shop').click()
  await page.getByTestId('askInput').waitFor({state: 'hidden'})
  await page.keyboard.press('Escape')
  // A seller's first words are a question again.
  await button(page, 'New conversation').click()
  await button(page, 'My week').waitFor()
  await close()
})

test('who keeps their words to themselves has sent none', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/ask'})
  await ask(page, 'my secret')
  await page.getByText('Not now', {exact: true}).click()
  await page.getByText(/Nothing was sent/).waitFor()
  // The whole log is turned into text, so the words would be found in a path as well as in a body.
  expect(JSON.stringify(sandbox.requests)).not.toContain('my secret')
  await close()
})

test('of two conversations that are opened, the last one shows, and one that fails can be tried again', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/ask'})
  const open = async (title: string) => {
    await button(page, 'Conversations').click()
    await button(page, title).click()
  }
  // Holds back the messages of the first conversation until the second one is shown, so the
  // answers arrive in the opposite order of the presses.
  const late = sandbox.faults.hold('/api/v1/ai/conversations/chat-lamps/messages')
  await open('A lamp for the workshop')
  await open('صور الأوعية')
  await page.getByText('أيّ الصورتين أجمل؟').waitFor()
  late.letGo()
  // Time for the late messages to replace the newer ones, if they could; the count below does not
  // wait.
  await page.waitForTimeout(500)
  expect(await page.getByText(/Copper with small holes/).count()).toBe(0)

  sandbox.faults.next('/api/v1/ai/conversations/chat-lamps/messages', {status: 500})
  await open('A lamp for the workshop')
  await button(page, 'Try again').click()
  await page.getByText(/Copper with small holes/).waitFor()

  // A finger pushes the conversations back.
  await button(page, 'Conversations').click()
  const panel = page.getByTestId('askRecent')
  // The panel slides in, and its left edge is at 0 when it has arrived. A finger put down earlier
  // would push something that still moves.
  await expect.poll(async () => (await panel.boundingBox())?.x).toBe(0)
  const hand = await finger(page)
  // From 280 to 20 the finger goes 260 to the left and just 20 down, so it is a push to the side
  // and not a scroll.
  await hand.drag([280, 300], [20, 320])
  await hand.lift()
  await panel.waitFor({state: 'detached'})
  await button(page, 'Conversations').click()
  await panel.waitFor()
  await close()
})

test('a hasty finger that sends does not stop', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/ask'})
  // A first question takes the permission out of the way. Otherwise the double click below would
  // meet the request for it and not the stop button.
  await ask(page, 'what now')
  await allow(page)
  await page.getByText(/start small/).waitFor()
  await page.getByTestId('askInput').fill('slow')
  // The stop button takes the place of the send button, so the second click of the two may land on
  // it.
  await page.getByTestId('askSend').dblclick()
  // The whole phrase is waited for, and not just its beginning as elsewhere, because a stopped
  // answer would lack the end.
  await page.getByText(/I am in no hurry/).waitFor()
  await page.getByTestId('askStop').click()

  await page.getByTestId('askSend').waitFor()
  await close()
})

test('the assistant greets over the explore page, and goes on from there', async () => {
  const {page, close} = await openPhone(sandbox, {
    as: 'amina',
    path: '/home',
    width: 360,
    height: 640,
  })
  await page.getByRole('tab', {name: 'Explore', exact: true}).click()
  await page.getByTestId('askMark').click()
  const talk = page.getByTestId('homeConversation')
  // The greeting is a button that has to bring the field into focus: the keys that follow are sent
  // to the page and not to a field.
  await talk.getByRole('button', {name: /^Good/}).click()
  await page.keyboard.type('a haircut')
  await page.keyboard.press('Enter')
  await allow(page)
  await talk.getByText('A haircut between two paintings').waitFor()
  // The next answer stays in sight to its last line.
  await page.getByTestId('spineField').fill('what can I cook tonight')
  await page.keyboard.press('Enter')
  const end = talk.getByText('Shall I look for something near you?')
  // The screen is 640 high and the bar stands at its foot, so a last line above 560 is in sight. A
  // line without a box counts as 999, which is too low, and the poll goes on.
  await expect.poll(async () => (await end.boundingBox())?.y ?? 999).toBeLessThan(560)
  // Checked again when the page is at rest, since the line could pass through the right place and
  // slide away after.
  await settle(page)
  expect((await end.boundingBox())?.y).toBeLessThan(560)
  // Half a sentence waits there while a link shows another page.
  await page.getByTestId('spineField').fill('and for')
  // The link is handed to the running page and not loaded as an address, which would begin the app
  // anew and lose the half sentence.
  const link = `mirvak://profile/${sandbox.accounts.youssef.handle}`
  await page.evaluate(to => Reflect.get(globalThis, '__preview').links.set(to), link)
  await page.getByTestId('profileScreen').waitFor()
  expect(await page.getByTestId('spineCompose').count()).toBe(0)
  await page.keyboard.press('Escape')
  await talk.waitFor()
  await expect.poll(() => page.getByTestId('spineField').inputValue()).toBe('and for')
  // One more step back closes the conversation itself, and the explore page below is still there.
  await page.keyboard.press('Escape')
  await talk.waitFor({state: 'hidden'})
  await page.getByTestId('exploreTab-stays').waitFor()
  await close()
})
