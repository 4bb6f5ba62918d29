import {act} from '@testing-library/react'
import {useState} from 'react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {openApp, closeApp, useBackend} = await import('@/state/queries/testing')
const {queryClient} = await import('@/state/queries/client')
const reads = await import('./stories')
const changes = await import('./changes')
const lists = await import('./lists')
const {AUTHOR_STORIES_RQKEY} = await import('./keys')

const {amina, youssef, salma, houda, darnaji} = sandbox.accounts
afterEach(() => {
  closeApp()
  sandbox.faults.clear()
  sandbox.requests.length = 0
})
afterAll(() => sandbox.close())

const asked = (end: string) => sandbox.requests.filter(({path}) => path.endsWith(end))
const REFUSED = {status: 200, body: {success: false, error: {message: 'Not today'}}}

test('who has stories is asked once for the same people, a hundred at a time', async () => {
  const crowd = Array.from({length: 201}, (_, index) => `did:plc:nobody${index}`)
  const app = await openApp(amina, () => {
    useBackend()
    const [dids, setDids] = useState<string[]>([])
    return {hosts: reads.useHostsWithStories(dids), setDids}
  })
  expect([app.now.hosts.size, asked('/active-authors').length]).toEqual([0, 0])
  act(() => app.now.setDids([youssef.did, salma.did, salma.did, '']))
  const hosts = await app.find(({hosts}) => hosts.size > 0 && hosts)
  expect(Object.fromEntries(hosts)).toEqual({
    [youssef.did]: {count: 3, unseen: 3},
    [salma.did]: {count: 1, unseen: 0},
  })
  act(() => app.now.setDids([salma.did, youssef.did]))
  expect(app.now.hosts).toBe(hosts)
  act(() => app.now.setDids(crowd))
  // The previous answer stays while the new one is on its way.
  expect(app.now.hosts).toBe(hosts)
  await app.find(({hosts}) => !hosts.size)
  const sizes = asked('/active-authors').map(({body}) => (body as {dids: string[]}).dids.length)
  expect(sizes.sort()).toEqual([1, 100, 100, 2])
})

test('an address needs no request, a key does', async () => {
  const app = await openApp(amina, () => {
    useBackend()
    return {
      stories: reads.useAuthorStoriesQuery(youssef.did).data?.stories,
      address: reads.useStoryMediaUrlQuery('https://cdn.test/a.jpg').data,
      nothing: reads.useStoryMediaUrlQuery(null).fetchStatus,
    }
  })
  expect(await app.find(({address}) => address)).toBe('https://cdn.test/a.jpg')
  expect([app.now.nothing, asked('/media-url').length]).toEqual(['idle', 0])
  const [{mediaKey}] = await app.find(({stories}) => stories)
  const url = await queryClient.fetchQuery(reads.storyMediaUrlOptions(mediaKey))
  expect((await fetch(url)).status).toBe(200)
})

test('a seen story says so everywhere, without another request', async () => {
  const app = await openApp(amina, () => {
    useBackend()
    return {
      stories: reads.useAuthorStoriesQuery(youssef.did).data?.stories,
      hosts: reads.useHostsWithStories([youssef.did]),
      view: changes.useViewStoryMutation(),
    }
  })
  const [first] = await app.find(({stories, hosts}) => hosts.size > 0 && stories)
  sandbox.requests.length = 0
  await act(() => app.now.view.mutateAsync(first!.id))
  await app.find(({stories}) => stories?.[0]?.isViewed)
  expect(app.now.hosts.get(youssef.did)).toEqual({count: 3, unseen: 2})
  expect(sandbox.requests.map(({path}) => path)).toEqual([`/api/v1/stories/${first!.id}/view`])
})

test('a deleted story is gone at once, one that can’t be deleted stays', async () => {
  const app = await openApp(amina, () => {
    useBackend()
    return {
      stories: reads.useAuthorStoriesQuery(amina.did).data?.stories,
      remove: changes.useDeleteStoryMutation(amina.did),
    }
  })
  const [own] = await app.find(({stories}) => stories)
  sandbox.faults.next(`/api/v1/stories/${own!.id}`, {method: 'DELETE', ...REFUSED})
  const failure = await act(() => app.now.remove.mutateAsync(own!.id).catch(String))
  expect([failure, app.now.stories?.length]).toEqual(['MirvakApiError: Not today', 1])
  const late = sandbox.faults.hold(`/author/${encodeURIComponent(amina.did)}`)
  await act(() => app.now.remove.mutateAsync(own!.id))
  await vi.waitFor(() => expect(app.now.stories).toEqual([]))
  late.letGo()
  expect(queryClient.getQueryData(AUTHOR_STORIES_RQKEY(houda.did))).toBeUndefined()
})

test('a list follows its changes', async () => {
  const app = await openApp(amina, () => {
    useBackend()
    const all = lists.useStoryListsQuery().data
    const friends = all?.[0]?.id ?? ''
    return {
      all,
      detail: lists.useStoryListDetailQuery(friends).data,
      create: lists.useCreateStoryListMutation(),
      add: lists.useAddStoryListMembersMutation(friends),
      remove: lists.useRemoveStoryListMemberMutation(friends),
    }
  })
  await app.find(({detail}) => detail)
  await act(() => app.now.add.mutateAsync([salma.did, darnaji.did]))
  await app.find(({detail}) => detail?.members.length === 2)
  await act(() => app.now.remove.mutateAsync(salma.did))
  const {members} = await app.find(({detail}) => detail?.members.length === 1 && detail)
  expect(members).toEqual([darnaji.did])
  await act(() => app.now.create.mutateAsync({name: 'Kiln', type: 'custom'}))
  await app.find(({all}) => all?.length === 2)
})
