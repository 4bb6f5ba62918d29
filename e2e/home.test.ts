import type {Page} from 'playwright-core'
import {afterAll, beforeAll, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {finger} from './finger'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
})
beforeEach(() => sandbox.faults.clear())
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const firstTile = (page: Page) => page.getByTestId('explore-suggested').getByRole('button').first()

test('the stories wait in the header while a tab has none, and a press there brings them back', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  const tab = (name: string) =>
    page.getByTestId('explorePage').getByRole('tab', {name, exact: true})
  const story = page.getByRole('button', {name: /’s stories$/}).first()
  await page.getByRole('tab', {name: 'Explore', exact: true}).click()
  await story.waitFor()
  await tab('Stays').click()
  await page.getByTestId('staysListYours').waitFor()
  await page.getByRole('button', {name: 'Back to the stories'}).click()
  await expect.poll(() => tab('All').getAttribute('aria-selected')).toBe('true')
  await page.getByRole('button', {name: 'Back to the stories'}).waitFor({state: 'hidden'})

  await page.getByRole('button', {name: 'New story'}).click()
  await page.getByTestId('homeCamera').waitFor()
  await page.keyboard.press('Escape')
  await page.getByTestId('homeCamera').waitFor({state: 'detached'})
  await story.click()
  await page.keyboard.press('Escape')
  expect(problems).toEqual([])
  await close()
})

test('the page’s tabs move into the header as they scroll away', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', language: 'ar', path: '/home'})
  await page.getByTestId('homeRoom-explore').click()
  await firstTile(page).waitFor()
  const tabs = page.getByTestId('homeHeader').getByRole('tab')
  const before = await tabs.count()
  await page.mouse.move(200, 500)
  await page.mouse.wheel(0, 600)
  await expect.poll(() => tabs.count()).toBeGreaterThan(before)
  await close()
})

test('a slow drag never leaves the stories half-way, and the header comes back with the next tab', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  await page.getByTestId('homeRoom-explore').click()
  await firstTile(page).waitFor()
  const explore = page.getByTestId('explorePage')
  const topOf = async (name: string) =>
    Math.round((await explore.getByRole('tab', {name, exact: true}).boundingBox())!.y)
  const header = async () => Math.round((await page.getByTestId('homeHeader').boundingBox())!.y)
  const rest = await topOf('All')
  const hand = await finger(page)
  await hand.drag([180, 600], [180, 550])
  await expect.poll(() => topOf('All')).toBeLessThan(rest - 20)
  await hand.lift()
  await expect.poll(() => topOf('All')).toBe(rest)

  await hand.drag([180, 700], [180, 300])
  await hand.lift()
  await expect.poll(header).toBeLessThan(-30)
  await hand.drag([300, 500], [60, 500])
  await hand.lift()
  await expect.poll(header).toBe(0)
  await close()
})

test('back from a thread leads to the room that one came from', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  await page.getByTestId('postText').first().click()
  await page.getByTestId('threadReplyTo').waitFor()
  await page.keyboard.press('Escape')
  await page.getByTestId('homeHeader').waitFor()
  // A pager that has lost its page says so after it is laid out again.
  await page.waitForTimeout(600)
  expect(await page.getByTestId('homeRoom-foryou').getAttribute('aria-selected')).toBe('true')
  await close()
})

test('the Tab key meets the header, the stories and the tabs before the posts, and the messages open', async () => {
  // No chat bubble, which would stand among them for as long as it is open.
  sandbox.faults.next('chat.zudi.convo.listConvos', {body: {convos: []}, times: 99})
  sandbox.faults.next('chat/convo/list', {body: {success: true, data: []}, times: 99})
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  await page.getByTestId('homeRoom-explore').click()
  await firstTile(page).waitFor()
  await page.getByRole('button', {name: 'Your stories'}).waitFor()
  await page.getByTestId('homeHeaderBack').focus()
  const names: string[] = []
  for (let at = 0; at < 5; at++) {
    await page.keyboard.press('Tab')
    const name = await page.evaluate(() => {
      const now = document.activeElement!
      return now.getAttribute('aria-label') ?? now.textContent ?? ''
    })
    names.push(name)
  }
  expect(names).toEqual(['Explore', 'For you', 'Watch', 'Messages', 'Your stories'])
  await page.getByRole('button', {name: 'Messages', exact: true}).tap()
  await page.getByText('The people who write to you appear here.').waitFor()
  await page.getByTestId('inboxAllMessages').click()
  await page.getByTestId('messagesScreen').waitFor()
  await close()
})

test('the chat bubble that opens by itself takes no press from the tabs that it lies over', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  const wide = await page.waitForFunction(() => {
    const peek = document.querySelector('[data-testid=chatPeek]')
    if (!peek?.textContent?.includes('Youssef B.')) return
    const {x, y, width, height} = peek.getBoundingClientRect()
    if (width < 200) return
    return {isPressed: peek.contains(document.elementFromPoint(x + width / 2, y + height / 2))}
  })
  expect(await wide.jsonValue()).toEqual({isPressed: false})
  await close()
})
