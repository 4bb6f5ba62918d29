/*
 * Checks how guide applications are sent and read, partly against a sandbox server that runs for
 * the whole file. Photo, file and form modules are mocked, so uploads need no device, while the
 * requests to the sandbox are real. The last test needs no server and only feeds old and odd
 * replies to the readers.
 */
import {afterAll, expect, test, vi} from 'vitest'
import {MirvakApiClient} from '@/lib/api/mirvak/client'
import {backendToken} from '../../../../sandbox/http/backend'
import {startSandbox} from '../../../../sandbox/server'
import {codeOfLanguage} from '../guide-languages'
import {readApplication, readRole, uploadGuideDocument} from './applications'

const GIF = Buffer.from('R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7', 'base64')
vi.mock('@/base/send-form', () => import('@/base/testing'))
vi.mock('@/platform/photos', () => ({
  readImage: async () => ({width: 4}),
  encodeImage: async (path: string) => ({path}),
  dropImage: () => {},
}))
vi.mock('@/platform/files', () => ({filePart: async () => new File([GIF], 'id.jpg')}))

const sandbox = await startSandbox({port: 0})
afterAll(() => sandbox.close())

test('the address of a paper opens nothing for anybody else', async () => {
  const {amina, omar} = sandbox.accounts
  const client = new MirvakApiClient(String(sandbox.settings.MIRVAK_API_URL))
  client.setAuth(amina.did, backendToken(amina.did))
  const {kind, url} = await uploadGuideDocument('card.jpg', 'id', client)
  expect(kind).toBe('id')
  const open = async (token?: string) => {
    const headers = token ? {authorization: `Bearer ${token}`} : undefined
    return (await fetch(url, {headers})).status
  }
  // No token gives 401, but a stranger's valid token gives 404, the same as if the paper didn't
  // exist.
  expect(await open()).toBe(401)
  expect(await open(backendToken(omar.did))).toBe(404)
  expect(await open(backendToken(amina.did))).toBe(200)
})

test('a paper is nobody else’s, also when its owner leaves while it is made ready', async () => {
  const {amina, omar} = sandbox.accounts
  const client = new MirvakApiClient(String(sandbox.settings.MIRVAK_API_URL))
  client.setAuth(amina.did, backendToken(amina.did))
  const seen = sandbox.requests.length
  // Left without `await` on purpose: the upload notes its account at once and then waits for the
  // image, and the switch to the other account falls into that wait.
  const sent = uploadGuideDocument('card.jpg', 'id', client)
  client.setAuth(omar.did, backendToken(omar.did))
  await expect(sent).rejects.toMatchObject({code: 'ACCOUNT_SWITCH_ABORT'})
  // An unchanged count proves that the upload stopped before anything was sent.
  expect(sandbox.requests).toHaveLength(seen)
})

test('roles are read in every form that the backend has known', () => {
  // "expired" is no known status and becomes "none". Without a `missing` list, `detail.gaps` is
  // read, and its 7 becomes text.
  expect(readRole({role: 'guide', status: 'expired', detail: {gaps: ['id', 7]}})).toEqual({
    role: 'guide',
    status: 'none',
    missing: ['id', '7'],
    application: null,
  })
  // Here `details` is no record, so the fields are taken from the application itself. The "id"
  // document has no `url`, which makes `idPhotoUrl` the fallback.
  expect(
    readApplication({
      id: 7,
      status: 'rejected',
      name: 'Sami',
      details: 'none',
      review_note: 'Too dark',
      documents: [{kind: 'id'}, {kind: 'licence', url: 'l'}],
      idPhotoUrl: 'own',
    }),
  ).toMatchObject({
    id: '7',
    name: 'Sami',
    reviewNote: 'Too dark',
    idPhotoUrl: 'own',
    licencePhotoUrl: 'l',
  })
  expect(['tamazight', 'fr', 'Klingon'].map(codeOfLanguage)).toEqual(['tzm', 'fr', 'Klingon'])
})
