import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, fireEvent, render, screen} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {pauseQuoteAudio, playQuoteAudio} from '@/state/videos/quote-audio/quote-audio'
import {InlineQuoteItem} from './InlineQuoteItem'

const phone = vi.hoisted(() => ({isStill: false, isQuiet: false}))
vi.mock('@/state/device/a11y', () => ({useA11y: () => ({reduceMotionEnabled: phone.isStill})}))
vi.mock('@/state/preferences', async actual => ({
  ...(await actual<object>()),
  useAutoplayDisabled: () => phone.isQuiet,
}))
vi.mock('@/state/shell/navigation/deduped', () => ({useNavigationDeduped: () => ({})}))
vi.mock('@/state/videos/quote-audio/quote-audio', () => ({
  playQuoteAudio: vi.fn(),
  pauseQuoteAudio: vi.fn(),
}))
vi.mock('@/state/videos/quote-audio/useQuoteAudioState', () => ({useQuoteAudioState: () => ({})}))

i18n.loadAndActivate({locale: 'en', messages: {}})
afterEach(() => {
  cleanup()
  vi.clearAllMocks()
})

const audio = {id: 'one', url: 'https://library.test/one', documentSlug: 'one'}
const page = (active: boolean) => (
  <I18nProvider i18n={i18n}>
    <InlineQuoteItem quote={{text: 'Wait.', slug: 'one', audio}} active={active} height={600} />
  </I18nProvider>
)

test.each([
  ['reads itself aloud', false, false, 1],
  ['waits to be asked where motion is reduced', true, false, 0],
  ['waits to be asked where nothing plays by itself', false, true, 0],
])('a quote %s, and is silent when one goes on', (_, isStill, isQuiet, times) => {
  Object.assign(phone, {isStill, isQuiet})
  const {rerender} = render(page(true))
  expect(playQuoteAudio).toHaveBeenCalledTimes(times)
  fireEvent.click(screen.getByRole('button', {name: 'Reads it aloud'}))
  expect(playQuoteAudio).toHaveBeenCalledTimes(times + 1)
  expect(pauseQuoteAudio).not.toHaveBeenCalled()
  rerender(page(false))
  expect(pauseQuoteAudio).toHaveBeenCalled()
})
