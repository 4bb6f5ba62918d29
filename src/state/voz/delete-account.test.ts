/*
 * Plays the whole dialogue of deleting an account against a sandbox server. The notices are mocked
 * and answered from a script, while the requests really go out. The tests look at the last text
 * shown, at whether a DELETE was sent and at whether forget was called.
 */
import {setupI18n} from '@lingui/core'
import {afterAll, beforeEach, expect, test, vi} from 'vitest'
import {backendToken} from '../../../sandbox/http/backend'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
// Set before the dynamic imports below, so the settings are there when those modules load.
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
/**
 * Vitest lifts vi.mock above the imports, so the function it uses has to be lifted too.
 */
const showNotice = vi.hoisted(() => vi.fn())
vi.mock('@/state/shell/notices', () => ({showNotice}))
const {getMirvakApiClient} = await import('@/lib/api/mirvak/client')
const {askToDeleteAccount} = await import('./delete-account')

const i18n = setupI18n({locale: 'en', messages: {en: {}}})
const forget = vi.fn()

/** Answers the notices in turn, and tells the last line that was shown. */
async function answering(...answers: (string | null)[]) {
  showNotice.mockReset()
  for (const answer of answers) showNotice.mockResolvedValueOnce(answer)
  await askToDeleteAccount(message => i18n._(message), forget)
  return showNotice.mock.lastCall![0].body
}
const isSent = () => sandbox.requests.some(({method}) => method === 'DELETE')

beforeEach(() => {
  forget.mockClear()
  sandbox.requests.length = 0
  const {did} = sandbox.accounts.amina
  getMirvakApiClient().setAuth(did, backendToken(did))
})
afterAll(() => sandbox.close())

// Each script sits in one more array because test.each spreads a row into arguments.
test.each([[['cancel']], [[null]], [['delete', null]], [['delete', 'back', 'cancel']]])(
  'the answers %j delete nothing',
  async answers => {
    await answering(...answers)
    // As many notices as answers means that nothing more is shown after the dialogue is called
    // off.
    expect(showNotice).toHaveBeenCalledTimes(answers.length)
    expect([isSent(), forget.mock.calls.length]).toEqual([false, 0])
  },
)

test('a failure keeps the account signed in; one that is gone is forgotten', async () => {
  // Goes back once from the second question, so both are asked again before the confirmation.
  const sure = ['delete', 'back', 'delete', 'confirm']
  sandbox.faults.next('/api/v1/users/account', {status: 500})
  expect(await answering(...sure)).toContain('could not be deleted')
  expect(forget).not.toHaveBeenCalled()

  expect(await answering(...sure)).toContain('is deleted')
  const {handle, password, did} = sandbox.accounts.amina
  const ask = (path: string, init?: RequestInit) =>
    fetch(`${sandbox.settings.MIRVAK_SERVICE}/xrpc/${path}`, init).then(({status}) => status)
  const body = JSON.stringify({identifier: handle, password})
  const headers = {'Content-Type': 'application/json'}
  expect(await ask('com.atproto.server.createSession', {method: 'POST', headers, body})).toBe(401)
  expect(await ask(`app.zudi.actor.getProfile?actor=${did}`)).toBe(400)
  const shop = `${sandbox.settings.MIRVAK_API_URL}/api/v1/commerce/products?seller=${did}`
  expect((await (await fetch(shop)).json()).data.products).toEqual([])
  // An account that is already gone counts as deleted: forget runs here too, which makes two
  // calls, while the failure above made none.
  expect(await answering(...sure)).toContain('deleted before')
  expect(forget).toHaveBeenCalledTimes(2)
})
