/*
 * Proves that a file picker that fails ends in an error message, by rendering the real dialog over
 * a platform module that rejects.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, fireEvent, render, screen} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {SafeAreaProvider} from '@/platform/safe-area'
import * as Toast from '@/state/shell/toasts'
import {SubtitleDialogInner} from './SubtitleDialog'

// Vitest lifts this above the imports, so the dialog is loaded with the rejecting picker already
// in place.
vi.mock('@/platform/documents', () => ({
  pickTextFiles: () => Promise.reject(new Error('EACCES')),
}))
afterEach(cleanup)

test('a caption file that can not be read is told of', async () => {
  // With no messages loaded, Lingui falls back to the source text, which the expectation below is
  // written in.
  i18n.loadAndActivate({locale: 'en', messages: {}})
  const show = vi.spyOn(Toast, 'show').mockImplementation(() => '')
  render(
    <I18nProvider i18n={i18n}>
      <SafeAreaProvider>
        <SubtitleDialogInner altText="" captions={[]} change={() => {}} />
      </SafeAreaProvider>
    </I18nProvider>,
  )
  fireEvent.click(screen.getByTestId('addCaptionsBtn'))
  // The rejection is handled after the click has returned, so the check is repeated until the
  // message has come.
  await vi.waitFor(() =>
    expect(show).toHaveBeenCalledWith('Your files could not be opened.', {type: 'error'}),
  )
})
