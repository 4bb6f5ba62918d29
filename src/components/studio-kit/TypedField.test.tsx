import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, fireEvent, render, screen} from '@testing-library/react'
import {useState} from 'react'
import {afterEach, expect, test} from 'vitest'
import {typedPrice} from '@/lib/composer/listing/typed'
import {TypedField} from './TypedField'

afterEach(cleanup)
i18n.loadAndActivate({locale: 'en', messages: {}})

function Price() {
  const [take, setTake] = useState('7.5')
  return (
    <I18nProvider i18n={i18n}>
      <TypedField
        label="Price"
        value={take}
        read={typed => typedPrice(typed, 'MAD')}
        onChange={setTake}
      />
      <button type="button" onClick={() => setTake('')}>
        {take}
      </button>
    </I18nProvider>
  )
}

test('a half-typed price keeps its mark; a price that changes elsewhere shows', () => {
  render(<Price />)
  const field = screen.getByLabelText<HTMLInputElement>('Price')
  const takes = ['12', '12,', '12,5', '١٢٫٥'].map(typed => {
    fireEvent.change(field, {target: {value: typed}})
    expect(field.value).toBe(typed)
    return screen.getByRole('button').textContent
  })
  expect(takes).toEqual(['12', '12', '12.5', '12.5'])
  fireEvent.click(screen.getByRole('button'))
  expect(field.value).toBe('')
})
