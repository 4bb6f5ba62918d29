/*
 * Follows a buyer through orders, subscriptions and addresses, with refusals and lost answers put
 * in by the sandbox. Every test opens its own sandbox, so a cancelled order or a saved address
 * never reaches the next one. Amounts on the screen are compared with a count taken at the start,
 * and the recorded requests show what was really sent.
 */
import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeEach(async () => {
  sandbox = await openSandbox()
})
afterEach(() => sandbox.close())
afterAll(closeBrowser)

/**
 * Looks for the path anywhere in the request, so ids before or a query after it don't matter.
 */
const sent = (method: string, path: string) =>
  sandbox.requests.filter(one => one.method === method && one.path.includes(path))

test('an order that the shop has not sent can be cancelled; a refusal is told', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/me'})
  await page.getByRole('button', {name: 'Your purchases'}).click()
  const open = page.getByRole('button', {name: 'Cancel the order', exact: true})
  await open.first().waitFor()
  // Later checks are relative to this, so the test doesn't depend on how many orders the sandbox
  // starts with.
  const count = await open.count()

  // Set after the list has loaded, so that the cancellation is the request that meets it. The
  // message in the body is expected on the screen word for word.
  sandbox.faults.next('*/commerce/orders/*', {
    status: 409,
    body: {success: false, error: {message: 'It has just been sent', code: 'TOO_LATE'}},
  })
  await open.first().click()
  await page
    .getByRole('alertdialog')
    .getByText(/order #\d+/)
    .waitFor()
  await page.getByRole('alertdialog').getByText('Cancel the order').click()
  await page.getByText('It has just been sent').waitFor()
  // The refused order can still be cancelled, so the count is unchanged.
  expect(await open.count()).toBe(count)

  await open.first().click()
  await page.getByRole('alertdialog').getByText('Keep it').click()
  await open.first().click()
  await page.getByRole('alertdialog').getByText('Cancel the order').click()
  await page.getByText('The order is cancelled').waitFor()
  await expect.poll(() => open.count()).toBe(count - 1)
  // Three dialogs were opened, but 'Keep it' sends nothing: one request was refused and one
  // accepted.
  expect(sent('POST', '/cancel')).toHaveLength(2)
  await close()
})

test('a subscription rests, and goes on', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/purchases'})
  await page.getByTestId('myPurchasesTabs').getByRole('tab', {name: 'Subscriptions'}).click()
  const running = page.getByText('Running', {exact: true})
  await running.first().waitFor()
  const count = await running.count()
  // Its answer is lost: it rests all the same, and says so.
  sandbox.faults.next(/\/pause$/, {method: 'POST', lose: true})
  await page.getByRole('button', {name: 'Pause', exact: true}).first().click()
  // Pausing takes one from the running ones, and resuming brings the count back to where it began.
  await expect.poll(() => running.count()).toBe(count - 1)
  await page.getByRole('button', {name: 'Resume', exact: true}).first().click()
  await expect.poll(() => running.count()).toBe(count)
  await close()
})

test('a first address is asked for what it lacks, saved once, and changed', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'lea', path: '/me'})
  const field = (name: string) => page.getByTestId(`address-${name}`)
  await page.getByRole('button', {name: 'Your addresses'}).click()
  await page.getByRole('button', {name: 'Add an address'}).click()
  await field('name').fill('Léa Martin')
  await field('city').fill('Lyon')
  await page.getByTestId('saveAddress').click()
  await page.getByText('Enter the street and the number.').waitFor()
  // The missing street is found on the phone, before any request goes out.
  expect(sent('POST', '/addresses')).toEqual([])

  // What was written stays when the sheet is closed half way.
  await page.getByTestId('mirvakSheetWayOut').click()
  await page.getByRole('button', {name: 'Add an address'}).click()
  await expect.poll(() => field('city').inputValue()).toBe('Lyon')
  await page.getByTestId('addressCountry').click()
  // A few letters narrow the list down to the country.
  await page.getByPlaceholder('Search countries').fill('fran')
  await page.getByRole('button', {name: 'France', exact: true}).click()
  await field('line1').fill('Rue Mercière 12')
  await field('phone').fill('06 12 34 56 78')
  await page.getByTestId('saveAddress').dblclick()
  // The first address becomes the default without being asked. The name also fixes the order in
  // which the card reads its parts.
  const card = page.getByRole('button', {
    name: /^Léa Martin, Default, Rue Mercière 12, Lyon, France/,
  })
  // The click waits for the card, so the count below is taken after the save. It also opens the
  // address for the change that follows.
  await card.click()
  expect(sent('POST', '/addresses')).toHaveLength(1)

  await field('label').fill('Home')
  await page.getByTestId('saveAddress').click()
  // A label takes the first place and moves the person's name behind 'Default'.
  await page.getByRole('button', {name: /^Home, Default, Léa Martin/}).waitFor()
  expect(problems).toEqual([])
  await close()
})

test('who only buys finds it under Orders', async () => {
  const buyerDid = sandbox.accounts.zineb.did
  // A copy of an existing order under Zineb's did, with an id of its own to find it by. It has to
  // be there before the phone opens and loads the orders.
  sandbox.orders.push({...sandbox.orders[0], id: 'of-zineb', buyerDid})
  const {page, problems, close} = await openPhone(sandbox, {as: 'zineb'})
  await page.getByTestId('v1Seat-orders').tap()
  const orders = page.getByTestId('v1Orders')
  await orders.getByTestId('myPurchaseOrder-of-zineb').waitFor()
  await orders.getByRole('button', {name: 'Sell something'}).click()
  await page
    .getByTestId(/^wizardKind-/)
    .first()
    .waitFor()
  expect(problems).toEqual([])
  await close()
})
