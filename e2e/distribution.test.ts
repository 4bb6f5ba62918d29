import type {Page} from 'playwright-core'
import {afterAll, expect, test} from 'vitest'
import {closeBrowser, openPhone, openSandbox} from './phone'

const sandbox = await openSandbox()
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const sent = (end: string) =>
  sandbox.requests
    .filter(({method, path}) => method === 'POST' && path.endsWith(`/distribution${end}`))
    .map(({body}) => body as Record<string, unknown>)

async function openArea(page: Page) {
  await page.getByTestId('v1Seat-you').tap()
  await page.getByRole('button', {name: 'Distribution'}).tap()
  await page.getByTestId('peopleScreen').getByText('2,400').waitFor()
}

test('an agent finds somebody, confirms them, takes it back, and registers somebody new', async () => {
  const {page, problems} = await openPhone(sandbox, {as: 'amina', width: 360, height: 640})
  await openArea(page)
  const list = page.getByTestId('peopleList')
  const search = page.getByRole('textbox', {name: 'Search people'})
  const count = page.getByLabel(/ of .* confirmed$/)
  const before = await count.textContent()

  await page.getByRole('radio', {name: 'Show: To confirm'}).tap()
  await search.fill('ELOIS')
  const check = list.getByRole('button', {name: /^Confirm Éloïse/}).first()
  const name = (await check.getAttribute('aria-label'))!.replace('Confirm ', '')
  const row = list.getByRole('button', {name: new RegExp(`^${name},.*, Confirmed$`)})
  await check.dblclick()
  // Nothing moves under the finger: the second tap confirms nobody else.
  await row.waitFor()
  await expect.poll(() => sent('/people/confirmations').length).toBe(1)
  await expect.poll(() => count.textContent()).not.toBe(before)
  await search.fill(name)
  await row.waitFor({state: 'detached'})

  await page.getByRole('radio', {name: 'Show: Confirmed'}).tap()
  await row.tap()
  await page.getByRole('button', {name: 'Take back'}).tap()
  await page.getByRole('button', {name: 'Confirm', exact: true}).waitFor()
  await page.keyboard.press('Escape')
  await expect.poll(() => count.textContent()).toBe(before)
  const kinds = sent('/people/confirmations').map(({kind}) => kind)
  expect(kinds).toEqual(['confirm', 'unconfirm'])

  await page.getByRole('button', {name: 'Add a person'}).tap()
  const save = page.getByTestId('personSave')
  await save.tap()
  await page.getByText('Write a first name or a last name.').waitFor()
  await page.getByTestId('person-cin').fill('ZZ990011')
  await page.getByTestId('person-lastName').fill('Zerouali')
  await page.getByTestId('person-commune').fill('Rabat')
  // The answer gets lost, and the second press registers nobody twice.
  sandbox.faults.next('/distribution/people', {method: 'POST', lose: true})
  await save.tap()
  await page.getByTestId('formError').waitFor()
  await save.dblclick()
  await page.getByText(/^Saved\. The code is/).waitFor()
  const [lost, again, ...others] = sent('/people')
  expect([again, others]).toEqual([lost, []])
  expect(await page.getByTestId('person-lastName').inputValue()).toBe('')
  expect(await page.getByTestId('person-commune').inputValue()).toBe('Rabat')

  await page.getByTestId('person-firstName').fill('Half')
  await page.keyboard.press('Escape')
  await page.getByRole('button', {name: 'Leave'}).tap()
  await page.getByRole('radio', {name: 'Show: All'}).tap()
  await search.fill('zerou')
  await list.getByRole('button', {name: /^Zerouali/}).waitFor()

  // Back leads out of the area, and its people are there again at once.
  await page.keyboard.press('Escape')
  await page.getByTestId('youScreen').waitFor()
  await page.getByRole('button', {name: 'Distribution'}).tap()
  await page.getByText('2,401').waitFor()
  // The lost answer.
  expect(problems.filter(problem => !problem.endsWith('/distribution/people'))).toEqual([])
}, 180_000)
