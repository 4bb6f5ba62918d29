/*
 * Damages a real timeline from the sandbox one field at a time and checks that the feed still
 * draws. Each damaged item takes the path of an answer: it is read by readAnswer, sliced by the
 * tuner, moderated and rendered as a PostFeedItem inside a navigator that stays mounted. Errors
 * from reading and from rendering gather in one set, which has to be empty at the end.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {NavigationContainer} from '@react-navigation/native'
import {createNativeStackNavigator} from '@react-navigation/native-stack'
import {act, render, waitFor} from '@testing-library/react'
import {Component, type ReactNode, useState} from 'react'
import {expect, test, vi} from 'vitest'
import {readAnswer} from '@/atproto/lexicon/answers'
import type {FeedViewPost} from '@/atproto/lexicon/feed'
import {moderatePost} from '@/atproto/moderation/decide'
import {FeedTuner} from '@/lib/feeds/api/tuner/tuner'
import {startSandbox} from '../../../sandbox/server'

vi.mock('expo-image', () => ({Image: () => null}))

/**
 * Nothing, null, a number and a list with a null in it: the last gets past a check that asks
 * merely for an array.
 */
const WRONG = [undefined, null, 7, [null]]

type Change = {path: string[]; wrong: unknown}

/**
 * Goes depth first and yields four changes for a field before it enters it: {a: {b: 1}} gives four
 * for a, then four for a.b. Entries of a list count as fields named by their index.
 */
function* changes(value: unknown, path: string[] = []): Generator<Change> {
  if (typeof value !== 'object' || value === null) return
  for (const [name, field] of Object.entries(value)) {
    for (const wrong of WRONG) yield {path: [...path, name], wrong}
    yield* changes(field, [...path, name])
  }
}

function changed<T>(value: T, {path, wrong}: Change): T {
  // The copy is deep, so the item stays whole for the next change. The loop stops at the parent of
  // the field; a path has at least one name, since the value itself is not replaced.
  const copy = structuredClone(value)
  let at = copy as Record<string, unknown>
  for (const name of path.slice(0, -1)) at = at[name] as Record<string, unknown>
  at[path.at(-1) as string] = wrong
  return copy
}

/**
 * Reports an error of its children and draws nothing from then on. It does not recover, so each
 * view needs a boundary of its own.
 */
class Boundary extends Component<{children: ReactNode; onError: (error: unknown) => void}> {
  override state = {failed: false}
  static getDerivedStateFromError = () => ({failed: true})
  override componentDidCatch = (error: unknown) => this.props.onError(error)
  override render = () => !this.state.failed && this.props.children
}

let show: (view: ReactNode) => void

function Stage() {
  const [view, setView] = useState<ReactNode>()
  // Hands the setter out, so that the test can change the view without mounting the providers and
  // the navigator again.
  show = setView
  return view
}

/** One post of each kind. */
function samples(feed: FeedViewPost[]) {
  // A kind is made of the type of the embed, the type of the record in it, the reason, and whether
  // the post is a reply.
  const kinds = feed.map(({post, reply, reason}) => {
    const embed = post.embed as {$type: string; record?: {$type?: string}} | undefined
    return [`${embed?.$type} ${embed?.record?.$type} ${reason?.$type} ${!reply}`, post.uri]
  })
  // A Map keeps the last value set for a key, so the reversed list leaves the earliest post of
  // each kind.
  const first = new Set(new Map(kinds.reverse() as [string, string][]).values())
  return feed.filter(({post}) => first.has(post.uri))
}

test('no field that a server gets wrong takes a feed down', async () => {
  const sandbox = await startSandbox({port: 0})
  globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
  // These modules are imported after the settings are in place, so whatever they read while
  // loading is the sandbox's.
  const {App, closeApp, openApp} = await import('@/state/queries/testing')
  const {PostFeedItem} = await import('./PostFeedItem')
  const {useAgent} = await import('@/state/session')
  const {useModerationOpts} = await import('@/state/moderation/options')
  i18n.loadAndActivate({locale: 'en', messages: {}})
  // React logs the errors that a boundary catches; here they are gathered in faults instead.
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const app = await openApp(sandbox.accounts.amina, () => ({
    agent: useAgent(),
    opts: useModerationOpts(),
  }))
  const {agent, opts} = await app.find(now =>
    now.agent.did && now.opts ? {...now, opts: now.opts} : null,
  )
  const {data} = await agent.call('app.zudi.feed.getTimeline', {limit: 100})

  const Stack = createNativeStackNavigator()
  const stage = render(
    <I18nProvider i18n={i18n}>
      <App>
        <NavigationContainer>
          <Stack.Navigator>
            <Stack.Screen name="Home" component={Stage} />
          </Stack.Navigator>
        </NavigationContainer>
      </App>
    </I18nProvider>,
  )
  // show has no value until Stage has rendered once.
  await waitFor(() => expect(show).toBeTruthy())

  const seen = new Set<string>()
  // Asks and remembers in one step: add returns the set, which is truthy, so the second call with
  // the same text is false.
  const isNew = (what: string) => !seen.has(what) && Boolean(seen.add(what))
  const faults = new Set<string>()
  let drawn = 0
  for (const item of samples(data.feed))
    for (const change of changes(item)) {
      // The last three steps of the path decide below whether a change is new: a.b.c.d = 7 is kept
      // as b.c.d = 7, and another path with that ending is skipped.
      const what = `${change.path.join('.')} = ${JSON.stringify(change.wrong)}`
      // The same field of another post tells no more.
      if (!isNew(what.split('.').slice(-3).join('.'))) continue
      const fault = (error: unknown) => faults.add(`${what}: ${error}`)
      try {
        const {feed} = readAnswer('app.zudi.feed.getTimeline', {feed: [changed(item, change)]})
        // Different changes can be read into the same feed, which needs drawing once.
        if (!isNew(JSON.stringify(feed))) continue
        for (const slice of new FeedTuner([]).tune(feed))
          for (const {post, record, parentAuthor} of slice.items) {
            // act finishes the render before the next change, so an error is noted under the field
            // that caused it. The new key mounts a fresh boundary, as one that has failed would
            // stay empty.
            act(() =>
              show(
                <Boundary key={++drawn} onError={fault}>
                  <PostFeedItem
                    post={post}
                    record={record}
                    parentAuthor={parentAuthor}
                    moderation={moderatePost(post, opts)}
                    reason={slice.reason}
                    feedContext={slice.feedContext}
                    showReplyTo
                    rootPost={slice.items[0].post}
                  />
                </Boundary>,
              ),
            )
          }
      } catch (error) {
        // Here come the errors thrown outside a component, by readAnswer, the tuner or
        // moderatePost.
        fault(error)
      }
    }
  // Compared as a list, so that a failure prints each fault with its field.
  expect([...faults]).toEqual([])
  // Without this the test would also pass if next to nothing had been drawn.
  expect(drawn).toBeGreaterThan(100)
  expect(stage.container.textContent).toBeTruthy()
  closeApp()
  await sandbox.close()
}, 120000)
