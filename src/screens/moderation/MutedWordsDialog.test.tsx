import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {act, cleanup, fireEvent, render, screen} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {MutedWordsDialog} from './MutedWordsDialog'

const saving = vi.hoisted(() => ({ends: () => {}}))
vi.mock('@/components/Dialog', () => {
  const Through = ({children}: {children?: unknown}) => children
  return {Outer: Through, ScrollableInner: Through, Handle: () => null}
})
vi.mock('@/components/Dialog/global', () => ({useGlobalDialogsControlContext: () => ({})}))
vi.mock('@/state/queries/preferences/query', () => ({usePreferencesQuery: () => ({})}))
vi.mock('@/state/queries/preferences/mutations', () => ({
  useUpsertMutedWordsMutation: () => ({
    mutateAsync: () =>
      new Promise<void>(resolve => {
        saving.ends = resolve
      }),
  }),
}))

i18n.loadAndActivate({locale: 'en', messages: {}})
afterEach(cleanup)

test('a saved word leaves the field, and the next one that is being written stays', async () => {
  render(
    <I18nProvider i18n={i18n}>
      <MutedWordsDialog />
    </I18nProvider>,
  )
  const field = screen.getByRole<HTMLInputElement>('textbox')
  const write = (value: string) => fireEvent.change(field, {target: {value}})
  const send = () => fireEvent.click(screen.getByRole('button', {name: 'Mute it'}))
  write('goats')
  send()
  write('goats and she')
  await act(async () => saving.ends())
  expect(field.value).toBe('goats and she')
  send()
  await act(async () => saving.ends())
  expect(field.value).toBe('')
})
