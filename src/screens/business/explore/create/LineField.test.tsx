import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {act, cleanup, fireEvent, render, screen} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import type {LineReading} from '@/lib/business/sentence/reading'
import {LineField} from './LineField'

const reading = vi.hoisted(() => ({ends: (_: LineReading) => {}}))
vi.mock('@/lib/business/sentence/reading', async original => ({
  ...(await original<object>()),
  readLine: () =>
    new Promise<LineReading>(resolve => {
      reading.ends = resolve
    }),
}))

i18n.loadAndActivate({locale: 'en', messages: {}})
afterEach(cleanup)

test('a sentence that was read leaves the field, and what was written since stays', async () => {
  render(
    <I18nProvider i18n={i18n}>
      <LineField />
    </I18nProvider>,
  )
  const field = screen.getByRole<HTMLInputElement>('textbox')
  const write = (value: string) => fireEvent.change(field, {target: {value}})
  const send = () => fireEvent.keyDown(field, {key: 'Enter'})
  const end = () => act(async () => reading.ends({name: 'Dar Lina'}))
  write('A riad called Dar Lina')
  send()
  write('A riad called Dar Lina in Fez')
  await end()
  expect(field.value).toBe('A riad called Dar Lina in Fez')
  send()
  await end()
  expect(field.value).toBe('')
})
