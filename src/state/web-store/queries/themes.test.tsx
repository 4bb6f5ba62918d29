/*
 * Runs the theme hooks against a sandbox server and checks what that server holds afterwards.
 * openThemes opens the hooks for one account and waits for their first data; the tests then save
 * through the hooks, while changes from elsewhere go straight through the API functions. One
 * server serves all the tests, so what one of them stores is still there for the next; only faults
 * and the open app are cleared in between.
 */
import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
// Has to stand before the imports below, which are dynamic for that reason: a static import would
// be evaluated ahead of this line.
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, signIn, useBackend} = await import('@/state/queries/testing')
const {useSaveSectionsMutation, useSaveSettings, useThemePageQuery, useThemesQuery} = await import(
  './themes'
)
const {getThemePage, listThemes, putThemeSettings, saveThemePage} = await import(
  '@/lib/web-store/api/themes'
)

afterEach(() => {
  sandbox.faults.clear()
  closeApp()
})
afterAll(() => sandbox.close())

const place = {themeId: 'theme-amina', key: 'home'}

async function openThemes() {
  const app = await openApp(sandbox.accounts.amina, () => {
    useBackend()
    return {
      theme: useThemesQuery().data?.find(({id}) => id === place.themeId),
      sections: useThemePageQuery(place.themeId).data,
      saveSections: useSaveSectionsMutation().mutateAsync,
      saveSettings: useSaveSettings(),
    }
  })
  const theme = await app.find(now => now.sections && now.theme)
  return {app, theme}
}

test('a save is made over what was changed elsewhere meanwhile', async () => {
  const {app, theme} = await openThemes()
  const added = {type: 'rich_text', settings: {heading: 'New'}, blocks: [], hidden: false}
  const before = await getThemePage(place.themeId, place.key)
  // These two writes pass the hooks by, so nothing here tells the app's query cache of them.
  await saveThemePage(place.themeId, place.key, [...before, added])
  await putThemeSettings(theme.id, {...theme.globalSettings, elsewhere: 1})

  // The function is given the page as stored by then, so slice(1) drops the first section and the
  // added one stays. Made from the page as first loaded, the save would lose it.
  await app.now.saveSections({...place, sections: now => now.slice(1)})
  await app.now.saveSettings({theme, change: settings => ({...settings, here: 2})})
  expect(await getThemePage(place.themeId, place.key)).toEqual([...before.slice(1), added])
  const stored = (await listThemes()).find(({id}) => id === theme.id)
  expect(stored?.globalSettings).toEqual({...theme.globalSettings, elsewhere: 1, here: 2})
})

test('an answer that leaves the look out takes none of it away, and a theme without one gets one', async () => {
  const {app, theme} = await openThemes()
  const change = (settings: object) => ({...settings, here: 3})
  const saved = {...theme.globalSettings, here: 3}
  const now = async () => (await listThemes()).find(({id}) => id === theme.id)?.globalSettings
  for (const method of ['GET', 'PUT']) {
    sandbox.faults.next('commerce/themes*', {method, without: 'globalSettings'})
    expect((await app.now.saveSettings({theme, change}))?.globalSettings).toEqual(saved)
    expect(await now()).toEqual(saved)
  }

  // Neither the list nor the given theme has a record now, so the change starts from an empty one
  // and {here: 3} is all that gets stored.
  sandbox.faults.next('commerce/themes', {method: 'GET', without: 'globalSettings'})
  await app.now.saveSettings({theme: {...theme, globalSettings: undefined}, change})
  expect(await now()).toEqual({here: 3})
  await putThemeSettings(theme.id, theme.globalSettings!)
})

test('what still waits when somebody else signs in is never sent in their name', async () => {
  const {app, theme} = await openThemes()
  const {saveSections, saveSettings} = app.now
  const slow = sandbox.faults.hold(/\/themes\/theme-amina/, {method: 'PUT'})
  const saves = [1, 2].flatMap(() => [
    saveSections({...place, sections: []}),
    saveSettings({theme, change: settings => settings}),
  ])
  // Gathered before the sign-in, so that a save that fails meanwhile already has a handler and
  // does not surface as an unhandled rejection.
  const ends = Promise.allSettled(saves)
  await slow.arrived
  await signIn(sandbox.accounts.houda)
  const sent = () =>
    sandbox.requests.filter(({method, path}) => method === 'PUT' && path.includes('/themes/'))
  // Counted while the first PUT is still held: a waiting save that went out after letGo would
  // raise the number.
  const before = sent().length
  slow.letGo()
  for (const end of await ends) expect(end.status).toBe('rejected')
  expect(sent()).toHaveLength(before)
})
