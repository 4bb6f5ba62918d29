/*
 * Checks what a visitor's row says and whether it can be pressed, with and without a handle.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, render, screen} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import type {ProfileViewer} from '@/lib/studio/api/analytics'
import {ViewerRow} from './ViewerRow'

vi.mock('expo-image', () => ({Image: () => null}))
vi.mock('expo-linear-gradient', () => ({LinearGradient: () => null}))

/**
 * Mock factories are moved above the other code of the module, so the function they use has to be
 * hoisted along with them.
 */
const push = vi.hoisted(() => vi.fn())
vi.mock('@/state/shell/navigation/deduped', () => ({useNavigationDeduped: () => ({push})}))
// With no translations loaded, the texts appear in their English source form, which the patterns
// below expect.
i18n.loadAndActivate({locale: 'en', messages: {}})
afterEach(() => {
  cleanup()
  push.mockClear()
})

const show = (viewer: ProfileViewer) =>
  render(
    <I18nProvider i18n={i18n}>
      <ViewerRow viewer={viewer} />
    </I18nProvider>,
  )
const viewer = {viewerDid: 'did:plc:a', totalViews: 1}

test('somebody without a name and a handle can be read, and not pressed', () => {
  // "yesterday" is no date that can be parsed, so no time stands between the name and the count.
  const {container} = show({...viewer, lastViewed: 'yesterday'})
  expect(container.textContent).toMatch(/Somebody1VIEW$/)
  screen.getByLabelText('Viewer').click()
  expect(push).not.toHaveBeenCalled()
  expect(screen.queryByRole('button')).toBeNull()
})

test('a handle opens the profile, and stands in for a missing name', () => {
  // Two and a half hours ago reads as 2h, with half an hour to spare on either side of the full
  // hour.
  const lastViewed = new Date(Date.now() - 2.5 * 3600_000).toISOString()
  // Zero views also covers the plural: 0 gives VIEWS where 1 gave VIEW.
  const seen = {...viewer, handle: 'lea.example', lastViewed, totalViews: 0}
  const {container} = show(seen)
  expect(container.textContent).toMatch(/lea\.example@lea\.example2h\sago0VIEWS$/)
  screen.getByRole('button', {name: 'lea.example'}).click()
  expect(push).toHaveBeenCalledWith('Profile', {name: 'lea.example'})
})
