import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, fireEvent, render, screen, waitFor} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import * as Toast from '@/state/shell/toasts'
import {OwnReview} from './OwnReview'

vi.mock('@/state/shell/toasts', () => ({show: vi.fn(), showError: vi.fn()}))

i18n.loadAndActivate({locale: 'en', messages: {}})
afterEach(cleanup)

function show(about: string, onSend: () => Promise<void> = async () => {}) {
  cleanup()
  render(
    <I18nProvider i18n={i18n}>
      <OwnReview about={about} onSend={onSend} />
    </I18nProvider>,
  )
}
const words = () =>
  screen.queryByLabelText<HTMLTextAreaElement>('What others should know')?.value ?? null
const send = async () => {
  // After a failure, the button takes presses again a moment after the toast.
  const button = await screen.findByRole('button', {name: 'Send your review'})
  await waitFor(() => expect(button.getAttribute('aria-disabled')).not.toBe('true'))
  fireEvent.click(button)
}

test('a review that is being written outlasts its page, until it is sent', async () => {
  show('bowl')
  fireEvent.click(screen.getAllByRole('radio')[3]!)
  fireEvent.change(screen.getByLabelText('What others should know'), {
    target: {value: 'Blue, and heavy'},
  })
  show('jug')
  expect(words()).toBeNull()

  const onSend = vi.fn(async () => {}).mockRejectedValueOnce(new Error('The line was lost'))
  show('bowl', onSend)
  expect(words()).toBe('Blue, and heavy')
  await send()
  await waitFor(() => expect(Toast.showError).toHaveBeenCalledOnce())
  expect(words()).toBe('Blue, and heavy')
  await send()
  await screen.findByText('Your review')
  screen.getByText('Blue, and heavy')
  expect(onSend).toHaveBeenLastCalledWith({rating: 4, words: 'Blue, and heavy'})
  show('bowl')
  expect(words()).toBeNull()
})
