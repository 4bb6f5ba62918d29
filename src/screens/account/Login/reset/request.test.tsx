/*
 * Runs the request form against a sandbox server instead of mocks, and reads from the server's
 * outbox where a code went. The server has to be up and its settings in place before the form is
 * loaded, which sets the order of the lines below. The server and its outbox are shared by all
 * tests here, while the page and the callback are reset after each.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, fireEvent, render, screen} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {preview} from '@/platform/preview'
import {startSandbox} from '../../../../../sandbox/server'

/**
 * Port 0 lets the system pick a free one, so runs side by side don't collide.
 */
const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
const {SafeAreaProvider} = await import('@/platform/safe-area')
/**
 * Imported here and not at the top, because static imports run first and modules read while
 * loading would not find the settings.
 */
const {PasswordResetRequestForm} = await import('./PasswordResetRequestForm')
i18n.loadAndActivate({locale: 'en', messages: {}})

const {amina, karim} = sandbox.accounts
const onEmailSent = vi.fn()

/** Forgets the password after this was typed as the name to sign in with. */
function forget(identifier: string) {
  render(
    <I18nProvider i18n={i18n}>
      <SafeAreaProvider>
        <PasswordResetRequestForm
          typed={{current: {identifier, password: ''}}}
          serviceUrl={sandbox.settings.MIRVAK_SERVICE!}
          onSelectServiceUrl={() => {}}
          onEmailSent={onEmailSent}
          onPressHasCode={() => {}}
          onPressBack={() => {}}
        />
      </SafeAreaProvider>
    </I18nProvider>,
  )
  fireEvent.click(screen.getByRole('button', {name: 'Send the code'}))
}

afterEach(() => {
  cleanup()
  onEmailSent.mockClear()
})
afterAll(() => sandbox.close())

// In the second case the space, the hyphen and the 0 after the country code are dropped, which
// leaves 212 and 600000104, the number of the account.
test.each([
  [amina.email, amina.email],
  ['+212 0600-000104', karim.phone],
])('for %s the code goes to %s', async (typed, to) => {
  forget(typed)
  await vi.waitFor(() => expect(onEmailSent).toHaveBeenCalled())
  expect(sandbox.outbox.at(-1)).toMatchObject({about: 'Reset your password', to})
})

// Neither passes as a contact, so the field starts empty and the press ends at the message, before
// any request.
test.each(['amina', '0600000104'])('“%s” gets no code', async typed => {
  forget(typed)
  await screen.findByText(/^Please enter an e-mail address, or a phone number/)
  expect(onEmailSent).not.toHaveBeenCalled()
})

test('whoever no code can reach writes to those who run the app', async () => {
  forget(karim.phone!)
  fireEvent.click(screen.getByRole('button', {name: /Write to us$/}))
  // The number in the mail comes from the field of the form, which hands its text to the support
  // button.
  await vi.waitFor(() => expect(preview.opened.at(-1)).toMatch(/^mailto:\S+212600000104/))
})
