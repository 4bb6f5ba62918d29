/*
 * Opens threads in a browser and checks what the reader sees: that places on the screen hold
 * still, that replies go out, and that a failed thread can be loaded again. Most tests first look
 * up a post by asking the sandbox's server directly, then turn it into a path at which the phone
 * opens. The sandbox is shared and not reset between tests, so replies and saved posts stay for
 * those that follow.
 */
import type {Page} from 'playwright-core'
import {afterAll, beforeAll, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import type {PostView} from '../src/atproto/lexicon/feed'
import type {ThreadItem} from '../src/atproto/lexicon/unspecced'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const WORKSHOP = 'Workshop dates for spring'

/**
 * Asks the server from the test process, past the page, so the result doesn't depend on what the
 * app has loaded. `Answer` is the caller's word for the shape; the JSON is not checked against it.
 */
async function ask<Answer>(method: string, params: Record<string, string>): Promise<Answer> {
  const address = `${sandbox.settings.PUBLIC_APPVIEW}/xrpc/${method}?${new URLSearchParams(params)}`
  return (await fetch(address)).json()
}

/** A post by its author and how it begins. */
async function findPost(actor: string, text: string): Promise<PostView> {
  const {feed} = await ask<{feed: {post: PostView}[]}>('app.zudi.feed.getAuthorFeed', {
    actor: sandbox.accounts[actor].did,
    limit: '100',
  })
  return feed.map(({post}) => post).find(post => textOf(post).startsWith(text))!
}

const textOf = (post: PostView) => (post.record as {text: string}).text
const pathOf = ({uri, author}: PostView) => `/profile/${author.handle}/post/${uri.split('/').pop()}`

/**
 * A thread opened from another leaves the older one in the page beneath it, so the last screen is
 * the one in front.
 */
const screen = (page: Page) => page.getByTestId('postThreadScreen').last()
const topOf = async (page: Page, text: string) =>
  (await page.getByText(text).first().boundingBox())?.y

test('a post opens out of its card, and back leads to the same place', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  await page.getByTestId('postText').first().waitFor()
  // The wheel acts on what lies under the pointer, so the pointer has to be over the list first.
  await page.mouse.move(200, 400)
  await page.mouse.wheel(0, 600)
  const scrolled = () =>
    page.evaluate(() => {
      // Climbs from a post to the nearest ancestor that has been scrolled. Before the wheel takes
      // effect there is none, the result is undefined, and the poll goes on.
      let view = document.querySelector('[data-testid=postText]')
      while (view && !view.scrollTop) view = view.parentElement
      return view?.scrollTop
    })
  await expect.poll(scrolled).toBe(600)
  // One that stands whole on the screen.
  const find = () =>
    page.evaluate(() => {
      const all = [...document.querySelectorAll('[data-testid=postText]')]
      return all.find(words => {
        const {top, bottom} = words.getBoundingClientRect()
        return top > 150 && bottom < 600
      })?.textContent
    })
  await expect.poll(find).toBeTruthy()
  const text = (await find())!.slice(0, 40)
  const before = await topOf(page, text)
  const flight = page.getByTestId('photoFlight')
  // The flying picture is there for a short while, so the wait for it is set up before the tap and
  // awaited after it.
  const flown = flight.waitFor({state: 'attached'})
  await page.getByText(text).first().click()
  await flown
  await flight.waitFor({state: 'detached'})
  await screen(page).getByText(text).waitFor()
  await screen(page).getByRole('button', {name: 'Save', exact: true}).first().click()
  await screen(page).getByRole('button', {name: 'Remove from saved'}).first().waitFor()
  await page.keyboard.press('Escape')
  await screen(page).waitFor({state: 'detached'})
  // Back has to restore the very same height on the screen, not just show the post again.
  await expect.poll(() => topOf(page, text)).toBe(before)
  // Saved inside the thread, the post must show as saved on its card as well.
  await page.getByRole('button', {name: 'Remove from saved'}).first().waitFor()
  expect(problems).toEqual([])
  await close()
})

test('a reply keeps its place while what it answers loads above it', async () => {
  const workshop = await findPost('amina', WORKSHOP)
  const {thread} = await ask<{thread: ThreadItem[]}>('app.zudi.unspecced.getPostThreadV2', {
    anchor: workshop.uri,
    below: '10',
  })
  // Entries that carry no post are dropped; the others keep their depth next to their post.
  const posts = thread.flatMap(({depth, value}) => ('post' in value ? [{depth, ...value}] : []))
  // Picks the deepest reply, and the earlier one when two are equally deep. A depth above 2 makes
  // sure that there are parents to load above it.
  const {depth, post} = posts.reduce((one, other) => (other.depth > one.depth ? other : one))
  expect(depth).toBeGreaterThan(2)

  const {page, close} = await openPhone(sandbox, {as: 'amina', path: pathOf(workshop)})
  const reply = page.getByText(textOf(post)).first()
  await page.mouse.move(200, 400)
  await expect
    .poll(async () => {
      await page.mouse.wheel(0, 300)
      return reply.isVisible()
    })
    .toBe(true)
  await reply.click()
  // Where it stands in each frame, from its first to long after its parents have come.
  const places = await page.evaluate(async text => {
    // Holds each different height at which the reply was seen, in whole pixels: 212.4 and 211.6
    // both count as 212. A jump of 80 would add a second entry and fail the test.
    const seen = new Set<number>()
    const end = performance.now() + 2500
    while (performance.now() < end) {
      await new Promise(requestAnimationFrame)
      const [list, ...below] = [
        ...document.querySelectorAll('[data-testid=postThreadList]'),
      ].reverse()
      // With a single list in the page, the reply's own thread hasn't opened yet, and a reading
      // would measure the old one.
      if (!below.length) continue
      const words = [...list.querySelectorAll('[data-testid=postText]')]
      const own = words.findLast(({textContent}) => textContent === text)
      const place = own?.getBoundingClientRect()
      if (place?.height) seen.add(Math.round(place.top))
    }
    return [...seen]
  }, textOf(post))
  expect(places).toHaveLength(1)
  // Scrolling up shows that the parents did arrive. Without this, a reply that stood still because
  // nothing loaded would pass.
  await page.mouse.wheel(0, -6000)
  await screen(page).getByText(WORKSHOP).waitFor()
  await close()
})

test('a thread can be read as a tree, and answered', async () => {
  const post = await findPost('amina', WORKSHOP)
  const {page, problems, close} = await openPhone(sandbox, {as: 'youssef', path: pathOf(post)})
  await page.getByRole('button', {name: 'Order of the replies'}).click()
  await page.getByRole('menuitem', {name: 'Tree'}).click()
  await page.getByTestId('threadReplyTo').click()
  await page.getByRole('textbox', {name: 'Your reply'}).fill('Two places, please. #spring')
  await page.getByRole('button', {name: 'Send the reply'}).click()
  // The field holds the same words until the reply is sent.
  const reply = page.getByTestId('postText').filter({hasText: 'Two places, please.'})
  await reply.waitFor()
  await expect.poll(() => reply.count()).toBe(1)
  const {thread} = await ask<{thread: ThreadItem[]}>('app.zudi.unspecced.getPostThreadV2', {
    anchor: post.uri,
    below: '1',
    branchingFactor: '50',
  })
  // The hashtag has to be stored as a tag, without its `#`, and not just as words in the text. The
  // higher branching factor makes room for the new reply among the others.
  expect(JSON.stringify(thread)).toContain('"tag":"spring"')
  expect(problems).toEqual([])
  await close()
})

test('what is answered stands above the keyboard, even at the end of a thread', async () => {
  const post = await findPost('amina', WORKSHOP)
  const size = {width: 360, height: 640}
  const {page, close} = await openPhone(sandbox, {as: 'youssef', path: pathOf(post), ...size})
  await page.mouse.move(200, 400)
  const last = screen(page)
    .getByTestId(/^postThreadItem-by/)
    .filter({hasText: 'We provide things.'})
  await expect
    .poll(async () => {
      await page.mouse.wheel(0, 300)
      return last.isVisible()
    })
    .toBe(true)
  await last.getByRole('button', {name: /^Reply/}).click()
  const field = page.getByRole('textbox', {name: 'Your reply'})
  await field.waitFor()
  await page.evaluate('__preview.keyboard.set(280)')
  const room = async () => {
    const [answered, writing] = await Promise.all([last.boundingBox(), field.boundingBox()])
    // The gap between the lower edge of the answered post and the top of the field. A post at 200
    // that is 80 high and a field at 300 leave 20; a negative number means that they overlap.
    return writing!.y - answered!.y - answered!.height
  }
  await expect.poll(room).toBeGreaterThan(0)
  await close()
})

test('a reply that goes out leaves the field open in which the next one is written', async () => {
  const post = await findPost('amina', WORKSHOP)
  const {page, close} = await openPhone(sandbox, {as: 'omar', path: pathOf(post)})
  const held = sandbox.faults.hold('com.atproto.repo.applyWrites')
  const field = page.getByRole('textbox', {name: 'Your reply'})
  await page.getByTestId('threadReplyTo').click()
  await field.fill('See you there.')
  await page.getByRole('button', {name: 'Send the reply'}).click()
  // The first reply must be on its way before its field is closed and the next one begun; its
  // answer is let go once the new words are written.
  await held.arrived
  await page.getByRole('button', {name: 'Close the reply'}).click()
  const other = screen(page)
    .getByTestId(/^postThreadItem-by/)
    .nth(1)
  await other.getByRole('button', {name: /^Reply/}).click()
  await field.fill('And you')
  held.letGo()
  await page.getByText('Your reply is out').waitFor()
  // Leaves time for a late clearing of the field, which would wipe the new words.
  await page.waitForTimeout(500)
  expect(await field.inputValue()).toBe('And you')
  await close()
})

test('a thread that fails can be asked for again', async () => {
  const post = await findPost('lea', 'Quelqu’un connaît')
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: pathOf(post)})
  await page.getByTestId('postThreadScreen').getByText(textOf(post)).waitFor()
  // Nine failures in a row, so that attempts the app makes by itself fail too and the button has
  // to appear. They are cleared before it is tapped.
  sandbox.faults.next('app.zudi.unspecced.getPostThreadV2', {status: 500, times: 9})
  await page.reload()
  const again = page.getByRole('button', {name: 'Try again'})
  await again.waitFor()
  sandbox.faults.clear()
  await again.click()
  await page.getByTestId('postThreadScreen').getByText(textOf(post)).waitFor()
  await close()
})
