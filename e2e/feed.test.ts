import type {Page} from 'playwright-core'
import {afterAll, beforeAll, beforeEach, expect, test} from 'vitest'
import {Agent} from '@/atproto/agent'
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

const openFeed = async (name = 'Following') => {
  const phone = await openPhone(sandbox, {as: 'amina', path: '/home'})
  await phone.page.getByRole('tab', {name, exact: true}).click()
  return phone
}
const postOf = (page: Page, name: string) => page.getByTestId(`feedItem-by-${name}`).first()

/** Scrolls the feed as a wheel does, and gives how far down it stands then. */
const scroll = async (page: Page, points: number) => {
  await page.mouse.move(200, 500)
  await page.mouse.wheel(0, points)
  await page.waitForTimeout(400)
}
const topOf = async (page: Page, text: string) =>
  Math.round((await page.getByText(text).first().boundingBox())?.y ?? Number.NaN)

test('what one likes and reposts, and what one takes back, still holds after a new start', async () => {
  const {page, close} = await openFeed()
  const rowOf = (text: string) =>
    page
      .getByTestId(/^feedItem-by-/)
      .filter({hasText: text})
      .first()
  const post = rowOf('I found the second page')
  const other = rowOf('Somebody write this down')
  const press = (row: typeof post, name: string) =>
    row.getByRole('button', {name, exact: true}).click()

  await press(post, 'Like')
  await press(post, 'Repost')
  await press(other, 'Like')
  await press(other, 'Unlike')
  await other.getByRole('button', {name: 'Like', exact: true}).waitFor()
  await page.waitForLoadState('networkidle')

  await page.reload()
  await post.getByRole('button', {name: 'Unlike', exact: true}).waitFor()
  await post.getByRole('button', {name: 'Undo repost', exact: true}).waitFor()
  await other.getByRole('button', {name: 'Like', exact: true}).waitFor()

  // Turned into a tablet, it keeps posts in a column in the middle.
  await page.setViewportSize({width: 1000, height: 700})
  const sides = async () => {
    const {x, width} = (await post.boundingBox())!
    return [Math.round(x), Math.round(width)]
  }
  await expect.poll(sides).toEqual([163, 675])
  await close()
})

test('a comment is counted under its post at once', async () => {
  const {page, close} = await openFeed()
  // By its words: rows that a list takes again stand in another order in the page.
  const comments = page
    .getByTestId('feedItem-by-omar.mirvak.test')
    .filter({hasText: 'Somebody write this down'})
    .getByTestId('replyBtn')
  const before = Number(await comments.textContent())
  await comments.click()
  await page.getByRole('textbox', {name: 'Your comment'}).fill('The goat was invited.')
  await page.getByRole('button', {name: 'Send the comment'}).click()
  await page.getByText('The goat was invited.').first().waitFor()
  await page.keyboard.press('Escape')
  await expect.poll(async () => Number(await comments.textContent())).toBe(before + 1)
  await close()
})

test('back from a post, the feed stands where it was', async () => {
  const {page, close} = await openFeed()
  await postOf(page, 'omar.mirvak.test').waitFor()
  for (let i = 0; i < 4; i++) await scroll(page, 700)
  const text = page.getByTestId('postText')
  // Rows above it may still find their height, or come.
  await settle(page)
  let seen = ''
  await expect
    .poll(async () => {
      seen = await text.evaluateAll(
        texts =>
          texts.find(one => {
            const {top} = one.getBoundingClientRect()
            return top > 300 && top < 700 && one.textContent
          })?.textContent ?? '',
      )
      return seen
    })
    .not.toBe('')
  const place = await topOf(page, seen)
  await page.getByText(seen).first().click()
  await expect.poll(() => page.getByTestId('homeFeed').isVisible()).toBe(false)
  await page.keyboard.press('Escape')
  await page.getByTestId('homeFeed').waitFor()
  await expect.poll(() => topOf(page, seen)).toBe(place)
  await close()
})

test('who asks for the new posts from far down sees them at the top', async () => {
  const {page, close} = await openFeed()
  await page.clock.install()
  await page.reload()
  await postOf(page, 'omar.mirvak.test').waitFor()
  for (let i = 0; i < 4; i++) await scroll(page, 700)
  const {did, handle, password} = sandbox.accounts.omar
  const omar = new Agent({service: String(sandbox.settings.MIRVAK_SERVICE)})
  await omar.login({identifier: handle, password})
  await omar.call('com.atproto.repo.createRecord', {
    repo: did,
    collection: 'app.zudi.feed.post',
    record: {
      $type: 'app.zudi.feed.post',
      text: 'The goat is here',
      createdAt: new Date().toISOString(),
    },
  })
  // The feed looks for newer posts once a minute.
  await page.clock.fastForward(61_000)
  await page.getByRole('button', {name: 'Load new posts'}).click()
  await expect.poll(() => topOf(page, 'The goat is here')).toBeLessThan(260)
  await page.waitForTimeout(500)
  expect(await topOf(page, 'The goat is here')).toBeGreaterThan(100)
  await close()
})

test('posts that come while another page is in front count as seen when they are', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/settings'})
  let heard = 0
  page.on('request', request => {
    if (request.url().endsWith('sendInteractions')) heard++
  })
  await page.clock.install()
  let answer = () => {}
  const isAsked = new Promise<void>(asked =>
    page.route(/getFeedSkeleton/, async route => {
      await new Promise<void>(resolve => {
        answer = resolve
        asked()
      })
      await route.continue()
    }),
  )
  await page.goto(page.url().replace('/settings', '/home'))
  await isAsked
  await page.getByTestId('v1Seat-you').click()
  await page.getByTestId('v1Seat-you').and(page.locator('[aria-selected=true]')).waitFor()
  answer()
  const post = page.getByTestId(/^feedItem-by-/).first()
  await post.waitFor({state: 'attached'})
  await page.waitForTimeout(1000)
  await page.clock.runFor(11_000)
  expect(heard).toBe(0)

  await page.keyboard.press('Escape')
  await post.waitFor()
  await scroll(page, 900)
  await page.waitForTimeout(1000)
  await page.clock.runFor(11_000)
  await expect.poll(() => heard).toBeGreaterThan(0)
  await close()
})

test('a feed that fails, and a next page that fails, load when one tries again', async () => {
  sandbox.faults.next('app.zudi.feed.getTimeline', {status: 500})
  const {page, close} = await openFeed()
  await page.getByRole('button', {name: 'Try again'}).click()
  await postOf(page, 'omar.mirvak.test').waitFor()

  sandbox.faults.next('app.zudi.feed.getTimeline', {status: 500})
  const retry = page.getByRole('button', {name: 'More posts could not be loaded'})
  for (let i = 0; i < 40 && !(await retry.isVisible()); i++) await scroll(page, 900)
  await retry.click()
  await retry.waitFor({state: 'hidden'})
  await close()
})
