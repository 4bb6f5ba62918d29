import type {Page} from 'playwright-core'
import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {callsTo} from '../sandbox/test-calls'
import {finger} from './finger'
import {readerOf, walks} from './hands'
import {closeBrowser, openPhone, openSandbox, type PhoneOptions} from './phone'
import {followPlayers} from './players'
import {takeVideo} from './shoot'

const WORDS = 'Waves at the pier'
const SOUND = 'Sunrise, with camel'

let sandbox: Sandbox
beforeEach(async () => {
  sandbox = await openSandbox()
})
afterEach(() => sandbox.close())
afterAll(closeBrowser)

const id = (page: Page, name: string) => page.getByTestId(name)

/** From the feed's own field to the camera, which films to a sound for so long. */
async function filmFromFeed(ms: number, options: PhoneOptions) {
  const phone = await openPhone(sandbox, {as: 'amina', path: '/home', ...options})
  const {page} = phone
  const reader = await readerOf(page, options.language)
  const {button} = reader
  const {playing} = await followPlayers(page)
  const hand = await finger(page)
  await id(page, 'composerPrompt').tap()
  await id(page, 'composerTextInput').fill(WORDS)
  await id(page, 'openCameraBtn').tap()
  await id(page, 'viewfinder').waitFor()
  await button('Choose a sound').tap()
  await id(page, 'sound').filter({hasText: SOUND}).getByRole('button').last().tap()
  await button('Sound: {0}', {0: SOUND}).waitFor()
  await id(page, 'sound').first().waitFor({state: 'detached'})
  await takeVideo(page, ms)
  return {
    ...phone,
    ...reader,
    hand,
    playing,
    post: id(page, 'homeFeed')
      .getByTestId(/^feedItem/)
      .first(),
  }
}
type Film = Awaited<ReturnType<typeof filmFromFeed>>

/** Cuts off what comes after the first second and a half. */
async function cut({page, hand, button}: Film) {
  await button('Edit').last().tap()
  const {x, y} = (await id(page, 'timelineClip').boundingBox())!
  await hand.drag([x + 120, y + 20], [x + 30, y + 20], {steps: 30})
  await hand.lift()
  await button('Edit').last().tap()
  await button('Split').last().tap()
  await expect.poll(() => id(page, 'timelineClip').count()).toBe(2)
  await button('Delete').last().tap()
  await expect.poll(() => id(page, 'timelineClip').count()).toBe(1)
  await button('Next').last().tap()
}

/** Where the words stand anywhere in the app, also on screens that lie under others. */
const traces = (page: Page) => page.getByText(WORDS).or(page.getByLabel(WORDS)).count()

async function openLink(page: Page, path: string, shows: string) {
  await page.evaluate(
    link => Reflect.get(globalThis, '__preview').links.set(link),
    `mirvak://${path}`,
  )
  await id(page, shows).getByText(WORDS).first().waitFor()
}

test.each(walks)(
  'a video is made, cut and posted, plays, is found under its sound, and is gone everywhere at once, in $language',
  async options => {
    const film = await filmFromFeed(2500, options)
    const {page, playing, post, problems, close, button, find, say} = film
    await cut(film)
    // It was for a post from the start: nobody is asked.
    await id(page, 'composerSound').getByText(SOUND).waitFor()
    await expect.poll(() => id(page, 'composerPublishBtn').isEnabled()).toBe(true)
    await id(page, 'composerPublishBtn').tap()
    await post.getByText(WORDS).waitFor()
    await expect.poll(playing).toMatchObject([{isShown: true}])

    await post.getByRole('button', {name: say('Save'), exact: true}).tap()
    await openLink(page, 'saved', 'bookmarksScreen')
    await openLink(page, 'search?q=pier', 'searchScreen')
    await openLink(page, `profile/${sandbox.accounts.amina.handle}`, 'profileScreen')
    await find('tab', 'Media').tap()
    await button('{name}: {value}', {name: 'Amina Haddad', value: WORDS}).tap()
    await button('Sound: {name}', {name: SOUND}).last().tap()
    await id(page, 'soundUsage').and(page.getByLabel(WORDS)).waitFor()
    await page.keyboard.press('Escape')
    await id(page, 'soundDetailSheet').waitFor({state: 'detached'})

    await id(page, 'clipShare').first().tap()
    await button('Delete').last().tap()
    await id(page, 'noticeCard')
      .getByRole('button', {name: say('Delete')})
      .tap()
    await expect.poll(() => traces(page)).toBe(0)
    expect(problems.filter(text => !text.includes('getRecord'))).toEqual([])
    await close()
  },
)

test('a video whose network fails at each turn is out once, and gone once', async () => {
  const {page, post, close, button, text, find, say} = await filmFromFeed(1500, {
    language: 'fr',
    width: 412,
    height: 915,
  })
  const {ask, backendToken} = callsTo(sandbox)
  // The browser tries once more by itself.
  sandbox.faults.next('app.zudi.video.uploadVideo', {drop: true, times: 9})
  await page
    .getByRole('button', {name: say('Post', {}, 'command'), exact: true})
    .last()
    .tap()
  await text('The video could not be sent.').waitFor()
  sandbox.faults.clear()
  await button('Try again').last().tap()
  await expect.poll(() => id(page, 'composerPublishBtn').isEnabled()).toBe(true)

  // Heard, and the answer lost; then its sound does not hear of it.
  sandbox.faults.next('com.atproto.repo.applyWrites', {lose: true})
  sandbox.faults.next('/api/v1/sounds/*/use', {drop: true})
  await id(page, 'composerPublishBtn').tap()
  await post.getByText(WORDS).waitFor()
  const token = await backendToken('amina')
  const uses = async () => {
    const {data} = await ask('/api/v1/sounds/sound-dunes-dawn/posts', {token})
    return data.posts.filter(
      ({authorDid}: {authorDid: string}) => authorDid === sandbox.accounts.amina.did,
    ).length
  }
  await expect.poll(uses).toBe(1)
  expect(await id(page, 'homeFeed').getByText(WORDS).count()).toBe(1)

  sandbox.faults.next('com.atproto.repo.deleteRecord', {lose: true})
  await post.getByTestId('postDropdownBtn').tap()
  await find('menuitem', 'Delete post').tap()
  await id(page, 'noticeCard')
    .getByRole('button', {name: say('Delete')})
    .tap()
  await text('Post deleted').waitFor()
  expect(await traces(page)).toBe(0)
  expect(await uses()).toBe(0)
  await close()
})
