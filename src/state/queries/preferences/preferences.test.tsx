/*
 * Runs the preference hooks against a sandbox server: reading, changing, switching accounts and
 * failing. The sandbox starts and its settings are set before the app's modules are imported. Each
 * test opens the app with `usePreferences` and waits with `find` for the state that it needs. The
 * sandbox is shared by all tests, so those that look at its requests empty the log first.
 */
import {QueryClientProvider} from '@tanstack/react-query'
import {renderHook} from '@testing-library/react'
import type {PropsWithChildren} from 'react'
import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
// Static imports run before any statement of the module, so the app's modules are imported
// dynamically, after this line.
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {rememberMirvakIsAdult} = await import('@/state/age/adult-flag')
const {useModerationOpts} = await import('@/state/moderation/options')
const {useAgent} = await import('@/state/session')
const {queryClient} = await import('../client')
const {closeApp, openApp, signIn} = await import('../testing')
const {useLabelDefinitions} = await import('./label-definitions')
const mutations = await import('./mutations')
const {preferencesQueryKey, usePreferencesQuery} = await import('./query')

const {amina, youssef, lea} = sandbox.accounts

/**
 * Gathers the queries and mutations in one hook, so that a test sees the effect of a change in the
 * same render that offers the change.
 */
function usePreferences() {
  const {data, error} = usePreferencesQuery()
  return {
    agent: useAgent(),
    data,
    error,
    options: useModerationOpts(),
    setAdult: mutations.usePreferencesSetAdultContentMutation(),
    setLabel: mutations.useSetContentLabelMutation(),
    setFeedView: mutations.useSetFeedViewPreferencesMutation(),
    mute: mutations.useUpsertMutedWordsMutation(),
  }
}

afterEach(() => {
  // A fault that was ordered but not used up would otherwise strike the next test.
  sandbox.faults.clear()
  closeApp()
})
afterAll(() => sandbox.close())

test('a guest has the defaults and the app labelers, and no account is asked', async () => {
  sandbox.requests.length = 0
  const app = await openApp(undefined, usePreferences)
  const {prefs, userDid} = await app.find(({options}) => options)
  expect(app.now.data).toMatchObject({userAge: 13, savedFeeds: []})
  expect(userDid).toBeUndefined()
  // The guest defaults name no labelers, so the ones found here were added on the way to the
  // moderation options.
  expect(prefs.labelers.length).toBeGreaterThan(0)
  expect(prefs.labelers[0].labels.porn).toBe('hide')
  expect(sandbox.requests.filter(({path}) => path.includes('Preferences'))).toEqual([])
})

test('after a change of account its preferences are read, and none of the old are left', async () => {
  const app = await openApp(amina, usePreferences)
  const first = await app.find(({data}) => data?.savedFeeds.length && data)
  await signIn(youssef)
  expect(app.now.data).not.toBe(first)
  expect(await app.find(({data}) => data)).not.toEqual(first)
})

test('an answer without news changes nothing: all that is drawn reads the preferences', async () => {
  const app = await openApp(amina, usePreferences)
  await app.find(({data}) => data?.birthDate)
  const known = queryClient.getQueryData(preferencesQueryKey)
  await queryClient.refetchQueries({queryKey: preferencesQueryKey})
  // `toBe` asks for the same object, not an equal one. A new answer brings a new `Date`, and the
  // object stays the same only because the query puts the known date back before it compares.
  expect(queryClient.getQueryData(preferencesQueryKey)).toBe(known)
})

test('a mark in a list knows the meanings of labels, and asks nobody for them', async () => {
  const app = await openApp(amina, usePreferences)
  const {labelDefs} = await app.find(
    ({options}) => Object.keys(options?.labelDefs ?? {}).length > 0 && options,
  )
  // Everything is now stale but nothing is fetched, so a hook that asks when it mounts would show
  // up in `isFetching` below.
  await queryClient.invalidateQueries({refetchType: 'none'})
  const wrapper = ({children}: PropsWithChildren) => (
    <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>
  )
  const {result} = renderHook(useLabelDefinitions, {wrapper})
  expect(result.current.labelDefs).toBe(labelDefs)
  expect(queryClient.isFetching()).toBe(0)
})

test('adult content waits until the account is known to be an adult’s, and nothing is written', async () => {
  const app = await openApp(lea, usePreferences)
  await app.find(({data}) => data)
  await app.now.setAdult.mutateAsync({enabled: true})
  await app.now.setLabel.mutateAsync({label: 'nudity', visibility: 'warn'})
  const read = () => app.now.data!.moderationPrefs
  // Both changes went through, yet the reader still sees the guest values: the restriction covers
  // what is read, not what was sent.
  expect([read().adultContentEnabled, read().labels.nudity]).toEqual([false, 'hide'])

  // Only the flag changes from here on. The stored "warn" must appear without a single request,
  // since lifting the restriction just selects anew from the cached preferences.
  sandbox.requests.length = 0
  rememberMirvakIsAdult(queryClient, lea.did, true)
  await app.find(({data}) => data?.moderationPrefs.adultContentEnabled)
  expect(read().labels.nudity).toBe('warn')
  expect(sandbox.requests).toEqual([])
  // Without the flag the restriction returns.
  rememberMirvakIsAdult(queryClient, lea.did, undefined)
  await app.find(({data}) => !data?.moderationPrefs.adultContentEnabled)
})

test('changes made at once are all kept, and a refused one leaves things as they were', async () => {
  const app = await openApp(lea, usePreferences)
  await app.find(({data}) => data)
  // Neither change waits for the other. If both started from the same stored list and wrote it
  // back whole, the later one would wipe out the earlier.
  await Promise.all([
    app.now.setFeedView.mutateAsync({hideReposts: true}),
    app.now.mute.mutateAsync([{value: '#cats', targets: ['tag']}]),
  ])
  const {feedViewPrefs, moderationPrefs} = await app.find(
    ({data}) => data?.moderationPrefs.mutedWords[0] && data,
  )
  // `hideRepliesByUnfollowed` was not part of the change; true is its default.
  expect(feedViewPrefs).toMatchObject({hideReposts: true, hideRepliesByUnfollowed: true})
  // The word was sent as "#cats" and is kept without the sign.
  expect(moderationPrefs.mutedWords).toMatchObject([{value: 'cats'}])

  // The write fails before the mutation reads the preferences anew, so `hideReposts` must still be
  // true from the change above.
  sandbox.faults.next('app.zudi.actor.putPreferences', {status: 500})
  await expect(app.now.setFeedView.mutateAsync({hideReposts: false})).rejects.toThrow()
  expect(app.now.data?.feedViewPrefs.hideReposts).toBe(true)
})

test('preferences that can not be read are an error, not an empty list', async () => {
  // Five failures in a row, so that a few repeated attempts fail as well.
  sandbox.faults.next('app.zudi.actor.getPreferences', {status: 500, times: 5})
  const app = await openApp(amina, usePreferences)
  await app.find(({error}) => error)
  expect(app.now.data).toBeUndefined()
})
