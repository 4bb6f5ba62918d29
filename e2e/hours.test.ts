import type {Locator} from 'playwright-core'
import {afterAll, beforeAll, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const TUESDAY = 2

/** The next one but today, as a key. */
function nextTuesday() {
  const day = new Date()
  do day.setDate(day.getDate() + 1)
  while (day.getDay() !== TUESDAY)
  return [day.getFullYear(), day.getMonth() + 1, day.getDate()]
    .map(part => String(part).padStart(2, '0'))
    .join('-')
}

/** When the server has Karim's store close on that day. */
const closingTimes = () =>
  sandbox.diary.rules
    .filter(one => one.weekday === TUESDAY && one.seller_did === sandbox.accounts.karim.did)
    .map(({end_time}) => end_time)

test('a seller changes Tuesday, and buyers are offered the new times', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'karim', path: '/shop-home'})
  await page.getByRole('tab', {name: 'Hours'}).click()
  const tuesday = page.getByRole('group', {name: 'Tuesday'})
  const times = tuesday.getByLabel('Time', {exact: true})
  const shown = () => times.evaluateAll(all => all.map(one => (one as HTMLInputElement).value))
  await expect.poll(shown).toEqual(['09:00', '13:00', '14:00', '18:00'])

  await tuesday.getByRole('switch').click()
  await expect.poll(shown).toEqual([])
  await tuesday.getByRole('switch').click()
  await expect.poll(shown).toEqual(['09:00', '17:00'])
  await times.first().fill('13:00')
  await times.first().press('Enter')
  await expect.poll(shown).toEqual(['13:00', '17:00'])

  const buyer = await openPhone(sandbox, {
    as: 'amina',
    path: `/service/surf-lesson/book?date=${nextTuesday()}`,
  })
  const offered = buyer.page.getByRole('button', {name: /^\d{1,2}:\d\d/})
  await offered.first().waitFor()
  expect(await offered.first().textContent()).toMatch(/^(13:00|1:00)/)
  await buyer.close()

  await tuesday.getByRole('button', {name: 'Add hours on Tuesday'}).click()
  await expect.poll(shown).toEqual(['09:00', '17:00', '13:00', '17:00'])
  await times.nth(1).fill('12:00')
  await times.nth(1).press('Enter')
  await expect.poll(shown).toEqual(['09:00', '12:00', '13:00', '17:00'])

  // What shows has been asked for: the answer comes later.
  await expect.poll(closingTimes).toEqual(['17:00:00', '12:00:00'])
  const message = 'These hours are not possible'
  sandbox.faults.next('*/store-hours', {
    status: 409,
    method: 'POST',
    body: {success: false, error: {message, code: 'REFUSED'}},
  })
  await times.last().fill('20:00')
  await times.last().press('Enter')
  await page.getByText(message).waitFor()
  await expect.poll(shown).toEqual(['09:00', '12:00', '13:00', '17:00'])

  // What can't be meant is not even sent.
  sandbox.requests.length = 0
  await times.last().fill('12:00')
  await times.last().press('Enter')
  await page.getByText('Closing time must come after opening time.').waitFor()
  expect(await shown()).toEqual(['09:00', '12:00', '13:00', '12:00'])
  expect(sandbox.requests.filter(({method}) => method !== 'GET')).toEqual([])
  expect(problems.filter(text => !text.includes('409'))).toEqual([])
  await close()
})

test('a store closes for days, and opens again once the owner is sure', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'houda', path: '/shop-home'})
  await page.getByRole('tab', {name: 'Hours'}).click()
  const add = page.getByRole('button', {name: 'Add days off'})
  await add.click()
  await page.getByLabel('First day').fill('2031-02-30')
  await add.click()
  await page.getByText(/^Check the dates/).waitFor()
  await page.getByLabel('First day').fill('2031-08-03')
  await page.getByLabel('Last day').fill('2031-08-09')
  await page.getByLabel('Reason (optional)').fill('By the sea')
  await add.dblclick()
  await page.getByText('3 Aug – 9 Aug').waitFor()
  await expect.poll(() => page.getByText('By the sea').count()).toBe(1)

  // Nobody hears that it worked: the list tells.
  sandbox.faults.next('*/store-closures/*', {lose: true, method: 'DELETE'})
  await page.getByRole('button', {name: 'Remove 3 Aug – 9 Aug'}).click()
  await page.getByRole('button', {name: 'Remove days off'}).click()
  await page.getByText('No days off are planned.').waitFor()
  await close()
})

/** The times in it as they stand on the screen, from the right. */
const fromTheRight = (place: Locator) =>
  place.evaluate(element => {
    const texts = document.createTreeWalker(element, NodeFilter.SHOW_TEXT)
    const range = document.createRange()
    const found: {time: string; x: number}[] = []
    while (texts.nextNode()) {
      const text = texts.currentNode as Text
      for (const {0: time, index} of text.data.matchAll(/\d\d:\d\d/g)) {
        range.setStart(text, index)
        range.setEnd(text, index + time.length)
        found.push({time, x: range.getBoundingClientRect().x})
      }
    }
    return found.sort((one, other) => other.x - one.x).map(({time}) => time)
  })

test('in Arabic the opening time is read first, in words and where it is changed', async () => {
  sandbox.settings.IS_INTERNAL = 'true'
  const path = '/internal/gallery?part=Hours'
  const {page, close} = await openPhone(sandbox, {as: 'karim', language: 'ar', path})
  await page.getByRole('button', {name: /^الأربعاء/, expanded: false}).tap()
  const words = page.getByRole('button', {expanded: true})
  const fields = words.locator('xpath=following-sibling::*')
  await fields.waitFor()
  for (const place of [words, fields]) {
    expect(await fromTheRight(place)).toEqual(['09:00', '13:00', '14:00', '18:00'])
  }
  await close()
})
