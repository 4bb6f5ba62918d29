import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, render} from '@testing-library/react'
import {afterAll, afterEach, expect, test} from 'vitest'
import {domainOf} from '@/lib/account/domain'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {openApp, closeApp, useBackend} = await import('@/state/queries/testing')
const {DidMismatchError, useCheckDomain, useUpdateHandle} = await import(
  '@/state/people/queries/handle'
)
const {useProfileQuery} = await import('@/state/people/queries/profile/query')
const {useSession} = await import('@/state/session')
const {ChangeHandleError} = await import('./messages')

const {amina, lea, youssef} = sandbox.accounts

const openHandle = (person = amina) =>
  openApp(person, () => {
    useBackend()
    return {
      session: useSession().currentAccount,
      profile: useProfileQuery({did: person.did}).data,
      change: useUpdateHandle().mutateAsync,
      check: useCheckDomain().mutateAsync,
    }
  })

afterEach(() => {
  sandbox.faults.clear()
  closeApp()
})
afterAll(() => sandbox.close())

test('what is typed as a domain is one, however it is written', () => {
  expect(
    [' Amina.example ', '@amina.example', 'https://amina.example/about', 'amina', 'a b.com'].map(
      domainOf,
    ),
  ).toEqual(['amina.example', 'amina.example', 'amina.example', undefined, undefined])
})

test('each refusal is told in its own words', async () => {
  const {now} = await openHandle(youssef)
  const told = async (handle: string) => {
    const error = await now.change(handle).catch(error => error)
    cleanup()
    render(
      <I18nProvider i18n={i18n}>
        <ChangeHandleError error={error} />
      </I18nProvider>,
    )
    return document.body.textContent
  }
  const refusals = {
    'karim.mirvak.test': /already has this username/,
    'admin.mirvak.test': /is reserved/,
    'a-name-that-never-ends.mirvak.test': /too long/,
    'not a name': /can’t be a username/,
    'nowhere.example': /could not be changed/,
  }
  for (const [handle, words] of Object.entries(refusals)) expect(await told(handle)).toMatch(words)
  for (let i = 0; i < 10; i++) await now.change(`youssef-${i}.mirvak.test`)
  expect(await told('youssef.mirvak.test')).toMatch(/too often/)
})

test('a domain counts once it names the account, and then everything goes by it', async () => {
  const app = await openHandle()
  await app.find(({profile}) => profile)
  await expect(app.now.check('elsewhere.example')).rejects.toEqual(new DidMismatchError(lea.did))
  await expect(app.now.check('nowhere.example')).rejects.toThrow('Unable to resolve handle')
  await app.now.check('amina.example')
  // What the service has taken holds, also when the session can't be renewed just then.
  sandbox.faults.next('com.atproto.server.refreshSession', {method: 'POST', status: 503})
  await app.now.change('amina.example')
  await app.find(
    ({session, profile}) =>
      session?.handle === 'amina.example' && profile?.handle === 'amina.example',
  )
  const told = () => sandbox.requests.filter(({path}) => path === '/api/v1/users/register')
  await app.find(() => told().length > 1)
})
