import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp} = await import('@/state/queries/testing')
const {useMaybeProfileShadow} = await import('@/state/cache/profile-shadow')
const {useProfileQuery} = await import('../profile/query')
const {useVerificationCreateMutation, useVerificationsRemoveMutation} = await import(
  './verifications'
)

const {salma, hugo} = sandbox.accounts

afterEach(() => {
  sandbox.faults.clear()
  closeApp()
})
afterAll(() => sandbox.close())

test('a verification shows everywhere and can be taken back, even when the network is slow to tell', async () => {
  const app = await openApp(salma, () => ({
    profile: useMaybeProfileShadow(useProfileQuery({did: hugo.did}).data),
    verify: useVerificationCreateMutation().mutateAsync,
    remove: useVerificationsRemoveMutation().mutateAsync,
  }))
  const profile = await app.find(({profile}) => profile)

  sandbox.faults.next('app.zudi.actor.getProfile', {status: 500})
  await app.now.verify({profile})
  const [written] = await app.find(
    ({profile}) =>
      profile?.verification?.verifiedStatus === 'valid' && profile.verification.verifications,
  )
  expect(written).toMatchObject({issuer: salma.did, isValid: true})

  await app.now.remove({profile, verifications: [written]})
  await app.find(({profile}) => !profile?.verification?.verifications.length)
})
