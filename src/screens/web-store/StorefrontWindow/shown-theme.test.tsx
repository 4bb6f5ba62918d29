import {act} from '@testing-library/react'
import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {useDeleteThemeMutation} = await import('@/state/web-store/queries/themes')
const {deleteTheme} = await import('@/lib/web-store/api/themes')
const {getVornDraft, setVornDraft} = await import('@/state/web-store/draft')
const {useShownTheme} = await import('./shown-theme')

afterEach(() => {
  sandbox.faults.clear()
  closeApp()
})
afterAll(() => sandbox.close())

test('the window goes back to the store once the noted draft is deleted, here or elsewhere', async () => {
  const loadings: boolean[] = []
  const app = await openApp(sandbox.accounts.amina, () => {
    useBackend()
    const shown = useShownTheme()
    loadings.push(shown.isLoading)
    return {...shown, remove: useDeleteThemeMutation().mutateAsync}
  })
  const shows = (id: string) => app.find(({theme, isLoading}) => !isLoading && theme?.id === id)
  await shows('theme-amina')

  act(() => setVornDraft({themeId: 'theme-amina-night', previewToken: 'a'}))
  await shows('theme-amina-night')
  await app.now.remove('theme-amina-night')
  expect(getVornDraft()).toBeNull()
  await shows('theme-amina')

  // The first question about it fails: who knows whether it is there.
  sandbox.faults.next('/api/v1/commerce/themes', {status: 400})
  act(() => setVornDraft({themeId: 'theme-unknown', previewToken: 'b'}))
  expect(app.now.isLoading).toBe(true)
  await shows('theme-amina')
  loadings.length = 0
  await act(() => app.now.refetch())
  expect(loadings).not.toContain(true)

  act(() => setVornDraft({themeId: 'theme-amina-arabic', previewToken: 'c'}))
  await shows('theme-amina-arabic')
  await deleteTheme('theme-amina-arabic')
  await act(() => app.now.refetch())
  await shows('theme-amina')
  expect(getVornDraft()).toBeNull()
})
