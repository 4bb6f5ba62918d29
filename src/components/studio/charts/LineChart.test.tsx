/*
 * Renders LineChart with an English locale and checks both what is heard, through the image's
 * label, and what is seen as text. The cases cover plain counts, money, a single day and no known
 * day at all.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, render, screen} from '@testing-library/react'
import type {ComponentProps} from 'react'
import {afterEach, expect, test} from 'vitest'
import {LineChart} from './LineChart'

i18n.loadAndActivate({locale: 'en', messages: {}})
afterEach(cleanup)

type Props = ComponentProps<typeof LineChart>

const show = (counted: Props['counted'], more: Partial<Props> = {}) =>
  render(
    <I18nProvider i18n={i18n}>
      <LineChart label="Followers" empty="Nobody yet" counted={counted} {...more} />
    </I18nProvider>,
  )

/** Numbers stand apart from the words around them; nobody hears that. */
const heard = () =>
  screen
    .getByRole('img')
    .getAttribute('aria-label')
    ?.replace(/[\u2066-\u2069\u200e\u200f]/g, '')

test('a line is heard as one sentence, and shows the latest day', () => {
  // Given newest first, so the sentence is right only if the days are sorted.
  show([
    {date: '2025-03-30', value: 1230},
    {date: '2025-03-01', value: 1200},
  ])
  expect(heard()).toBe('Followers: from 1,200 on 1 Mar to 1,230 on 30 Mar, a change of +30')
  // Values from 1,200 to 1,230 give ticks 10 apart. Some texts, such as 1,230, stand both as the
  // day's value and beside the axis, so more than one match is allowed.
  for (const text of ['30 Mar', '1,230', '1,200', '1,210', '1,220', '1 Mar'])
    expect(screen.getAllByText(text).length, text).toBeGreaterThan(0)
})

test('money keeps its currency but beside the axis', () => {
  show(
    [
      {date: '2025-03-01', value: 90_000},
      {date: '2025-03-02', value: 40_000.5},
    ],
    {currency: 'EUR', label: 'Takings'},
  )
  expect(heard()).toBe(
    'Takings: from €90,000 on 1 Mar to €40,000.50 on 2 Mar, a change of −€49,999.50',
  )
  expect(screen.getByText('€40,000.50')).toBeTruthy()
  // The span of 49,999.50 gives steps of 20,000, so the ticks run from 40,000 to 100,000 and are
  // written short, without the currency.
  expect(screen.getByText('80K')).toBeTruthy()
})

test('one day has no change, and none is the empty state', () => {
  show([{date: '2025-03-01', value: 1}])
  expect(heard()).toBe('Followers: 1 on 1 Mar')
  cleanup()
  // A day without a value is not a known day, so nothing is left to draw.
  show([{date: '2025-03-01'}])
  expect(screen.getByText('Nobody yet')).toBeTruthy()
})
