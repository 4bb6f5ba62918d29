/*
 * Checks how the two readers of sections treat odd replies, with one body for both places wherever
 * the rule is shared. Settings come before the dynamic imports, since static ones would run first.
 */
import {afterAll, expect, test} from 'vitest'
import {backendToken} from '../../../../sandbox/http/backend'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {getMirvakApiClient} = await import('@/lib/api/mirvak/client')
const {getProjectSections, getThemePage} = await import('./themes')

afterAll(() => sandbox.close())

const {did} = sandbox.accounts.amina!
getMirvakApiClient().setAuth(did, backendToken(did))

const read = {
  pages: () => getThemePage('theme-amina', 'home'),
  projects: () => getProjectSections('amina'),
}

test.each(['pages', 'projects'] as const)('%s that tell no sections are not empty', async where => {
  const answer = (data: unknown) =>
    sandbox.faults.next(`*/${where}/*`, {body: {success: true, data}})
  for (const data of [{title: 'Home'}, {sections: 'soon'}, {sections: {home: []}}]) {
    answer(data)
    await expect(read[where]()).rejects.toThrow()
  }
  answer({sections: null})
  expect(await read[where]()).toEqual([])
  // The readers part here: a page with no data reads as unsaved, so empty, while a project with
  // none is unread and throws.
  answer(undefined)
  if (where === 'pages') expect(await read.pages()).toEqual([])
  else await expect(read.projects()).rejects.toThrow()

  const section = {type: 'logo_bar', settings: {heading: 'Press'}, blocks: [{link: 'a.example'}]}
  // JSON text within JSON text: the blocks are unpacked separately from the list. The null row is
  // dropped, and a missing `hidden` becomes false.
  const packed = {...section, blocks: JSON.stringify(section.blocks)}
  answer({sections: JSON.stringify([packed, null])})
  expect(await read[where]()).toEqual([{...section, hidden: false}])
})
