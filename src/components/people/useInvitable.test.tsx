import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {useProfileFollowsQuery} = await import('@/state/people/queries/graph/follows')
const {useProfileBlockMutationQueue} = await import('@/state/people/queries/profile/block')
const {useInvitable} = await import('./useInvitable')
const {useSearchablePeople} = await import('@/state/people/useSearchablePeople')

const {amina, youssef} = sandbox.accounts
const elsewhere = Object.values(sandbox.accounts).flatMap(({did, host}) =>
  host === 'network' ? did : [],
)
afterEach(closeApp)
afterAll(() => sandbox.close())

test('an invite is offered to those alone whom the own chat reaches', async () => {
  let query = ''
  const app = await openApp(amina, () => {
    useBackend()
    const follows = useProfileFollowsQuery(amina.did).data?.pages.flatMap(page => page.follows)
    return {follows: follows?.map(({did}) => did), ...useInvitable(query)}
  })
  const dids = () => app.now.rows.map(({did}) => did)
  await app.find(({follows}) => follows && dids().includes(youssef.did))
  expect(app.now.follows?.some(did => elsewhere.includes(did))).toBe(true)
  expect(dids().filter(did => elsewhere.includes(did))).toEqual([])

  query = 'youssef'
  app.redraw()
  await app.find(({rows}) => rows.length === 1)
  expect(dids()).toEqual([youssef.did])
  query = 'hugo'
  app.redraw()
  await app.find(({rows, isPending}) => !rows.length && !isPending)
})

test('somebody who was just blocked is no longer offered, neither to write to nor to invite', async () => {
  const {did, handle} = sandbox.accounts.leila
  const leila = {did, handle}
  const app = await openApp(amina, () => {
    useBackend()
    const [block] = useProfileBlockMutationQueue(leila)
    const {people} = useSearchablePeople('', true)
    const listed = useSearchablePeople('leila', false, true).people
    const found = useInvitable('leila').rows
    return {block, known: people, invited: useInvitable('').rows, found, listed}
  })
  const isOffered = () => {
    const {known, invited, found} = app.now
    return [known, invited, found].map(all => all.some(one => one.did === did))
  }
  await app.find(() => isOffered().every(Boolean))
  await app.now.block()
  await app.find(() => !isOffered().some(Boolean))
  // A list can hold them all the same.
  expect(app.now.listed.map(one => one.did)).toEqual([did])
})
