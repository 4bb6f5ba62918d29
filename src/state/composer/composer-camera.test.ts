import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import {composer, openComposerAnywhere} from './composer'
import {cameraWordsUsed, openCameraFromComposer} from './composer-camera'
import {deliverReplyMedia, replyMediaWanted, takeReplyMedia} from './reply-media'
import {createComposerState} from './state'
import {lastAside, write} from './written'

const app = vi.hoisted(() => ({screens: ['Home'], opened: [] as unknown[], tell: () => {}}))
vi.mock('../shell/navigation/ref', () => ({
  navigate: (...opened: unknown[]) => {
    app.opened.push(opened)
    app.screens.push(opened[0] as string)
    app.tell()
  },
  navigationRef: {
    getRootState: () => ({
      routes: [{name: 'HomeTab', state: {routes: app.screens.map(name => ({name, key: name}))}}],
    }),
    addListener(_: string, listener: () => void) {
      app.tell = listener
      return () => {
        app.tell = () => {}
      }
    },
  },
}))

beforeEach(() => {
  vi.useFakeTimers()
  resetAccountData()
  app.screens = ['Home']
  app.opened = []
})
afterEach(() => vi.useRealTimers())

const leaveCamera = () => {
  app.screens.pop()
  app.tell()
}

function type(text: string, title?: string) {
  const key = composer.get()!.writtenAt
  write(key, {state: createComposerState({initText: text}), title})
  return key
}

test('a plain text goes along to the camera, and is kept should the app end there', () => {
  openComposerAnywhere()
  const key = type('Boats')
  openCameraFromComposer()
  expect([composer.get(), lastAside()]).toEqual([undefined, key])
  vi.runAllTimers()
  expect(app.opened).toEqual([['StoryCamera', {mode: 'post', composerText: 'Boats'}]])
  expect(replyMediaWanted()).toBe(false)
})

test('a plain text is back when the camera is left, unless it went out with a shot', () => {
  for (const isUsed of [false, true]) {
    openComposerAnywhere()
    const key = type('Boats')
    openCameraFromComposer()
    vi.runAllTimers()
    if (isUsed) cameraWordsUsed()
    leaveCamera()
    expect([composer.get()?.writtenAt, lastAside()]).toEqual(
      isUsed ? [undefined, undefined] : [key, key],
    )
    composer.set(undefined)
  }
})

test.each([
  ['with a title', {}, 'Sale'],
  ['that somebody waits for', {onPostSuccess() {}}, undefined],
])('a post %s waits for the shot, and comes back without one, too', (_, options, title) => {
  openComposerAnywhere(options)
  const key = type('Boats', title)
  for (const shots of [[{type: 'image' as const, uri: 'a', width: 1, height: 1}], undefined]) {
    openCameraFromComposer()
    vi.runAllTimers()
    expect([composer.get(), replyMediaWanted()]).toEqual([undefined, true])
    if (shots) deliverReplyMedia(shots)
    leaveCamera()
    expect(composer.get()).toMatchObject({writtenAt: key, options})
    expect([replyMediaWanted(), takeReplyMedia('')]).toEqual([false, shots ?? null])
  }
})

test('the next account finds nothing of it', () => {
  openComposerAnywhere({replyTo: {uri: 'at://a/p/1'} as never})
  type('An answer')
  openCameraFromComposer()
  vi.runAllTimers()
  resetAccountData()
  leaveCamera()
  expect(composer.get()).toBeUndefined()
})
