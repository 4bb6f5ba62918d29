import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, fireEvent, render, screen} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {AmountField} from './AmountField'

afterEach(cleanup)
i18n.loadAndActivate({locale: 'en', messages: {}})

test.each([
  ['MAD', '1,500', 1500],
  ['MAD', '12,5', 12.5],
  ['TND', '1,500', 1.5],
  ['MAD', '', 0],
])('in %s, %j is %d', (currency, typed, amount) => {
  const onAmount = vi.fn()
  render(
    <I18nProvider i18n={i18n}>
      <AmountField label="Free from" value={7} currency={currency} onAmount={onAmount} />
    </I18nProvider>,
  )
  fireEvent.change(screen.getByLabelText('Free from'), {target: {value: typed}})
  expect(onAmount).toHaveBeenCalledWith(amount)
})
