import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {renderHook} from '@testing-library/react'
import {expect, test} from 'vitest'
import {toCamel} from '@/lib/bookings/api/services/record'
import {emojiFor, findServices, useServiceShape} from './shape'

i18n.loadAndActivate({locale: 'en', messages: {}})

test.each([
  ['Beard and cut', '✂\uFE0F'],
  ['We execute your plans', '✂\uFE0F'],
  ['جلسة تدليك', '💆'],
  ['', '💇'],
  [undefined, '💇'],
])('%s is shown as %s', (title, emoji) => {
  expect(emojiFor(title)).toBe(emoji)
})

const service = (more: object) => toCamel({id: 's', title: 'Mural', ...more})

test('a list tells how a service is booked', () => {
  const shapeOf = (more: object) => {
    const {result} = renderHook(() => useServiceShape(service(more)), {
      wrapper: ({children}) => <I18nProvider i18n={i18n}>{children}</I18nProvider>,
    })
    const {badges, unitLabel, quoteOnly} = result.current
    return [badges.map(({key}) => key), unitLabel, quoteOnly]
  }
  const both = {confirmation_mode: 'manual', quotes_enabled: true}
  expect(shapeOf({...both, price: 25})).toEqual([['approval', 'quotes'], undefined, false])
  expect(shapeOf({...both, price: 0})).toEqual([['approval', 'quotes'], undefined, true])
  expect(shapeOf({quotes_enabled: true, price: null})).toEqual([['quotes'], undefined, true])
  expect(shapeOf({booking_unit: 'night', price: 5})).toEqual([[], 'a night', false])
})

test('services are found by words of their title and text, the archived ones last', () => {
  const all = [
    service({id: 'old', title: 'Céramique', status: 'archived'}),
    service({id: 'new', title: 'Tour', description: 'de ceramique', status: 'active'}),
    service({id: 'other', title: 'Tour', status: 'active'}),
  ]
  const idsOf = (...[filter, words]: [Parameters<typeof findServices>[1], string]) =>
    findServices(all, filter, words).map(({id}) => id)
  expect(idsOf('all', 'CERAMIQUE')).toEqual(['new', 'old'])
  expect(idsOf('active', '')).toEqual(['new', 'other'])
})
