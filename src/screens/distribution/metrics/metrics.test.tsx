/*
 * Checks how boardsOf filters and sorts the figures, and what Board writes for them. The board's
 * tests look at rendered text, so they cover wording and order but not looks.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, render, screen} from '@testing-library/react'
import {afterEach, expect, test} from 'vitest'
import type {MetricsRow} from '@/lib/distribution/api/types'
import {boardsOf} from '@/lib/distribution/boards'
import {Board} from './Board'

afterEach(cleanup)
// With no messages loaded, Lingui falls back to the English source texts, which the assertions
// expect.
i18n.loadAndActivate({locale: 'en', messages: {}})

const row = (agentName: string | null, confirmed: number, confirmedToday = 0): MetricsRow => ({
  agentId: String(agentName),
  agentName,
  confirmed,
  confirmedToday,
  assigned: 1000,
  rate: confirmed / 1000,
})
const namesOf = (rows: MetricsRow[]) => rows.map(({agentName}) => agentName)

test('today shows who confirmed somebody today; equal figures go by name', () => {
  // The row with 9 in all and 0 today is missing from today's list but leads the overall one. The
  // row with 7 today is first today and last overall, with its total of 1. The two equal rows are
  // given in reverse, so only sorting by name can put them right.
  const rows = [row('Wafae', 5, 2), row('Amina', 5, 2), row('Hamza', 9), row('Ghita', 1, 7)]
  const {today, all} = boardsOf(rows)
  expect(namesOf(today)).toEqual(['Ghita', 'Amina', 'Wafae'])
  expect(namesOf(all)).toEqual(['Hamza', 'Amina', 'Wafae', 'Ghita'])
})

const show = (rows: MetricsRow[], showToday?: boolean) =>
  render(
    <I18nProvider i18n={i18n}>
      <Board label="Today" rows={rows} showToday={showToday} note="So far" />
    </I18nProvider>,
  ).container.textContent

test('a board without rows draws nothing', () => {
  expect(show([])).toBe('')
})

test('a row tells the rate where there is one, and today where it is asked for', () => {
  expect(show([row(null, 346, 12)], true)).toBe(
    'TodaySo far1؟Agent without a name12 confirmed today346 / 1,00035%',
  )
  // Without this the first board would still be in the document, and the queries below would find
  // its "35%".
  cleanup()
  show([{...row('Amina', 0), assigned: 0, rate: null}])
  expect(screen.queryByText(/%/)).toBeNull()
  expect(screen.queryByText(/confirmed today/)).toBeNull()
})
