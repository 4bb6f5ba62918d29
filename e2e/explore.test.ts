/*
 * Walks through the explore room of the home screen as a finger would: topics, towns, the business
 * and the people one follows. `openExplore` opens a phone in that room and adds a hand with swipes
 * that know the reading direction; small locators then tell which tab is in front, what its
 * sentence says and how far it is scrolled. All tests share one sandbox, whose faults and request
 * log let them shape answers and count what was asked. Faults for the first load are set before
 * the phone opens, and cleared after each test.
 */
import type {Page} from 'playwright-core'
import {afterAll, afterEach, beforeAll, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {finger} from './finger'
import {closeBrowser, openPhone, openSandbox, type PhoneOptions, settle} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
})
// Some tests ask for up to 99 faulty answers and use only a few; the rest would reach the next
// test.
afterEach(() => sandbox.faults.clear())
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

/**
 * The given options come last, so a test can replace the account or the path, as those with
 * `zineb` do.
 */
async function openExplore(options: PhoneOptions = {}) {
  const phone = await openPhone(sandbox, {as: 'amina', path: '/home', ...options})
  const {page} = phone
  await page.getByTestId('homeRoom-explore').click()
  const hand = await finger(page)
  const {width} = page.viewportSize()!
  // Swipes run between a tenth and nine tenths of the width: from 84 to 756 on a screen 840 wide.
  // Both ends keep off the very edge.
  const near = width * 0.1
  const far = width * 0.9
  const swipe = async (from: number, to: number) => {
    await hand.drag([from, 500], [to, 500])
    await hand.lift()
  }
  const isArabic = options.language === 'ar'
  return {
    ...phone,
    hand,
    // The next tab lies to the right in English and to the left in Arabic, so the finger moves the
    // opposite way in each.
    on: () => (isArabic ? swipe(near, far) : swipe(far, near)),
    back: () => (isArabic ? swipe(far, near) : swipe(near, far)),
  }
}

const tab = (page: Page, key: string) => page.getByTestId(`exploreTab-${key}`)
/**
 * Both conditions must hold for the same element, so this waits until that very tab is the chosen
 * one.
 */
const selected = (page: Page, key: string) =>
  tab(page, key).and(page.locator('[aria-selected=true]')).waitFor()
const sentence = (page: Page, words: string | RegExp) =>
  page.getByTestId('exploreHead').getByRole('heading', {name: words})
/**
 * A search by role passes over what is hidden from screen readers, so tiles under an open step
 * count as none.
 */
const tiles = (page: Page, key: string) => page.getByTestId(`explore-${key}`).getByRole('button')
/**
 * Rounded, so that parts of a pixel don't upset a comparison. Below zero the tab has gone out over
 * the top edge; without a box it counts as -1.
 */
const yOf = async (page: Page, key: string) =>
  Math.round((await tab(page, key).boundingBox())?.y ?? -1)

test('a topic is read as its sentence says, and stands as it was left', async () => {
  const {page, on, back, problems, close} = await openExplore()
  await tab(page, 'art').click()
  await sentence(page, 'Art, anywhere, this week').waitFor()
  // The fourth tile, counted from zero. Later checks for fewer than four rest on this week having
  // at least that many.
  await tiles(page, 'art').nth(3).waitFor()

  await sentence(page, /^Art/).getByText('this week').click()
  const step = page.getByTestId('tabStep')
  await step.getByText('This week').waitFor()
  // What it covers is out of reach for a screen reader, too.
  expect(await tiles(page, 'art').count()).toBe(0)
  // The tab stands alone, and closes the step.
  await page.getByTestId('exploreStep').click()
  await step.waitFor({state: 'detached'})
  await sentence(page, /^Art/).getByText('this week').click()
  await step.getByText('Today').click()
  await sentence(page, 'Art, anywhere, today').waitFor()
  // The count is polled, since the sentence can change before the posts of the shorter time have
  // come.
  await expect.poll(() => tiles(page, 'art').count()).toBeLessThan(4)

  // Only requests after this point count, so an earlier one can't pass for the search.
  const asked = sandbox.requests.length
  const field = page.getByPlaceholder('Ask or search')
  await field.fill('cat')
  await expect
    .poll(() => sandbox.requests.slice(asked).some(({query}) => query?.q === 'cat'))
    .toBe(true)
  await page.getByRole('button', {name: 'Close'}).last().click()
  // Closing the search brings back the topic with its choice of today, not the fuller week.
  await expect.poll(() => tiles(page, 'art').count()).toBeLessThan(4)

  await on()
  await selected(page, 'books')
  await back()
  await selected(page, 'art')
  await sentence(page, 'Art, anywhere, today').waitFor()
  // A sentence that waited beside the tab in front takes taps as well.
  await on()
  await selected(page, 'books')
  await sentence(page, /^Books/)
    .getByText('this week')
    .click()
  await step.getByText('This month').waitFor()
  expect(problems).toEqual([])
  await close()
})

test('who comes back later finds what is new, and what is typed is read from its beginning', async () => {
  const {page, hand, close} = await openExplore()
  // Counts the matching requests since the sandbox opened, those of earlier tests included. That
  // is why the test compares with a number taken before.
  const asked = (method: string, fits: (query: Record<string, string>) => boolean) =>
    sandbox.requests.filter(({path, query}) => path.endsWith(method) && fits(query ?? {})).length
  // Without a cursor it is the first page. Older pages loaded by scrolling don't count as a
  // refresh.
  const timelines = () => asked('getTimeline', ({cursor}) => !cursor)
  await tab(page, 'following').click()
  await tiles(page, 'following').nth(3).waitFor()
  const before = timelines()
  await tab(page, 'food').click()
  await tiles(page, 'food').nth(3).waitFor()
  await tab(page, 'following').click()
  await selected(page, 'following')
  // That nothing was asked can only be seen after giving a request time to go out.
  await settle(page, 2000)
  expect(timelines()).toBe(before)
  await tab(page, 'food').click()
  await selected(page, 'food')
  await page.evaluate(() => {
    // The real clock is kept under its own name first; the new function would otherwise call
    // itself without end.
    const now = Date.now.bind(Date)
    // Eleven minutes, 660,000 ms, pass for the page at once. The same return that asked nothing
    // before must now ask exactly once.
    Date.now = () => now() + 11 * 60_000
  })
  await tab(page, 'following').click()
  await expect.poll(timelines).toBe(before + 1)

  await tab(page, 'food').click()
  await selected(page, 'food')
  await settle(page, 2000)
  // Two drags of 600 pixels each, enough to take the tab's row out over the top.
  for (const _ of [1, 2]) {
    await hand.drag([180, 700], [180, 100])
    await hand.lift()
  }
  await expect.poll(() => yOf(page, 'food')).toBeLessThan(0)
  await page.getByRole('button', {name: 'Search'}).last().click()
  await page.getByPlaceholder('Ask or search').fill('bread')
  await sentence(page, /^Food/).waitFor()
  // Typing has to bring the page back to its top, so the row is on the screen again.
  await expect.poll(() => yOf(page, 'food')).toBeGreaterThan(0)
  await close()
})

test('a town is found by its first letters, and what there is to do there shows', async () => {
  const {page, close} = await openExplore({as: 'zineb'})
  await tab(page, 'do').click()
  await page.getByRole('button', {name: 'Choose a town'}).click()
  await page.getByPlaceholder('A town').fill('ess')
  await page.getByTestId('tabStep').getByText('Essaouira').click()
  // One character may stand between the word and the town, or none.
  await sentence(page, /^Do something in .?Essaouira/).waitFor()
  await page.getByTestId('doServices').getByText('Surf lesson').first().waitFor()
  await tiles(page, 'do').nth(3).waitFor()
  await close()
})

test('a bed’s town is found by what is typed in the bar, too', async () => {
  const {page, close} = await openExplore()
  await tab(page, 'stays').click()
  await sentence(page, /^Sleep/)
    .getByText('where?')
    .click()
  await page.getByTestId('spineField').fill('ess')
  await page.getByTestId('tabStep').getByText('Essaouira').click()
  await sentence(page, /^Sleep in .?Essaouira/).waitFor()
  // Picking the town also empties the bar, so the letters don't stay behind as a question.
  await expect.poll(() => page.getByTestId('spineField').inputValue()).toBe('')

  // Sent before the map has answered, they mean the same town.
  await sentence(page, /^Sleep/)
    .getByText(/Essaouira/)
    .click()
  await page.getByTestId('spineField').fill('marra')
  // Nothing is picked from the list here: the bare beginning of a name is sent and has to lead to
  // the town.
  await page.getByTestId('spineSend').click()
  await sentence(page, /^Sleep in .?Marrakech/).waitFor()
  await page.getByTestId('stay-roof-room').waitFor()
  await close()
})

test('where nothing was picked stands the reader’s town, and its end can be reached', async () => {
  // The empty list stands at both depths, `data.feed` and `feed`, so one body fits all three paths
  // below.
  const nothing = {success: true, data: {feed: []}, feed: []}
  for (const path of ['/api/v1/suggested', 'getFeedSkeleton', 'getFeed']) {
    sandbox.faults.next(`*${path}`, {body: nothing, times: 99})
  }
  const {page, hand, close} = await openExplore({as: 'zineb', height: 640})
  const key = `mirvak_account/${sandbox.accounts.zineb.did}/placeCity`
  // The stored value is JSON, so the town keeps its quotation marks inside the string. The key
  // holds the account's did, and the reload makes the app read it from the start.
  await page.evaluate(key => localStorage.setItem(key, '"Rabat"'), key)
  await page.reload()
  await page.getByTestId('homeRoom-explore').click()
  await page.getByTestId('exploreCommunity').getByText(/Rabat/).first().waitFor()
  const older = page.getByRole('button', {name: 'Older posts, too'})
  const bar = await page.getByRole('tab', {name: 'Orders'}).boundingBox()
  // Each try flicks 400 pixels further and then measures the lower edge of the button. It is
  // reached once that edge lies above the bar at the foot.
  await expect
    .poll(async () => {
      await hand.drag([180, 500], [180, 100])
      await hand.lift({flick: true})
      // A button that isn't there yet gives null after half a second. It then counts as 640, the
      // height of the screen, which is below the bar, and the flicking goes on.
      const box = await older.boundingBox({timeout: 500}).catch(() => null)
      return box ? box.y + box.height : 640
    })
    .toBeLessThan(bar!.y)
  await older.click()
  await close()
})

test.each(['en', 'ar'] as const)(
  'a finger turns the tabs both ways, and a page comes in from its top (%s)',
  async language => {
    const {page, hand, on, back, close} = await openExplore({language})
    await tab(page, 'art').click()
    await tiles(page, 'art').nth(3).waitFor()
    await settle(page, 2000)
    // Where the row stands when nothing is scrolled. Both pages are measured against it below.
    const rest = await yOf(page, 'art')
    await hand.drag([180, 700], [180, 300])
    await hand.lift()
    await expect.poll(() => yOf(page, 'art')).toBeLessThan(0)
    await on()
    await selected(page, 'books')
    await expect.poll(() => yOf(page, 'books')).toBe(rest)
    await back()
    await selected(page, 'art')
    // Art was scrolled when it was left, and still has to come in from its top.
    await expect.poll(() => yOf(page, 'art')).toBe(rest)

    // What the phone takes over in the middle turns no page.
    await hand.drag(language === 'ar' ? [40, 500] : [320, 500], [language === 'ar' ? 340 : 20, 500])
    // The finger has gone 300 pixels, far enough for a turn, but the touch is cancelled instead of
    // lifted.
    await hand.cancel()
    await settle(page, 500)
    await selected(page, 'art')

    // Beyond the last tab is the next room.
    await tab(page, 'suggested').click()
    await selected(page, 'suggested')
    await back()
    await page.getByTestId('homeCamera').waitFor()
    await close()
  },
)

test('the business has its parts in the place of the tabs, and its ways out', async () => {
  const {page, hand, on, back, close} = await openExplore({height: 640})
  // Matches only the chosen part, so waiting for it means waiting until that part is in front.
  const part = (name: RegExp) =>
    page.getByTestId('businessSections').getByRole('tab', {name, selected: true})
  const enter = async () => {
    await tab(page, 'business').click()
    await part(/^Today/).waitFor()
    await settle(page, 2000)
  }
  await tab(page, 'art').click()
  await selected(page, 'art')
  await enter()
  await on()
  await part(/^Products/).waitFor()
  await on()
  await part(/^Orders/).waitFor()
  // The way out names the tab from which the business was entered, and leads there.
  await page.getByRole('button', {name: 'Back to Art'}).click()
  await selected(page, 'art')

  // The part is kept; a swipe before the first one leads out.
  await tab(page, 'business').click()
  await part(/^Orders/).waitFor()
  // Orders is the third part: two swipes lead over Products to Today, and only the third leaves.
  await back()
  await back()
  await part(/^Today/).waitFor()
  await back()
  await selected(page, 'art')

  // Scrolled away, the row is called back under the header, which has the tabs as well.
  await enter()
  // Up by 400 pixels to hide the row, then down by 60: a short way back that calls the header
  // without reaching the top.
  const scrollAway = async () => {
    await hand.drag([180, 550], [180, 150])
    await hand.lift()
    await hand.drag([180, 300], [180, 360])
    await hand.lift()
  }
  await scrollAway()
  await page.getByRole('button', {name: 'Back to Art'}).last().click()
  await selected(page, 'art')
  await enter()
  await scrollAway()
  await page.getByTestId('homeHeader').getByRole('tab', {name: 'People I follow'}).click()
  await selected(page, 'following')

  await enter()
  // Another room can be opened straight from the business, without leaving it first.
  await page.getByTestId('homeRoom-foryou').click()
  await page.getByTestId('homeFeed').getByTestId('postText').first().waitFor()
  await close()
})

test('what was seen of the people one follows is gone with the next refresh', async () => {
  const {page, hand, close} = await openExplore()
  await tab(page, 'following').click()
  const first = page.getByTestId('explore-following').getByText('I have thread.')
  await first.waitFor()
  await selected(page, 'following')
  // The visit has to last a while before the scrolling, so that the post counts as seen.
  await settle(page, 2000)
  await hand.drag([180, 700], [180, 300])
  await hand.lift()
  // The header comes back, and with it the way to the top.
  await hand.drag([180, 300], [180, 380])
  await hand.lift()
  // Still there: it is the same visit.
  expect(await first.count()).toBe(1)
  // The way to the top also refreshes, and this is what removes the seen post.
  await page.getByRole('button', {name: 'Back to the stories'}).click()
  await first.waitFor({state: 'detached'})
  await close()
})

test('the tab in front stays there when other interests arrive', async () => {
  const {page, close} = await openExplore()
  await tab(page, 'art').waitFor()
  await settle(page, 1500)
  // Those of the last run hold until the answer is there.
  const preferences = [{$type: 'app.zudi.actor.defs#interestsPref', tags: ['books']}]
  const name = 'app.zudi.actor.getPreferences'
  // The first answer takes five seconds, which leaves time to enter the business before it comes.
  // The nine after it come at once and say the same, so later requests don't bring the old
  // interests back.
  sandbox.faults.next(name, {body: {preferences}, delayMs: 5000})
  sandbox.faults.next(name, {body: {preferences}, times: 9})
  // Listening starts before the reload, or a quick answer could be missed.
  const answered = page.waitForResponse(/actor\.getPreferences/)
  await page.reload()
  await page.getByTestId('homeRoom-explore').click()
  // Art is still there from the last run, although the answer on its way names only books.
  await tab(page, 'art').waitFor()
  await tab(page, 'business').click()
  await page.getByTestId('businessPage').waitFor()
  await answered
  await settle(page, 500)
  // The new interests have arrived, and the business must not have been pushed from the front.
  expect(await page.getByTestId('businessPage').isVisible()).toBe(true)
  await page.getByTestId('leaveBusiness').first().click()
  await selected(page, 'suggested')
  await expect.poll(() => tab(page, 'art').count()).toBe(0)
  await close()
})

test('a second tab pressed while the first one still comes in is the one in front', async () => {
  // So wide that the row stands still under the finger.
  const {page, hand, close} = await openExplore({width: 840})
  await tab(page, 'eat').click()
  await selected(page, 'eat')
  await settle(page, 1000)
  // Taps the middle of the tab by its place on the screen. A click from the library would first
  // wait until the tab stops moving, and the second press would come too late.
  const press = async (key: string) => {
    const {x, y, width, height} = (await tab(page, key).boundingBox())!
    await hand.tap([x + width / 2, y + height / 2])
  }
  // The one beside it, and one far away, which comes in from the side.
  for (const first of ['do', 'books']) {
    await press(first)
    // Short enough that the first page is still coming in when the second tab is pressed.
    await page.waitForTimeout(60)
    await press('stays')
    await settle(page, 1000)
    await selected(page, 'stays')
    // At zero the page lies flush with the left edge; a turn that stopped halfway would leave it
    // beside that.
    expect((await page.getByTestId('staysList').boundingBox())!.x).toBe(0)
  }
  await close()
})

test('a topic that does not load says so, and comes with the next try', async () => {
  // Both searches fail, so no other source can fill the topic.
  for (const path of ['app.zudi.feed.searchPosts', '/api/v1/feed/search'])
    sandbox.faults.next(path, {status: 500, times: 99})
  const {page, close} = await openExplore()
  await tab(page, 'books').click()
  const books = page.getByTestId('explore-books')
  await books.getByText('The posts could not be loaded').waitFor()
  // Cleared before the button is pressed, or the next try would get the same 500.
  sandbox.faults.clear()
  await books.getByRole('button', {name: 'Try again'}).click()
  await tiles(page, 'books').nth(3).waitFor()
  await close()
})
