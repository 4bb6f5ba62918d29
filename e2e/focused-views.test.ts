/*
 * Opens the studio's views in the internal gallery, then types into an order's form inside a long
 * list and sends it. Both tests share one sandbox, whose internal setting is switched on before a
 * phone opens.
 */
import type {Locator} from 'playwright-core'
import {afterAll, beforeAll, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
  sandbox.settings.IS_INTERNAL = 'true'
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

test('every view of the studio opens, whether there is something in it or not', async () => {
  const {page, problems, close} = await openPhone(sandbox, {
    as: 'amina',
    path: '/internal/gallery?part=Focused%20views',
  })
  const section = page.getByTestId('gallery-Focused views')
  const pills = section.getByTestId('focusedKeys')
  await pills.waitFor()
  const keys = await pills.getByRole('button').allTextContents()
  // Keeps the loop from passing on an empty or shortened list; the number changes with the views
  // on offer.
  expect(keys).toHaveLength(35)
  const view = section.getByTestId('focusedView')
  for (const key of keys) {
    // Sends the event straight to the button, without the scrolling and visibility checks of a
    // real click.
    await pills.getByRole('button', {name: key, exact: true}).dispatchEvent('click')
    await view.getByRole('progressbar').waitFor({state: 'detached'})
    // The one key that must show the failure text. Passing the key to expect names the view that
    // broke.
    const isKnown = key !== 'unknown'
    expect(await view.getByText('This could not be loaded').count(), key).toBe(isKnown ? 0 : 1)
  }
  expect(problems).toEqual([])
  await close()
})

test('what is typed for an order stays while one looks at others, and goes out with it', async () => {
  const {page, close} = await openPhone(sandbox, {
    as: 'amina',
    path: '/internal/gallery?part=Focused%20views',
  })
  const section = page.getByTestId('gallery-Focused views')
  await section.getByRole('button', {name: 'pipeline', exact: true}).tap()
  const list = section.getByTestId('focusedList')
  const order = list.getByRole('button', {name: /^Grace O’Neill, .*36 EUR$/})
  const scroll = (points: number) => list.evaluate((view, by) => view.scrollBy(0, by), points)
  /** A browser's list draws its rows once it rests. Those that come late are found on the next way down. */
  const find = (what: Locator) =>
    expect
      .poll(
        async () => {
          await list.evaluate(view => {
            // With a height of 3000, a window of 600 and the top at 2000, 400 are left and it
            // moves on by 200. At 2400 nothing is left and it jumps back to the start. The 1
            // allows for fractions of a pixel.
            const left = view.scrollHeight - view.clientHeight - view.scrollTop
            view.scrollBy(0, left > 1 ? 200 : -view.scrollTop)
          })
          return what.count()
        },
        {interval: 200},
      )
      .toBe(1)
  await find(order)
  await order.tap()
  const number = list.getByTestId('form-trackingNumber')
  await number.fill('LX 12')
  await scroll(4000)
  // The field must really leave the page; otherwise finding its text again would prove nothing.
  await number.waitFor({state: 'detached'})
  await scroll(-4000)
  await find(number)
  expect(await number.inputValue()).toBe('LX 12')
  await list.getByTestId('formSubmit').tap()
  await page.getByText('The order is marked as shipped').waitFor()
  await number.waitFor({state: 'detached'})
  await close()
})
