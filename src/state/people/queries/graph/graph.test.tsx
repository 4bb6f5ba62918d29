/*
 * Runs the hooks of this folder against a local sandbox server, whose next answers a test can
 * replace and whose received requests it can read. Each test opens an app as one account, waits
 * until the hook's value fits, and compares.
 */
import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

/**
 * Imported only now, because static imports would run before the settings above are in place.
 */
const {closeApp, openApp} = await import('@/state/queries/testing')
const {useActorSearch} = await import('./actor-search')
const {useProfileFollowsQuery} = await import('./follows')
const {useProfileKnownFollowersQuery} = await import('./known-followers')
const {useRichText, useShownText} = await import('./rich-text')
const {useGetSuggestedUsersQuery} = await import('./suggested-users')

const {amina, lea, youssef} = sandbox.accounts

afterEach(() => {
  // An answer that a test has set up but not used must not reach the next test.
  sandbox.faults.clear()
  closeApp()
})
afterAll(() => sandbox.close())

test('who is in two pages of results is shown once', async () => {
  // Cut down to two fields, so that the results can be compared whole.
  const [a, b, c] = [amina, lea, youssef].map(({did, handle}) => ({did, handle}))
  const path = 'app.zudi.actor.searchActors'
  // The cursor is what makes hasNextPage true; the second answer has none.
  sandbox.faults.next(path, {body: {actors: [a, b], cursor: '2'}})
  const app = await openApp(amina, () => {
    const {data, hasNextPage, fetchNextPage} = useActorSearch({query: 'a', enabled: true})
    return {data, hasNextPage, fetchNextPage}
  })
  await app.find(({hasNextPage}) => hasNextPage)
  sandbox.faults.next(path, {body: {actors: [b, c]}})
  await app.now.fetchNextPage()
  const pages = await app.find(({data}) => data?.pages.length === 2 && data.pages)
  expect(pages).toEqual([{actors: [a, b]}, {actors: [c]}])
})

test('a list that the own service refuses comes from the public one, at the same place', async () => {
  const body = {error: 'AccountSuspended', message: 'Account has been suspended'}
  sandbox.faults.next('app.zudi.graph.getFollows', {status: 400, body})
  const app = await openApp(amina, () => useProfileFollowsQuery(lea.did, {limit: 10}).data)
  await app.find(data => data?.pages[0].follows.length)
  const asked = sandbox.requests.filter(({path}) => path.endsWith('getFollows'))
  // Two requests and no more: the refused one, then its repeat without the session.
  expect(asked.map(({service}) => service)).toEqual(['pds', 'publicAppView'])
  expect(asked[1].query).toEqual(asked[0].query)
})

test('nobody is looked up without a name', async () => {
  sandbox.requests.length = 0
  // The second search has a text but leaves out enabled, which also keeps it idle.
  const app = await openApp(amina, () => [
    useActorSearch({query: '', enabled: true}).fetchStatus,
    useActorSearch({query: 'a'}).fetchStatus,
    useProfileFollowsQuery().fetchStatus,
    useProfileKnownFollowersQuery('').fetchStatus,
  ])
  expect(app.now).toEqual(['idle', 'idle', 'idle', 'idle'])
})

test('a text is never shown with the mentions of another', async () => {
  // The hook reads this variable anew on each drawing, so changing it and redrawing acts like a
  // new prop.
  let text = `Salam @${lea.handle}`
  const app = await openApp(amina, () => useRichText(text))
  await app.find(([richText, isResolving]) => !isResolving && richText.facets?.length === 1)
  text = 'Salam'
  app.redraw()
  // Checked before any new answer can arrive: the old mention is gone already, and the new text
  // counts as still being resolved.
  expect([app.now[0].text, app.now[1]]).toEqual(['Salam', true])
  await app.find(([, isResolving]) => !isResolving)
  expect(app.now[0].facets ?? []).toEqual([])
})

test('a text is shown with its links at once, unless somebody has to be looked up', async () => {
  let text = 'Tea at https://tea.example #tea'
  const app = await openApp(amina, () => useShownText(text))
  // One link and one tag, neither of which needs a lookup.
  expect(app.now.facets).toHaveLength(2)
  text = `Salam @${lea.handle} #tea`
  app.redraw()
  // Even the tag waits here, since the text is drawn plain until the mention is resolved.
  expect(app.now.facets).toBeUndefined()
  const [{features}] = await app.find(({facets}) => facets?.length === 2 && facets)
  expect(features).toMatchObject([{did: lea.did}])
})

test('people to follow are suggested', async () => {
  const app = await openApp(amina, () => useGetSuggestedUsersQuery({}).data)
  await app.find(data => data?.actors.length)
})
