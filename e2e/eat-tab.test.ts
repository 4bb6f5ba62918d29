import {afterAll, beforeAll, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {backTo, opensNothing} from './hands'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
  sandbox.otherSide.stop()
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const CHECKOUT = '/api/v1/commerce/checkout'
const checkouts = () => sandbox.requests.filter(({path}) => path === CHECKOUT).length

async function openEatTab() {
  const phone = await openPhone(sandbox, {as: 'amina', path: '/home'})
  const {page} = phone
  await page.getByTestId('homeRoom-explore').click()
  await page.getByTestId('exploreTab-eat').click()
  const dish = (name: RegExp) => page.getByTestId('eatList').getByRole('button', {name})
  await dish(/^Sea bass/).waitFor()
  return {...phone, dish}
}

test('a dish is picked, thought over, and ordered once', async () => {
  const {page, dish, problems, close} = await openEatTab()
  const before = checkouts()
  await dish(/^Sea bass/).click()
  await page.getByRole('button', {name: /^Order for .*125/}).click()
  await page.waitForTimeout(500)
  await page.getByRole('button', {name: 'Undo', exact: true}).click()
  // Who sees that it would go elsewhere taps the place.
  await page.getByRole('button', {name: /^Order for .*125/}).click()
  await page.getByRole('button', {name: /^home/i}).first().click()
  await page.getByTestId('placesPickerField').waitFor()
  await page.waitForTimeout(2500)
  expect(checkouts() - before).toBe(0)
  await page.keyboard.press('Escape')
  await dish(/^Shrimps pil pil/).click()
  const answer = sandbox.faults.hold(CHECKOUT, {method: 'POST'})
  await page.getByRole('button', {name: /^Order for .*90/}).dblclick()
  await answer.arrived
  await opensNothing(page.getByTestId('explorePage').getByText(/^.?home.?$/))
  answer.letGo()
  await page.getByText('Your order', {exact: true}).waitFor()
  await page.getByText('Shrimps pil pil').last().waitFor()
  expect(checkouts() - before).toBe(1)

  // The sentence tells of it, and the next dish is for another one.
  // Back from the order to the kitchens, and out of the island.
  await backTo(page, () => dish(/^Sea bass/).isVisible())
  await page.getByTestId('inboxHome').waitFor({state: 'detached'})
  await page.getByText(/Shrimps pil pil.* from .*Dar Naji/).waitFor()
  await dish(/^Sea bass/).click()
  await page.getByRole('button', {name: /^Order for .*125/}).waitFor()
  expect(problems).toEqual([])
  await close()
})

test('an order whose answer is lost stays one order', async () => {
  const {page, dish, close} = await openEatTab()
  const before = checkouts()
  const basses = () => {
    const orders = sandbox.kitchens.ordersOf(sandbox.accounts.amina.did)
    return orders.filter(order => JSON.stringify(order).includes('Sea bass')).length
  }
  const hadBefore = basses()
  sandbox.faults.next(CHECKOUT, {method: 'POST', lose: true})
  await dish(/^Sea bass/).click()
  const order = page.getByRole('button', {name: /^Order for .*125/})
  await order.click()
  await page.getByRole('alertdialog').getByRole('button', {name: 'Close'}).click()
  await order.click()
  await page.getByText('Your order', {exact: true}).waitFor()
  expect(checkouts() - before).toBe(2)
  expect(basses() - hadBefore).toBe(1)
  await close()
})
