/*
 * Renders the card of an imported file in three states and checks its line of facts and its
 * button: in force, being rolled back, and rolled back. Each state is a small change to one base
 * batch.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, fireEvent, render, screen} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import type {ImportBatch} from '@/lib/distribution/api/types'
import {BatchCard} from './BatchCard'

// With no messages loaded, texts appear as written in the source. The English locale gives the
// comma in 1,200.
i18n.loadAndActivate({locale: 'en', messages: {}})
afterEach(cleanup)

const BATCH: ImportBatch = {
  id: 'b',
  status: 'imported',
  file_name: 'people.csv',
  imported_count: 1200,
  total_rows: 1202,
  error_count: 0,
}

/**
 * Hands back the mock, so that a test can see which id was passed on.
 */
function show(change: Partial<ImportBatch>, isRollingBack = false) {
  const rollBack = vi.fn()
  render(
    <I18nProvider i18n={i18n}>
      <BatchCard batch={{...BATCH, ...change}} isRollingBack={isRollingBack} rollBack={rollBack} />
    </I18nProvider>,
  )
  return rollBack
}

/** Without the signs that keep names of other scripts apart. */
const facts = () =>
  screen.getByText(/imported/).textContent!.replace(/[\u200e\u200f\u2066-\u2069]/g, '')

test('a file’s card tells what there is to tell, and rolls back at once', () => {
  const rollBack = show({})
  expect(facts()).toBe('1,200 of 1,202 imported')
  fireEvent.click(screen.getByRole('button', {name: /^Roll back .*people\.csv/}))
  expect(rollBack).toHaveBeenCalledWith('b')
  // Unmounts the earlier card; otherwise the next getByRole would find two buttons and throw.
  cleanup()
  show({error_count: 2, agent_name: 'Amina'}, true)
  expect(facts()).toBe('1,200 of 1,202 imported · 2 errors · Amina')
  expect(screen.getByRole('button').textContent).toBe('Rolling back…')
  expect(screen.getByRole('button')).toHaveProperty('disabled', true)
  cleanup()
  show({status: 'rolled_back'})
  expect(screen.queryByRole('button')).toBeNull()
  // getByText throws if nothing matches, so the bare call is a check.
  screen.getByText('Rolled back')
})
