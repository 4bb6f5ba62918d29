/*
 * Follows the bar at the foot of the screens: what it finds while one types, what the assistant
 * answers after Enter, and how each way back restores the step before. The tests share a sandbox
 * whose faults are cleared before each one, and open a phone of their own. On a phone the first
 * question has to be allowed or declined, and later ones go straight on, so `allow` is called once
 * and at that point. Several checks depend on where the thread is scrolled, which `place` reads
 * from the page.
 */
import type {Page} from 'playwright-core'
import {afterAll, beforeAll, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {closeBrowser, openPhone, openSandbox, settle} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
})
beforeEach(() => sandbox.faults.clear())
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const field = (page: Page) => page.getByTestId('spineField')
const thread = (page: Page) => page.getByTestId('askThread')
const profile = (page: Page) => page.getByTestId('profileFeed').last()
const asked = (page: Page, words: string) => thread(page).getByText(words, {exact: true}).last()
const allow = (page: Page) => page.getByRole('button', {name: 'Allow'}).click()
/**
 * The thread itself is not what scrolls, but one of its children; the others report 0. Of 0, 260
 * and 0 the result is 260. A thread without children would give minus infinity, so it must be
 * filled first.
 */
const place = (page: Page) =>
  thread(page).evaluate(view => Math.max(...[...view.children].map(({scrollTop}) => scrollTop)))

test('over a thread the bar searches, finds people, and answers; each step leads back', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  await page.getByTestId('postText').first().click()
  await page.getByTestId('threadReplyTo').waitFor()
  await page.getByTestId('spineDoor').click()
  await page.getByTestId('spineAsk').click()
  await field(page).fill('kar')
  await page.getByRole('button', {name: 'Search for “kar”'}).waitFor()
  await page.getByTestId('spinePost').waitFor()

  // Who was found opens, and what was typed is there after.
  await page.getByTestId('askPerson').first().click()
  await profile(page).waitFor()
  await page.getByTestId('spineAsk').waitFor()
  await page.keyboard.press('Escape')
  await page.getByTestId('askPerson').first().waitFor()
  expect(await field(page).inputValue()).toBe('kar')

  await field(page).fill('tea')
  await field(page).press('Enter')
  await allow(page)
  await thread(page).getByText('Shall I look for something near you?').waitFor()
  await thread(page).getByTestId('askPosts').getByRole('button').first().waitFor()
  await field(page).fill('haircut')
  await field(page).press('Enter')
  await thread(page).getByText('A haircut between two paintings').first().waitFor()

  // The thread has to stand beyond 200 before the wheel turns it back by 150. That leaves more
  // than 50, clear of the very top, where a thread that forgot its place might begin too.
  await expect.poll(() => place(page)).toBeGreaterThan(200)
  await settle(page)
  // Further up, clear of the head: a press on what it covers would scroll by itself.
  await page.mouse.move(200, 400)
  await page.mouse.wheel(0, -150)
  const person = thread(page).getByRole('button', {name: 'Karim Ouali'})
  await expect.poll(() => place(page)).toBeLessThan(200)
  // A trial does everything but the click: it waits until the button can be pressed and scrolls to
  // it if needed. So the place is measured after such a scroll, and the real click moves nothing
  // more.
  await person.click({trial: true})
  const before = await place(page)
  expect(before).toBeGreaterThan(50)

  // Two quick taps open one screen.
  await person.dblclick()
  await profile(page).waitFor()
  await thread(page).waitFor({state: 'detached'})
  await page.keyboard.press('Escape')
  await asked(page, 'haircut').waitFor()
  // Zero digits allow a difference of less than half a pixel, since a scroll place can be a
  // fraction.
  await expect.poll(() => place(page)).toBeCloseTo(before, 0)

  // One step back takes away one question: "haircut" goes and "tea" is in front again.
  await page.keyboard.press('Escape')
  await expect.poll(() => thread(page).getByText('haircut').count()).toBe(0)
  await asked(page, 'tea').waitFor()
  // The second of two quick taps is not for the way back of the screen below.
  await page.getByTestId('askDoor').dblclick()
  await thread(page).waitFor({state: 'detached'})
  // Time for a second tap that went through to close the thread below as well.
  await page.waitForTimeout(400)
  await page.getByTestId('threadReplyTo').waitFor()
  expect(problems).toEqual([])
  await close()
})

test('a failed answer and failed posts can be tried again; a closed ask writes nothing more', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina'})
  // Nine failures are more than one attempt needs, so the search stays broken until the faults are
  // cleared below.
  sandbox.faults.next('*/search/similar', {status: 500, times: 9})
  await page.getByTestId('spineAsk').click()
  // The answer fails because of this word and not because of the fault: it fails again after the
  // faults are cleared, while the search for posts recovers.
  await field(page).fill('fail')
  await field(page).press('Enter')
  await allow(page)
  await thread(page).getByText('I could not find an answer. Please try again.').waitFor()
  await thread(page)
    .getByText(/The search did not work/)
    .waitFor()
  sandbox.faults.clear()
  // Two buttons have this name by now, and the last one belongs to the posts. Once it has worked a
  // single one is left, which is why the next press can do without `last`.
  await thread(page).getByRole('button', {name: 'Try again'}).last().click()
  await thread(page).getByRole('button', {name: 'Search for “fail”'}).waitFor()
  await thread(page).getByRole('button', {name: 'Try again'}).click()
  await thread(page).getByText('I could not find an answer. Please try again.').waitFor()
  // The exact match leaves out the button that has the word in its name. The two that count are
  // the question and its second attempt.
  expect(await thread(page).getByText('fail', {exact: true}).count()).toBe(2)

  // The answer to this word comes in pieces. Waiting for its beginning alone makes sure that it is
  // still being written in the next steps.
  await field(page).fill('slow')
  await field(page).press('Enter')
  await thread(page)
    .getByText(/^I am in no/)
    .waitFor()
  // What is typed meanwhile waits.
  await field(page).fill('tea')
  await field(page).press('Enter')
  expect(await field(page).inputValue()).toBe('tea')
  // Closes the question that is still being answered, which leads back to "fail". The field keeps
  // "tea", so the Enter that follows sends it without typing.
  await page.getByTestId('askDoor').click()
  await asked(page, 'fail').waitFor()
  await field(page).press('Enter')
  await thread(page).getByText('Shall I look for something near you?').waitFor()
  // The rest of the slow answer had as long to arrive as the whole answer to "tea" took. If it was
  // still written after the close, it would be here.
  expect(
    await thread(page)
      .getByText(/in no hurry/)
      .count(),
  ).toBe(0)
  await close()
})

test('who keeps the words from the assistant finds what there is, and is not asked again', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', width: 360, height: 640})
  // The log has the questions of the earlier tests, and the check at the end expects none at all.
  sandbox.requests.length = 0
  const search = async (words: string) => {
    await page.getByTestId('spineAsk').click()
    await field(page).fill(words)
    await field(page).press('Enter')
  }
  // An earlier page of results may still be in the document, so the last one is read. Its field
  // shows which words were really searched for.
  const results = (words: string) =>
    expect
      .poll(() =>
        page.getByTestId('mirvakSearchResults').last().getByRole('textbox').first().inputValue(),
      )
      .toBe(words)
  await search('bread')
  await page.getByRole('button', {name: 'Not now'}).click()
  await results('bread')
  expect(await thread(page).count()).toBe(0)
  await page.keyboard.press('Escape')
  // The refusal is remembered: no button is pressed this time, and the results have to come by
  // themselves.
  await search('tea')
  await results('tea')
  expect(await page.getByText('May the assistant see this?').count()).toBe(0)
  expect(sandbox.requests.filter(({path}) => path.includes('/ai/stream'))).toEqual([])
  expect(problems).toEqual([])
  await close()
})

test('a time that is chosen under the answer brings the yes to it above the bar', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', width: 360, height: 640})
  await page.getByTestId('spineAsk').click()
  await field(page).fill('a haircut')
  await field(page).press('Enter')
  await allow(page)
  await page.getByRole('button', {name: 'See the times'}).last().click()
  // Matches names that begin with a time, such as 9:30 or 14:05, whatever follows.
  const times = page.getByRole('button', {name: /^\d{1,2}:\d\d/})
  await times.last().click()
  const book = page.getByRole('button', {name: 'Book', exact: true})
  // The upper edge of the bar. The button has to end above it: at 480 with a height of 44 it ends
  // at 524, which passes for a bar at 560. It is polled because the page is still moving.
  const bar = (await field(page).boundingBox())!.y
  await expect
    .poll(async () => {
      const {y, height} = (await book.boundingBox())!
      return y + height
    })
    .toBeLessThan(bar)
  expect(problems).toEqual([])
  await close()
})

test('what typed words can become stays open for whoever goes there by a keyboard', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  await page.getByTestId('spineAsk').click()
  await field(page).fill('tea')
  // Moves the focus without a press, as a keyboard would, and so takes it out of the field. What
  // was offered for the words must outlast that.
  await page.getByRole('button', {name: 'Search for “tea”'}).focus()
  // Longer than a press beside the field takes its focus for.
  await page.waitForTimeout(400)
  await page.keyboard.press('Enter')
  await page.getByTestId('searchResultsField').waitFor()
  expect(problems).toEqual([])
  await close()
})
