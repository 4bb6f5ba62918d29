import {afterAll, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {useRemoveFromTeamMutation} = await import('./queries/team')
const {useSaveMember} = await import('./useSaveMember')
type Form = Parameters<ReturnType<typeof useSaveMember>['save']>[0]
const Toast = await import('@/state/shell/toasts')

vi.spyOn(Toast.api, 'custom').mockReturnValue(undefined)

const {amina, karim} = sandbox.accounts

afterAll(async () => {
  closeApp()
  await sandbox.close()
})

test('who was invited with other rights than are chosen by now gets those', async () => {
  const onDone = vi.fn()
  const app = await openApp(amina, () => {
    useBackend()
    return useSaveMember({})
  })
  const form: Form = {
    way: 'mirvak',
    role: 'admin',
    name: 'Karim',
    phone: '',
    color: '#7C3AED',
    account: {did: karim.did, handle: karim.handle},
    services: ['wheel'],
  }
  sandbox.faults.next('*/skills', {status: 400})
  await app.now.save(form, onDone)
  expect(onDone).not.toHaveBeenCalled()
  await app.now.save({...form, role: 'viewer'}, onDone)
  expect(onDone).toHaveBeenCalledOnce()
  const his = sandbox.diary.staff.filter(({staffDid}) => staffDid === karim.did)
  expect(his).toMatchObject([{storeDid: amina.did, role: 'viewer'}])
})

test('nobody is removed while it can’t be read what they do: it would be nobody’s', async () => {
  const app = await openApp(amina, () => {
    useBackend()
    return useRemoveFromTeamMutation().mutateAsync
  })
  const naima = sandbox.diary.resources.get('team-naima')!
  sandbox.faults.next('*/team-naima/skills', {status: 503})
  await expect(app.now({id: 'naima', resourceId: naima.id})).rejects.toThrow()
  expect(sandbox.requests.filter(({method}) => method === 'DELETE')).toEqual([])
})
