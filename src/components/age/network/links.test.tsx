import {act, render, screen} from '@testing-library/react'
import {afterAll, afterEach, expect, test} from 'vitest'
import {preview} from '@/platform/preview'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const persisted = await import('@/state/persisted')
const {App, closeApp, openApp, signIn, signOut} = await import('@/state/queries/testing')
const {convertToKWSSupportedLanguage, KWS_SUPPORTED_LANGS} = await import('@/state/age/provider')
const {languageIn} = await import('./LanguageSelect')
const {Provider, RedirectOverlay} = await import('./RedirectOverlay')
const {readReturnLink} = await import('@/lib/age/return-link')
const {SupportCode, useCreateSupportLink, ZENDESK_SUPPORT_URL} = await import('./support-link')

afterEach(closeApp)
afterAll(() => sandbox.close())

const actorDid = 'did:plc:amina'
test.each([
  [`mirvak-games://intent/age-assurance?actorDid=${actorDid}&result=success`, 'success'],
  [`https://mirvak.test/intent/age-assurance?actorDid=${actorDid}&result=error`, 'unknown'],
  [`mirvak-games://intent/age-assurance?actorDid=${actorDid}`, 'unknown'],
  ['mirvak-games://intent/age-assurance?result=success', undefined],
  [`mirvak-games://intent/compose?actorDid=${actorDid}`, undefined],
  ['https://', undefined],
  [null, undefined],
])('the link %s brings the result %s', (link, result) => {
  expect(readReturnLink(link)).toEqual(result && {actorDid, result})
})

test('Back leads on from the page on which people come back', async () => {
  await persisted.init()
  await persisted.write('session', {accounts: []})
  render(
    <App>
      <Provider>
        <RedirectOverlay />
      </Provider>
    </App>,
  )
  const {amina} = sandbox.accounts
  await signIn(amina)
  act(() => preview.links.set(`mirvak://intent/age-assurance?actorDid=${amina.did}&result=success`))
  expect(screen.queryByRole('dialog')).not.toBeNull()
  act(() => expect(preview.back()).toBe(true))
  expect(screen.queryByRole('dialog')).toBeNull()
})

test('the provider writes in the language nearest to a person’s own', () => {
  const found = ['en-GB', 'pt-PT', 'pt-BR', 'zh-Hant-TW', 'ar', 'sv', 'toString'].map(
    convertToKWSSupportedLanguage,
  )
  expect(found).toEqual(['en', 'pt', 'pt-BR', 'zh-Hans', 'ar', undefined, undefined])
})

test('a language that is offered can be chosen, whether the app speaks it or not', () => {
  expect(languageIn(KWS_SUPPORTED_LANGS, 'de')).toBe('de')
  expect(languageIn([{value: 'en', label: ''}], 'fr-CA')).toBe('fr')
})

test('the help desk’s form knows who writes', async () => {
  const {amina} = sandbox.accounts
  const app = await openApp(amina, () => useCreateSupportLink())
  const code = SupportCode.AA_DID
  const fields = (email?: string) => new URL(app.now({code, email})).searchParams
  expect(fields('a+b@post.test').get('tf_anonymous_requester_email')).toBe('a+b@post.test')
  expect(fields().get('tf_anonymous_requester_email')).toBe(amina.email)
  expect(fields().get('tf_description')).toMatch(/^\[Code: AA_DID\] — /)
  expect([...fields().values()].at(-1)).toBe(`${amina.handle} (${amina.did})`)
  await signOut()
  await app.find(create => create({code}) === ZENDESK_SUPPORT_URL)
})
