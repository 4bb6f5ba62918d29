import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {useApplyAsGuide, useMyRole, useWithdrawGuide} = await import('./applications')

afterEach(closeApp)
afterAll(() => sandbox.close())

test('an application arrives with its papers, is looked at, and can be taken back', async () => {
  const {amina} = sandbox.accounts
  const app = await openApp(amina, () => {
    useBackend()
    return {guide: useMyRole('guide'), apply: useApplyAsGuide(), withdraw: useWithdrawGuide()}
  })
  await app.find(({guide}) => guide.isSuccess)
  expect(app.now.guide.role).toBeUndefined()

  const paper = {owner: amina.did, bytes: new Uint8Array(), type: 'image/jpeg'}
  sandbox.guides.papers.set('card', paper)
  const document = {kind: 'id', url: 'https://papers.test/card'} as const
  await app.now.apply.mutateAsync({
    name: 'Amina Haddad',
    phone: '+212600000101',
    city: 'Rabat',
    languages: ['ar', 'fr'],
    offer: 'The kilns of Salé',
    licenceNumber: null,
    documents: [document],
  })
  await app.find(({guide}) => guide.role?.status === 'pending')
  expect(app.now.guide.role?.application).toMatchObject({
    city: 'Rabat',
    languages: ['ar', 'fr'],
    idPhotoUrl: document.url,
    licencePhotoUrl: null,
  })

  sandbox.guides.decide(amina.did, 'approved')
  await app.now.guide.refetch()
  await app.find(({guide}) => guide.role?.missing.join() === 'licence')
  await app.now.withdraw.mutateAsync()
  await app.find(({guide}) => guide.role?.status === 'withdrawn')
})
