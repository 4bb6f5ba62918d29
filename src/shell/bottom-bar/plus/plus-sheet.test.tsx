/*
 * Checks going back in the plus sheet with its actual host and store, while the pages are replaced
 * by bare headings. What the store holds is changed inside `act`, and the result is read from both
 * the screen and the store.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {act, cleanup, fireEvent, render, screen, waitFor} from '@testing-library/react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {SheetHead} from '@/components/MirvakSheet'
import {Outlet, Provider as PortalProvider} from '@/components/Portal/Portal'
import {SafeAreaProvider} from '@/platform/safe-area'
import {
  isPlusSheetOpen,
  openProjectSheet,
  openSheetPage,
  plusBack,
  plusEntries,
} from '@/state/shell/plus-sheet/plus-store'
import type {PlusPageProps} from './PlusPage'
import {PlusSheetHost} from './PlusSheetHost'

/** The pages themselves ask the backend. */
vi.mock('./PlusPage', () => ({
  // A project shows its title and every other route its name, so a heading is enough to tell which
  // page is in front.
  PlusPage: ({route}: PlusPageProps) => (
    <SheetHead title={route.name === 'project' ? route.title : route.name} />
  ),
}))

beforeEach(() => {
  // With an empty catalogue the labels come out in their source wording, which lets the test look
  // for "Back".
  i18n.loadAndActivate({locale: 'en', messages: {}})
  render(
    <I18nProvider i18n={i18n}>
      <SafeAreaProvider>
        <PortalProvider>
          <PlusSheetHost />
          <Outlet />
        </PortalProvider>
      </SafeAreaProvider>
    </I18nProvider>,
  )
})
afterEach(cleanup)

test('back slides to the page below, and from the last one closes the sheet', async () => {
  act(() => openProjectSheet('p', 'Dar Naji'))
  expect(screen.getByRole('heading', {name: 'Dar Naji'})).toBeTruthy()
  fireEvent.click(screen.getByLabelText('Back'))
  await waitFor(() => expect(plusEntries()).toHaveLength(2))
  expect(screen.getByRole('heading', {name: 'projects'})).toBeTruthy()

  // A page opened by itself has nothing below it: no Back is shown, and going back closes the
  // sheet.
  act(() => openSheetPage({name: 'vorn'}))
  expect(screen.queryByLabelText('Back')).toBeNull()
  act(() => plusBack())
  expect(isPlusSheetOpen()).toBe(false)
})
