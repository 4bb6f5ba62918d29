/*
 * Opens the register of people and gives three presses that type into its search field. Only the
 * first press names the opening step and the field, so the other two type on from it and the order
 * must stay.
 */
import type {Page} from 'playwright-core'
import {type Press, REST_MS} from './measure'

const SEARCH = '[data-testid="peopleScreen"] input'

/** Everybody is on the phone: 20,000 people. */
export async function openRegister(page: Page) {
  await page.getByTestId('v1Seat-you').click()
  await page.getByRole('button', {name: 'Distribution', exact: true}).click()
  await page.getByRole('tab', {name: 'People', exact: true}).click()
  // The count shows that the list is filled; the pause after it keeps late work out of the first
  // press.
  await page.getByText('20,000').waitFor({timeout: 60_000})
  await page.waitForTimeout(REST_MS)
}

/** Finds somebody in the register of a supervisor. */
export const REGISTER_WAY: readonly Press[] = [
  {name: 'letter in the register', before: openRegister, at: SEARCH, key: 'k', to: SEARCH},
  {name: 'next letter in the register', key: 'h', to: SEARCH},
  {name: 'third letter in the register', key: 'a', to: SEARCH},
]
