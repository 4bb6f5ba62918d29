import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {QueryClient, QueryClientProvider} from '@tanstack/react-query'
import {fireEvent, render, screen, waitFor} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
import {SafeAreaProvider} from '@/platform/safe-area'
import {ProjectPageSettingsPage} from './ProjectPageSettingsPage'

const renamePage = vi.hoisted(() => vi.fn(async () => {}))
vi.mock('@/lib/business/api/pages', () => ({
  renamePage,
  unpublishPage: renamePage,
  deletePage: renamePage,
  getPage: async () => ({id: 'page', slug: '', url: '', title: 'Home', sections: []}),
}))
vi.mock('@/state/shell/toasts', () => ({show: () => {}}))
vi.mock('../go', () => ({useGo: () => () => {}}))

test('once the name is saved there is nothing to save, though the page is not read anew yet', async () => {
  i18n.loadAndActivate({locale: 'en', messages: {}})
  const route = {name: 'project-page-settings', id: 'project', pageId: 'page'} as const
  const steps = {back() {}, push() {}, replace() {}}
  render(
    <QueryClientProvider client={new QueryClient()}>
      <I18nProvider i18n={i18n}>
        <SafeAreaProvider>
          <ProjectPageSettingsPage route={route} isTop {...steps} />
        </SafeAreaProvider>
      </I18nProvider>
    </QueryClientProvider>,
  )
  fireEvent.change(await screen.findByTestId('pageTitle'), {target: {value: 'Our bread'}})
  fireEvent.click(screen.getByTestId('pageSave'))
  await waitFor(() => expect(screen.queryByTestId('pageSave')).toBeNull())
  expect(renamePage).toHaveBeenCalledExactlyOnceWith('page', 'Our bread')
})
