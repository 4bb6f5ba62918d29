/*
 * Answers the questions of opening a shop on a phone's page and then compares the screens with
 * what the sandbox has stored. Every test gets a fresh sandbox, because an opened shop would stay
 * with the account, while the browser is shared and closed at the end. Refusals and delays are
 * queued in the sandbox just before the tap whose request should meet them.
 */
import type {Page} from 'playwright-core'
import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {reopen} from './app'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeEach(async () => {
  sandbox = await openSandbox()
})
afterEach(() => sandbox.close())
afterAll(() => closeBrowser())

const SAVE = '/api/v1/commerce/onboarding'
const FINISH = `${SAVE}/finish`

const next = (page: Page) => page.getByTestId('onboardingV2Next').click()
/**
 * Runs inside the page, so what comes back is a copy of the list at that moment, and later shares
 * need another call.
 */
const shared = (page: Page) =>
  page.evaluate(() => (globalThis as unknown as {__preview: {shared: object[]}}).__preview.shared)

test('a shop opens in a few answers, with prices that were not saved at first', async () => {
  const timeZone = 'Africa/Casablanca'
  const {page, close} = await openPhone(sandbox, {as: 'zineb', path: '/sell', timeZone})
  await page.getByTestId('onboardingV2What-salon').click()
  await next(page)
  await page.getByTestId('onboardingV2Name').fill('Chez Zineb')
  // The second tap answers no other question.
  await page.getByTestId('onboardingV2Next').dblclick()
  await page.getByTestId('onboardingV2Item-0').fill('Haircut')
  await next(page)
  const price = page.getByTestId('onboardingV2Price-0')
  // The expected text has a full stop right after the 1, which "MAD 1,000" would not match: the
  // comma is not read as a thousands separator.
  await price.fill('1,000')
  await page.getByText('You get MAD 1.').waitFor()
  // Ninety in Arabic-Indic digits, which have to be accepted as a price too. Filling replaces the
  // 1,000.
  await price.fill('٩٠')
  sandbox.faults.next(SAVE, {status: 500})
  await next(page)

  await page.getByTestId('onboardingV2MoneyOpt-cash').waitFor()
  sandbox.faults.next(FINISH, {status: 500})
  await next(page)
  await page.getByRole('heading', {name: 'Chez Zineb is not open yet'}).waitFor()
  await page.getByTestId('openingRetry').dblclick()
  await page.getByRole('heading', {name: 'Chez Zineb is open'}).waitFor()
  await page.getByText('People can book 1 service from now on.').waitFor()
  // One finish was refused and the retry was tapped twice, yet exactly one shop may come of it.
  expect(sandbox.studio.of(sandbox.accounts.zineb.did).length).toBe(1)

  await page.getByTestId('openingPost-1').click()
  const composer = page.getByTestId('composePostView')
  await composer.getByText('You can book this at Chez Zineb now: Haircut.').first().waitFor()
  await page.keyboard.press('Escape')
  await page.getByRole('button', {name: 'Discard'}).click()
  await page.getByTestId('openingShop').click()
  await page.getByTestId('shopHead').getByText('Chez Zineb').waitFor()

  // Who has a shop can't overwrite it here.
  await reopen(page, '/sell')
  await page.getByTestId('openAlready').waitFor()
  await close()
})

test('who goes back while an answer is saved opens no shop', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'zineb', path: '/sell'})
  await page.getByTestId('onboardingV2What-stay').click()
  await next(page)
  await page.getByTestId('onboardingV2Name').fill('Dar Zineb')
  await next(page)
  await page.getByTestId('onboardingV2Item-0').waitFor()
  await next(page)
  await page.getByTestId('onboardingV2MoneyOpt-cash').waitFor()
  // The answer is held for a second, so that going back happens while the save is still under way.
  sandbox.faults.next(SAVE, {delayMs: 1000})
  // Listening starts before the tap, so the answer can't slip by. The finish path ends differently
  // and is not taken for it.
  const saved = page.waitForResponse(reply => reply.url().endsWith(SAVE))
  await next(page)
  await page.keyboard.press('Escape')
  await page.getByTestId('onboardingV2Item-0').waitFor()
  await saved
  // Gives the late answer time to do harm: if it still led onwards, the question would be gone or
  // a shop would exist by the checks below.
  await page.waitForTimeout(300)
  expect(await page.getByTestId('onboardingV2Item-0').count()).toBe(1)
  expect(sandbox.studio.of(sandbox.accounts.zineb.did)).toEqual([])
  await close()
})

test('a shop is handed on by its card', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: '/shop-home'})
  const link = 'mirvak.test/store/amina.mirvak.test'
  await page.getByTestId('shareShop').click()
  await page.getByTestId('shopCard').getByText(link).waitFor()
  await page.getByTestId('shopShareCopy').click()
  await page.getByText('Link copied').waitFor()
  await page.getByTestId('shopShareLink').click()
  // Exactly one entry, though the link was copied before: copying does not count as sharing.
  await expect
    .poll(() => shared(page))
    .toEqual([{message: `Bowls by Amina is open: https://${link}`}])
  await page.getByTestId('shopSharePicture').click()
  await expect.poll(() => shared(page)).toHaveLength(2)
  await page.keyboard.press('Escape')
  await page.getByTestId('shopCard').waitFor({state: 'detached'})
  expect(problems).toEqual([])
  await close()
})
