/*
 * Follows an agent's daily work with people: finding, confirming, taking back and registering
 * them, with hurried taps and slow or lost answers in between. All three tests share one sandbox
 * and its request log, so the person added and the confirmations made in the first are still there
 * later. Counts in later tests therefore start from what was logged before. Names are read from
 * the list at run time, and patterns built from them follow the same person through the filters.
 */
import type {Page} from 'playwright-core'
import {afterAll, expect, test} from 'vitest'
import {closeBrowser, openPhone, openSandbox} from './phone'

const sandbox = await openSandbox()
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

/**
 * Matches the end of the path from /distribution on, so '/people' finds new registrations but not
 * '/people/confirmations'.
 */
const sent = (end: string) =>
  sandbox.requests
    .filter(({method, path}) => method === 'POST' && path.endsWith(`/distribution${end}`))
    .map(({body}) => body as Record<string, unknown>)

/**
 * Expects exactly 2,400 people, so it works only until somebody is registered. The first test
 * makes it 2,401, and the second opens the area by its own steps.
 */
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
  // Kept as text: it has to change with the confirmation and be the same again once that is taken
  // back.
  const before = await count.textContent()

  await page.getByRole('radio', {name: 'Show: To confirm'}).tap()
  // Capitals without accents have to find Éloïse as well.
  await search.fill('ELOIS')
  const check = list.getByRole('button', {name: /^Confirm Éloïse/}).first()
  // The list follows the letters, and a tap that comes at once was meant for somebody else.
  await page.waitForTimeout(600)
  const name = (await check.getAttribute('aria-label'))!.replace('Confirm ', '')
  const row = list.getByRole('button', {name: new RegExp(`^${name},.*, Confirmed$`)})
  // The filter shows only people to confirm, yet the row stays in its place after the first tap.
  // Had it gone at once, the second tap would have met the next person.
  await check.dblclick()
  // Nothing moves under the finger: the second tap confirms nobody else.
  await row.waitFor()
  await expect.poll(() => sent('/people/confirmations').length).toBe(1)
  await expect.poll(() => count.textContent()).not.toBe(before)
  // New search text puts the filter to work again, and now the confirmed row has to go.
  await search.fill(name)
  await row.waitFor({state: 'detached'})

  await page.getByRole('radio', {name: 'Show: Confirmed'}).tap()
  await row.tap()
  await page.getByRole('button', {name: 'Take back'}).tap()
  await page.getByRole('button', {name: 'Confirm', exact: true}).waitFor()
  await page.keyboard.press('Escape')
  await expect.poll(() => count.textContent()).toBe(before)
  // Waiting for the first confirmation would have missed a late second one. This full list, in
  // order, rules that out.
  const kinds = sent('/people/confirmations').map(({kind}) => kind)
  expect(kinds).toEqual(['confirm', 'unconfirm'])

  await page.getByRole('button', {name: 'Add a person'}).tap()
  const save = page.getByTestId('personSave')
  await save.tap()
  await page.getByText('Enter a first name or a last name.').waitFor()
  await page.getByTestId('person-cin').fill('ZZ990011')
  await page.getByTestId('person-lastName').fill('Zerouali')
  await page.getByTestId('person-commune').fill('Rabat')
  // The answer gets lost, and the person is found all the same: two taps register nobody twice.
  sandbox.faults.next('/distribution/people', {method: 'POST', lose: true})
  await save.dblclick()
  await page.getByText(/^Saved\. The code is/).waitFor()
  expect(sent('/people')).toHaveLength(1)
  // After saving, the name is cleared for the next person while the commune stays, since it often
  // holds for several in a row.
  expect(await page.getByTestId('person-lastName').inputValue()).toBe('')
  expect(await page.getByTestId('person-commune').inputValue()).toBe('Rabat')

  await page.getByTestId('person-firstName').fill('Half')
  await page.keyboard.press('Escape')
  await page.getByRole('button', {name: 'Leave'}).tap()
  // The filter still stands at Confirmed, where somebody just registered would not show.
  await page.getByRole('radio', {name: 'Show: All'}).tap()
  await search.fill('zerou')
  await list.getByRole('button', {name: /^Zerouali/}).waitFor()

  // Back leads out of the area, and its people are there again at once.
  await page.keyboard.press('Escape')
  await page.getByTestId('youScreen').waitFor()
  await page.getByRole('button', {name: 'Distribution'}).tap()
  // The 2,400 from the start and the one person registered above.
  await page.getByText('2,401').waitFor()
  // The lost answer.
  expect(problems.filter(problem => !problem.endsWith('/distribution/people'))).toEqual([])
}, 180_000)

test('two quick taps decide once, and what is being saved or still to come is told', async () => {
  const phone = await openPhone(sandbox, {as: 'amina', width: 360, height: 640})
  const {page} = phone
  // The log still holds the confirmations of the test before, so only the difference counts.
  const seen = sent('/people/confirmations').length
  // The first page passes and the following ones are held, so part of the register is there and
  // the rest still to come.
  const rest = sandbox.faults.hold('/distribution/super/people/sync', {after: 1, times: 9})
  await page.getByTestId('v1Seat-you').tap()
  await page.getByRole('button', {name: 'Distribution'}).tap()
  await rest.arrived
  const search = page.getByRole('textbox', {name: 'Search people'})
  await search.fill('qqqq')
  // While pages are missing the answer is only provisional. The final wording may come only after
  // they have been let go.
  await page.getByText('Nobody found so far.').waitFor()
  rest.letGo()
  await page.getByText('Nobody found for “qqqq”').waitFor()

  // The button that confirms somebody takes it back right after.
  await search.fill('khad')
  await page.getByRole('radio', {name: 'Show: To confirm'}).tap()
  const list = page.getByTestId('peopleList')
  const people = list.getByRole('button', {name: /^Confirm /})
  await people.first().waitFor()
  await page.waitForTimeout(400)
  // A button whose name does not begin with “Confirm ” is the person's row, which opens their page
  // instead of confirming them.
  await list
    .getByRole('button', {name: /^(?!Confirm )/})
    .first()
    .tap()
  await page.getByTestId('personConfirm').dblclick({delay: 40})
  await page.getByRole('button', {name: 'Take back'}).waitFor()
  // One request more: the second tap took nothing back.
  await expect.poll(() => sent('/people/confirmations').length).toBe(seen + 1)
  await page.keyboard.press('Escape')

  // Where a refusal was discarded, the next one moves up.
  const refusal = {status: 422, body: {success: false, error: {message: 'Not yours'}}, times: 2}
  sandbox.faults.next('/distribution/people/confirmations', refusal)
  // Locators are looked up at each tap. Whether or not the first row has changed by then, the
  // second tap meets another person, so two refusals come together.
  await people.nth(0).tap()
  await people.nth(1).tap()
  await page.getByText('2 failed to sync').waitFor()
  await page.getByRole('button', {name: 'More about the people'}).tap()
  await page.getByRole('menuitem', {name: 'Settings'}).tap()
  const discard = page.getByRole('button', {name: 'Discard'})
  await discard.first().dblclick({delay: 40})
  await page.getByText('1 failed to sync').waitFor()
  // Gives a second tap that counted by mistake time to empty the list, and sets the next tap apart
  // as a decision of its own.
  await page.waitForTimeout(500)
  await discard.tap()
  await page.getByText('failed to sync').waitFor({state: 'detached'})
  await page.keyboard.press('Escape')

  await page.getByRole('button', {name: 'Add a person'}).tap()
  await page.getByTestId('person-lastName').fill('Qadiri-Late')
  const saving = sandbox.faults.hold('/distribution/people', {method: 'POST'})
  await page.getByTestId('personSave').tap()
  await saving.arrived
  await page.keyboard.press('Escape')
  await page.getByText('Leave already?').waitFor()
  await page.getByRole('button', {name: 'Leave', exact: true}).tap()
  await page.getByRole('radio', {name: 'Show: All'}).tap()
  await search.fill('qadiri-late')
  // While the request is held the person must not be in the list. Once it is let go they have to
  // appear without a new search.
  await page.getByText('Nobody found for').waitFor()
  saving.letGo()
  await list.getByRole('button', {name: /^Qadiri-Late/}).waitFor()
  await phone.close()
}, 180_000)

const isKept = (page: Page, key: string) =>
  page.evaluate(async name => {
    const request = indexedDB.open('sealed-stores')
    await new Promise(resolve => {
      request.onsuccess = resolve
    })
    const keys = request.result.transaction('texts').objectStore('texts').getAllKeys()
    await new Promise(resolve => {
      keys.onsuccess = resolve
    })
    request.result.close()
    // A key that is a list turns into text joined by commas: ['a', 'new-person'] becomes
    // 'a,new-person'. The comma in front keeps longer names with the same ending from matching.
    return keys.result.some(one => String(one).endsWith(`,${name}`))
  }, key)

test('a half-typed person outlives the app, and a supervisor who leaves from another tab is asked', async () => {
  const {page, problems} = await openPhone(sandbox, {as: 'youssef'})
  const openForm = async () => {
    await page.getByTestId('v1Seat-you').tap()
    await page.getByRole('button', {name: 'Distribution'}).tap()
    await page.getByRole('tab', {name: 'People'}).tap()
    await page.getByRole('button', {name: 'Add a person'}).tap()
  }
  await openForm()
  const name = page.getByTestId('person-lastName')
  await name.fill('Half')
  // The browser's own store writes behind the scenes, after the whole register.
  await expect.poll(() => isKept(page, 'new-person'), {timeout: 20_000}).toBe(true)
  await page.reload()
  await openForm()
  // The draft is read back from storage and may arrive a moment after the form.
  await expect.poll(() => name.inputValue()).toBe('Half')
  await page.getByRole('tab', {name: 'Agents'}).tap()
  // The unfinished form is on the People tab, but leaving from Agents would drop it as well, so
  // the question has to come here too.
  await page.keyboard.press('Escape')
  await page.getByRole('button', {name: 'Keep writing'}).tap()
  await page.getByRole('tab', {name: 'People'}).tap()
  expect(await name.inputValue()).toBe('Half')
  await page.getByRole('tab', {name: 'Agents'}).tap()
  await page.keyboard.press('Escape')
  await page.getByRole('button', {name: 'Leave', exact: true}).tap()
  await page.getByTestId('youScreen').waitFor()
  await page.getByRole('button', {name: 'Distribution'}).waitFor()
  // No fault is set in this test, so no problem is excused.
  expect(problems).toEqual([])
}, 180_000)
