/*
 * Drives one phone page through a single long story against a sandbox server: two people are added
 * as close friends, one is removed, a lookup fails, and a custom list is made and deleted. The
 * steps build on each other, so the person left over from the first half is what shows, at the
 * end, that the close friends are back. What the page sent is read from the sandbox, and
 * `problems` has to hold just the two failures provoked on the way.
 */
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

test('close friends are found by name or handle, and a list of one’s own comes and goes', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  await page.getByRole('tab', {name: 'You', exact: true}).click()
  await page.getByRole('button', {name: 'Close friends'}).click()
  // Exact, because a name otherwise matches as a part: 'Delete' would then also find 'Delete the
  // list'.
  const button = (name: string) => page.getByRole('button', {name, exact: true})
  const field = page.getByTestId('storyListMember')
  await field.fill('salma')
  await button('Add Salma Idrissi').click()
  await button('Remove Salma Idrissi').waitFor()
  await field.fill('nobody.at.all')
  await field.press('Enter')
  await page.getByText('There is nobody with this name.').waitFor()
  await field.fill(`@${sandbox.accounts.youssef.handle}`)
  await field.press('Enter')
  await button('Remove Youssef B.').waitFor()

  // Whoever moves under the finger stays.
  const {x, y} = (await button('Remove Salma Idrissi').boundingBox())!
  // The place is measured once and tapped twice. After the first tap Salma's row is gone, and
  // another may have moved under the same point.
  await page.touchscreen.tap(x + 10, y + 10)
  await button('Remove Salma Idrissi').waitFor({state: 'detached'})
  await page.touchscreen.tap(x + 10, y + 10)
  // A removal that must not happen can't be awaited. Without this pause the count would be taken
  // before a wrong removal could show.
  await page.waitForTimeout(300)
  expect(await button('Remove Youssef B.').count()).toBe(1)

  sandbox.faults.next('com.atproto.identity.resolveHandle', {drop: true})
  await field.fill('salma.mirvak.test')
  await field.press('Enter')
  await page.getByText(/reach the network/).waitFor()
  await field.fill('')

  await button('New list').click()
  // Three spaces are no name. The check of the requests below covers this press, too: a list sent
  // for it would stand there as a second body.
  await page.getByTestId('storyListName').fill('   ')
  await button('Create').click()
  await page.getByTestId('storyListName').fill('Kiln people')
  await button('Create').click()
  const tab = page.getByRole('tab', {name: 'Kiln people'})
  await expect.poll(() => tab.getAttribute('aria-selected')).toBe('true')
  const made = sandbox.requests.filter(
    ({path, method}) => path === '/api/v1/stories/lists' && method === 'POST',
  )
  expect(made.map(({body}) => body)).toEqual([{name: 'Kiln people', type: 'custom'}])

  await button('Delete the list').click()
  await button('Delete').click()
  await tab.waitFor({state: 'detached'})
  await button('Remove Youssef B.').waitFor()
  // The handle that nobody has, and the one that could not be looked up.
  expect(problems).toEqual([expect.stringContaining('400'), expect.stringContaining('ERR_')])
  await close()
})
