import {afterAll, expect, test} from 'vitest'
import {startSandbox} from '../../server'
import {callsTo} from '../../test-calls'
import {didOf} from '../../world/identities'

const sandbox = await startSandbox({port: 0})
afterAll(() => sandbox.close())

test('who sold something before has the shop of their first business, too', async () => {
  const {ask, backendToken} = callsTo(sandbox)
  const [token, buyer] = await Promise.all([backendToken('leila'), backendToken('samir')])
  const call = async (path: string, body?: object, method?: string) =>
    (await ask(`/api/v1/${path}`, {token, body, method})).data
  const seen = async () =>
    (await ask(`/api/v1/commerce/store/${didOf('leila')}`, {token: buyer})).data
  const open = async (title: string, told: object) => {
    const project = {title, capabilities: ['commerce'], requestKey: title}
    const {id: projectId} = await call('studio/projects', project)
    await call('commerce/store', {projectId, defaultCurrency: 'MAD', ...told}, 'PUT')
    return projectId
  }
  expect((await seen()).storeName).toBeUndefined()

  const id = await open('French with Leila', {city: 'Rabat'})
  expect(await seen()).toMatchObject({storeName: 'French with Leila', defaultCurrency: 'MAD'})
  await call('commerce/store', {paymentInstructions: 'Cash, please'}, 'PUT')
  expect(await seen()).toMatchObject({paymentInstructions: 'Cash, please', city: 'Rabat'})
  expect(await call(`studio/projects/${id}`)).toMatchObject({store: {kind: 'first'}})
  expect(await call(`commerce/services?project_id=${id}`)).toEqual([])

  const second = await open('Dar Leila', {city: 'Fès'})
  expect(await call(`studio/projects/${second}`)).toMatchObject({store: {kind: 'project'}})
  expect(await seen()).toMatchObject({storeName: 'French with Leila', city: 'Rabat'})
})
