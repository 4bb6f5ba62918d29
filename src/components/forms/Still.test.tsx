import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, render, screen, waitFor} from '@testing-library/react'
import {useRef} from 'react'
import {TextInput, type TextInputInstance} from 'react-native'
import {afterEach, expect, test} from 'vitest'
import {useOnce} from '@/base/useOnce'
import {SheetEditor} from '@/components/MirvakSheet'
import {SafeAreaProvider} from '@/platform/safe-area'

afterEach(cleanup)
i18n.loadAndActivate({locale: 'en', messages: {}})

/** Without something to send, the press marks the field as missing. */
function Editor({send}: {send?: () => Promise<unknown>}) {
  const field = useRef<TextInputInstance>(null)
  const {isBusy, once} = useOnce()
  const press = async () => (send ? send() : field.current?.focus())
  return (
    <SheetEditor title="Name" dirty saving={isBusy} onSave={() => once(press)}>
      <TextInput ref={field} testID="field" />
    </SheetEditor>
  )
}

const stage = (send?: () => Promise<unknown>) => (
  <I18nProvider i18n={i18n}>
    <SafeAreaProvider>
      <Editor send={send} />
    </SafeAreaProvider>
  </I18nProvider>
)

const SLOW = {timeout: 5000}
const soon = () => new Promise(done => setTimeout(done, 100))

test('no letter arrives during a save, and a field that is marked as missing keeps the keyboard', async () => {
  // As in the app, what a press changes is drawn after it.
  Object.assign(globalThis, {IS_REACT_ACT_ENVIRONMENT: false})
  const isTyping = () => document.activeElement === screen.getByTestId('field')
  const {rerender} = render(stage())
  await soon()
  screen.getByTestId('sheetSave').click()
  await waitFor(() => expect(isTyping()).toBe(true), SLOW)
  await soon()
  expect(isTyping()).toBe(true)
  let answer = () => {}
  rerender(stage(() => new Promise<void>(done => (answer = done))))
  await soon()
  screen.getByTestId('sheetSave').click()
  await waitFor(() => expect(isTyping()).toBe(false), SLOW)
  expect(screen.getByTestId('field').closest('[aria-hidden="true"]')).not.toBeNull()
  answer()
  const isHeld = () => screen.getByTestId('field').closest('[aria-hidden="true"]') !== null
  await waitFor(() => expect(isHeld()).toBe(false), SLOW)
})
