/*
 * Runs the saving and carrying up of projects against a sandbox backend whose answers can be lost,
 * dropped, held or delayed. The sandbox has to start, and its settings have to be in place, before
 * the app's modules are imported. It serves all the tests, so what one of them makes is still
 * there in the next; most counts are therefore taken as differences. The last two tests need no
 * backend and check plain functions.
 */
import {act} from '@testing-library/react'
import {afterAll, afterEach, expect, test} from 'vitest'
import type {Playbook} from '@/lib/business/api/playbooks'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

/**
 * Static imports would be evaluated before the settings above are set, so these have to be
 * dynamic.
 */
const {openApp, closeApp, signIn, useBackend} = await import('@/state/queries/testing')
const {forgetLocalProject, localProjectsOf, setLocalProjects} = await import('./local')
const {orderedKinds} = await import('./kinds')
const {projectFirstWords} = await import('./first-chat')
const {useLocalProjectsPushed, usePlusProjects} = await import('./plus-projects')
const {useSavePlusProject} = await import('./save')

const {zineb, karim} = sandbox.accounts
const CREATE = '/api/v1/studio/projects'
const idea = {title: 'Sunday bakery', goal: 'Bread', playbook: null, vertical: null}

/**
 * Listing the projects also mounts the pushing of local ones, so a noted idea goes out here
 * without a further call.
 */
function useProjects() {
  useBackend()
  return {...usePlusProjects(), save: useSavePlusProject().mutateAsync}
}

afterEach(() => {
  // A fault that was not used up would otherwise hit a request of the next test.
  sandbox.faults.clear()
  closeApp()
})
afterAll(() => sandbox.close())

const posted = (end: string) =>
  sandbox.requests.filter(({method, path}) => method === 'POST' && path.endsWith(end)).length
const creations = () => posted(CREATE)
const made = () => sandbox.studio.of(zineb.did)

test('an idea whose answer was lost is carried up to the project that it has made', async () => {
  const app = await openApp(zineb, useProjects)
  await app.find(({isLoading}) => !isLoading)
  // The request reaches the backend, which makes the project, but the app gets no answer and notes
  // the idea locally.
  sandbox.faults.next(CREATE, {method: 'POST', lose: true})
  const [one, two] = await act(() => Promise.all([app.now.save(idea), app.now.save(idea)]))
  expect(one).toMatchObject({local: true, title: 'Sunday bakery'})
  // The same object, not just an equal one: the second save joins the one that is under way.
  expect(two).toBe(one)
  const {projects} = await app.find(now => now.projects[0]?.local === false && now)
  expect(projects.map(({title, goal}) => [title, goal])).toEqual([['Sunday bakery', 'Bread']])
  // The push sends the local id as its request key, the same key that the first attempt bore, so
  // no second project is made.
  expect(made()).toHaveLength(1)
  expect(localProjectsOf(zineb.did)).toEqual([])
})

test('what was noted without a network goes out after the start, with no page open', async () => {
  const stood = made().length
  const noted = {
    id: 'local-1',
    title: 'Night market',
    goal: '',
    updatedAt: new Date().toISOString(),
  }
  // Written straight to the storage before the app opens, as if left over from an earlier run.
  setLocalProjects(zineb.did, () => [noted])
  await openApp(zineb, () => {
    useBackend()
    useLocalProjectsPushed()
  })
  await expect.poll(() => made().length).toBe(stood + 1)
  await expect.poll(() => localProjectsOf(zineb.did)).toEqual([])
})

test('one that did not get through waits for the next start; a refusal keeps nothing', async () => {
  const app = await openApp(zineb, useProjects)
  await app.find(({isLoading}) => !isLoading)
  const before = creations()
  const stood = made().length
  // Two drops: one for the save itself, one for the push that starts once the idea is noted.
  sandbox.faults.next(CREATE, {method: 'POST', drop: true, times: 2})
  const {id} = await act(() => app.now.save(idea))
  await expect.poll(() => creations() - before).toBe(2)
  await act(() => app.now.refetch())
  // The failed id is remembered, so a refetch sends nothing more.
  expect(creations() - before).toBe(2)
  act(() => forgetLocalProject(id))
  await app.find(({projects}) => projects.every(({local}) => !local))

  // A 409 is an answer, so the save rejects instead of noting the idea.
  sandbox.faults.next(CREATE, {method: 'POST', status: 409})
  await act(() => expect(app.now.save(idea)).rejects.toMatchObject({status: 409}))
  expect(localProjectsOf(zineb.did)).toEqual([])
  expect(made()).toHaveLength(stood)
})

test('an idea that was sent as others took the phone is the same one when its owner is back', async () => {
  const app = await openApp(zineb, useProjects)
  await app.find(({isLoading}) => !isLoading)
  const stood = made().length
  const held = sandbox.faults.hold(CREATE, {method: 'POST'})
  const mine = {...idea, title: 'Honey'}
  // The rejection is turned into a value at once, as it comes before anything awaits it.
  const saved = app.now.save(mine).catch(error => error)
  await held.arrived
  await act(() => signIn(karim))
  held.letGo()
  // An aborted save notes nothing locally, but its intent stays open. The next save of the same
  // title and goal thus reuses the key, and one project results from two requests.
  expect(await saved).toMatchObject({code: 'ACCOUNT_SWITCH_ABORT'})
  await act(() => signIn(zineb))
  await app.find(({isLoading}) => !isLoading)
  await act(() => app.now.save(mine))
  expect(made()).toHaveLength(stood + 1)
})

test('whoever signs in meanwhile gets no first chat about it', async () => {
  const app = await openApp(zineb, useProjects)
  await app.find(({isLoading}) => !isLoading)
  const chats = posted('/ai/conversations')
  const applied = posted('/playbooks/apply')
  // The delay leaves time to change the account while the playbook is being applied.
  sandbox.faults.next('playbooks/apply', {delayMs: 1500})
  const playbook = {key: 'spa', title: 'Spa'} as Playbook
  const saved = app.now.save({...idea, title: 'Clay spa', playbook})
  await expect.poll(() => posted('/playbooks/apply')).toBe(applied + 1)
  await act(() => signIn(karim))
  // The project itself was made before the change, so the save still succeeds; only the playbook
  // and the chat are missing.
  expect(await saved).toMatchObject({title: 'Clay spa', born: {playbook: null, chat: null}})
  expect(posted('/ai/conversations')).toBe(chats)
})

test('templates that fit come first, the others stay in their order', () => {
  const [a, b, c] = ['a', 'b', 'c'].map(key => ({key}))
  // With b and a suggested, b ranks 0 and a 1, while c gets 2, the length of the list.
  expect(orderedKinds([a!, c!, b!], ['b', 'a'])).toEqual([b, a, c])
})

// Products are named only when there are no services, so the 3 products of the third row stay out.
// Without a playbook title the project's own title is used.
test.each([
  [{playbook: null}, /^“Dar Lina” is ready/],
  [{playbook: 'spa', playbookTitle: 'Spa', services: 0, products: 3}, /“Spa” is .* 3 products\./],
  [{playbook: 'spa', services: 1, products: 3, hours: true}, /1 service and opening hours\./],
  [{playbook: 'spa', hours: true}, /with opening hours\./],
  [{playbook: 'spa'}, /^“Dar Lina” is set up\./],
])('the first words tell what there is: %o', (born, words) => {
  expect(projectFirstWords('Dar Lina', born)).toMatch(words)
})
