/*
 * Checks that the reader opens a text at the place where one stopped, and that a place it couldn't
 * learn isn't overwritten. The place is judged from both sides: by the words that stand below the
 * head of the reader, and by the progress reports in the sandbox's request log. Faults set in the
 * sandbox make answers fail, arrive without a part or wait. Each test starts with a new sandbox,
 * because reading changes what is stored.
 */
import type {Page} from 'playwright-core'
import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {callsTo} from '../sandbox/test-calls'
import {finger} from './finger'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
// How far one has read stays so.
beforeEach(async () => {
  sandbox = await openSandbox()
})
afterEach(() => sandbox.close())
afterAll(closeBrowser)

interface Report {
  scrollPct: number
  timeSpentSec: number
}

/**
 * Goes through the log anew at each call, so the list grows while the page reports. Emptying
 * `sandbox.requests` starts the count again.
 */
const reports = () =>
  sandbox.requests
    .filter(({method, path}) => method === 'POST' && path.endsWith('/library/progress'))
    .map(({body}) => body as Report)

/** What stands below the head of the reader, and how far down: its first words that can be read. */
const inFront = (page: Page) =>
  page
    .getByTestId('bookText')
    .last()
    .evaluate(text => {
      const head = 52
      const pieces = [...text.querySelectorAll('[dir=auto]')].map(piece => {
        const {top, bottom} = piece.getBoundingClientRect()
        return {words: piece.textContent ?? '', top, bottom}
      })
      // A paragraph from -300 to 80 still counts, as its end shows below the head at 52; one
      // without height doesn't. The top three are joined, so that a place isn't told by one short
      // line alone.
      const shown = pieces.filter(({top, bottom}) => bottom > head && bottom > top)
      const lines = shown.sort((one, other) => one.top - other.top).slice(0, 3)
      return {words: lines.map(({words}) => words).join(' / '), top: lines[0]?.top ?? 0}
    })

/** The text has taken the place of what stood over it. */
const opened = async (page: Page) => {
  await page.getByTestId('bookText').last().waitFor()
  await page.getByTestId('bookOpening').waitFor({state: 'detached'})
}

test('a book opens where one stopped, to the line, also after a restart and with larger letters', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: '/library'})
  const {drag, lift} = await finger(page)
  const goOn = page.getByTestId('continue-long-evening')
  await goOn.tap()
  await opened(page)
  const first = await inFront(page)
  // The place must hold still after opening, so it is compared again two seconds later.
  await page.waitForTimeout(2000)
  expect(await inFront(page)).toEqual(first)

  for (let pages = 0; pages < 3; pages++) {
    await drag([195, 650], [195, 250])
    await lift()
  }
  const left = await inFront(page)
  expect(left.words).not.toBe(first.words)
  // The same words must stand there, with less than 2 pixels between the tops: -120 and -121.5
  // pass, -120 and -122 don't.
  const isThere = async () => {
    await opened(page)
    const now = await inFront(page)
    expect(now.words).toBe(left.words)
    expect(Math.abs(now.top - left.top)).toBeLessThan(2)
  }
  await page.keyboard.press('Escape')
  // Waits for a report first, because the smallest of an empty list is `Infinity`, and the next
  // check would pass without one.
  await expect.poll(() => reports().length).toBeGreaterThan(0)
  // It was read to 0.42 before.
  expect(Math.min(...reports().map(({scrollPct}) => scrollPct))).toBeGreaterThan(0.42)
  await goOn.tap()
  await isThere()

  await page.reload()
  await goOn.tap()
  await isThere()
  await page.getByRole('button', {name: 'Letters and paper'}).tap()
  for (let steps = 0; steps < 3; steps++) {
    await page.getByRole('button', {name: 'Larger letters'}).tap()
  }
  // Larger letters break the lines elsewhere, so here the words are compared and not how far down
  // they stand.
  await expect.poll(async () => (await inFront(page)).words).toBe(left.words)
  expect(problems).toEqual([])
  await close()
})

test('a place that a text doesn’t tell comes from the list, and one that nobody tells is not lost', async () => {
  const {ask, backendToken} = callsTo(sandbox)
  const token = await backendToken('amina')
  const {data} = await ask('/api/v1/library/purchases', {token})
  const {downloadId} = data.find((bought: object) => JSON.stringify(bought).includes('Tisser'))
  // The id is encoded to fit into the slug: “a/b” would become `shelf:a%2Fb`. This stores a place
  // halfway through the bought book, which the end of the test relies on.
  const body = {
    documentSlug: `shelf:${encodeURIComponent(downloadId)}`,
    scrollPct: 0.5,
    timeSpentSec: 9,
  }
  await ask('/api/v1/library/progress', {token, body})

  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/library'})
  sandbox.faults.next('/api/v1/library/documents/long-evening', {without: 'progress', times: 9})
  await page.getByTestId('continue-long-evening').tap()
  await opened(page)
  // The title more than 1000 pixels above the window shows that the text opened far from its
  // beginning.
  const title = page.getByTestId('bookText').getByRole('heading').first()
  expect((await title.boundingBox())!.y).toBeLessThan(-1000)

  // Only reading the places fails. A report would still get through and be seen in the log.
  sandbox.faults.next('/api/v1/library/progress', {status: 500, method: 'GET', times: 99})
  // Loads the page anew, so that nothing the app held in memory can tell the place.
  await page.goto(new URL('/library/saved', page.url()).href)
  const book = page.getByRole('button', {name: /^Tisser dans le train/})
  await book.tap()
  await opened(page)
  const beginning = await inFront(page)
  // Emptied right before leaving, so that the log holds just what leaving sends. The half second
  // further down gives an unwanted report time to arrive, as there is nothing to wait for when
  // none comes.
  sandbox.requests.length = 0
  await page.keyboard.press('Escape')
  await page.getByTestId('bookText').waitFor({state: 'detached'})
  await page.waitForTimeout(500)
  expect(reports()).toEqual([])

  sandbox.faults.clear()
  await book.tap()
  await opened(page)
  // The book now opens elsewhere than at its beginning, so the stored half was not overwritten.
  expect(await inFront(page)).not.toEqual(beginning)
  await close()
})

test('the title of a text stands there before its words, and stays; a failure can be tried again', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/library'})
  const book = '/api/v1/library/documents/kiln'
  sandbox.faults.next(book, {status: 503, times: 9})
  const cover = page.getByRole('button', {name: 'Fire, Slowly'}).first()
  await cover.tap()
  const again = page.getByRole('button', {name: 'Try again'})
  await again.waitFor({timeout: 30_000})
  sandbox.faults.clear()
  // Held before the tap, so the title can be measured while its words are still missing. After
  // `letGo` its box must be the same in place and size.
  const held = sandbox.faults.hold(book)
  await again.tap()
  const title = page.getByRole('heading', {name: 'Fire, Slowly'}).last()
  const before = await title.boundingBox()
  held.letGo()
  await opened(page)
  expect(await title.boundingBox()).toEqual(before)
  await page
    .getByTestId('bookText')
    .getByText(/^The first thing my father taught me/)
    .first()
    .waitFor()
  await close()
})

test('a bought book whose link has run out opens, after one more question for it', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: '/library/saved'})
  const book = page.getByRole('button', {name: /^Tisser dans le train/})
  await book.waitFor()
  const asked = () =>
    sandbox.requests.filter(({path}) => path.endsWith('/library/purchases')).length
  // Counted once the book is listed, so that the question which filled the list is already in the
  // number.
  const before = asked()
  await book.tap()
  await opened(page)
  // What the library would draw above a text of its own belongs to this one.
  await page.getByTestId('bookText').getByRole('heading').first().waitFor()
  expect(asked()).toBe(before + 1)
  // The link that has run out may leave a problem with 403 behind; any other fails the test.
  expect(problems.filter(problem => !problem.includes('403'))).toEqual([])
  await close()
})
