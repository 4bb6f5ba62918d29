import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {render} from '@testing-library/react'
import {expect, test} from 'vitest'
import type {AvailabilitySlot} from '@/lib/bookings/api/availability'
import {preview} from '@/platform/preview'
import {SlotPicker} from './SlotPicker'

i18n.loadAndActivate({locale: 'en', messages: {}})

const at = (...times: string[]) =>
  times.map(time => ({startsAt: `2030-03-${time}:00.000Z`}) as AvailabilitySlot)

test('times that come up below the calendar are heard of once for each day', () => {
  const view = (data?: AvailabilitySlot[], value?: string) => (
    <I18nProvider i18n={i18n}>
      <SlotPicker
        query={{data, isError: false, refetch: async () => {}}}
        value={value}
        onPick={() => {}}
      />
    </I18nProvider>
  )
  const {rerender} = render(view())
  const heard = (data?: AvailabilitySlot[], value?: string) => {
    rerender(view(data, value))
    return preview.announced.splice(0)
  }
  expect(heard(at('04T09:00', '04T09:30'))).toEqual(['Choose a time.'])
  // The first one has passed, or somebody else has it.
  expect(heard(at('04T09:30'))).toEqual([])
  expect(heard(at('04T09:30'), at('04T09:30')[0].startsAt)).toEqual([])
  expect(heard(at('05T09:00'))).toEqual(['Choose a time.'])
})
