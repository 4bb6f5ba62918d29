/*
 * Checks videos outside the feed: in a profile's tiles, among the pictures of a post, in playlists
 * and in the cover chooser. The tests tap through a phone page served by one shared sandbox, and
 * where sound or silence matters they ask followPlayers what is running. As players start and stop
 * with some delay, states are polled and compared as whole lists, which settles the number of
 * players along with their state. Playlists made or emptied here are changed for the account in
 * that same sandbox, so a new test shouldn't count on their first contents.
 */
import {readdirSync} from 'node:fs'
import {fileURLToPath} from 'node:url'
import {afterAll, beforeAll, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {finger} from './finger'
import {closeBrowser, openPhone, openSandbox} from './phone'
import {followPlayers} from './players'

const films = new URL('../sandbox/films/', import.meta.url)
/**
 * Any film will do for the chooser, so the first .mp4 in the folder is taken; without one, loading
 * these tests fails. The URL becomes a path because setFiles expects one.
 */
const filmFile = fileURLToPath(
  new URL(readdirSync(films).find(name => name.endsWith('.mp4'))!, films),
)

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
  // The gallery opens what nothing else does yet.
  Object.assign(sandbox.settings, {IS_INTERNAL: 'true'})
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

/**
 * Waits up to 15 seconds for a state that players and animations reach in their own time.
 */
const poll = <T>(look: () => Promise<T>) => expect.poll(look, {timeout: 15_000})

test('a video plays silently in its tile, and what it sells is a press away', async () => {
  const {page, problems, close} = await openPhone(sandbox, {
    as: 'youssef',
    path: '/profile/amina.mirvak.test',
  })
  const players = await followPlayers(page)
  await page.getByRole('tab', {name: 'Media'}).tap()
  const tile = page.getByRole('button', {name: /From lump to bowl/}).first()
  await tile.scrollIntoViewIfNeeded()
  // One entry for each player that runs: [] is nothing playing, [false] one silent video, [true]
  // one that is heard.
  const heard = async () => (await players.playing()).map(({isHeard}) => isHeard)
  await poll(heard).toEqual([false])

  await tile.tap()
  // A single entry also shows that the silent tile doesn't run on beneath the opened clip.
  await poll(heard).toEqual([true])
  await page.getByTestId('offerPill').first().tap()
  await page.getByTestId('productDetailScreen').waitFor()
  await poll(heard).toEqual([])
  // The clip waits out of sight, and takes none of the page's touches.
  const like = page.getByTestId('clipLike').first()
  // A trial tap goes through Playwright's checks without touching anything. It must fail within
  // half a second, since the button can't be reached under the product page.
  await expect(like.tap({trial: true, timeout: 500})).rejects.toThrow()
  // The first Escape leaves the product and the clip is heard again; the second closes the
  // lightbox and the tile plays on in silence.
  await page.keyboard.press('Escape')
  await poll(heard).toEqual([true])
  await page.keyboard.press('Escape')
  await page.getByTestId('videoLightbox').waitFor({state: 'detached'})
  await poll(heard).toEqual([false])
  expect(problems).toEqual([])
  await close()
})

test('pictures follow a video, and are turned in reading order', async () => {
  const {page, problems, close} = await openPhone(sandbox, {
    as: 'youssef',
    path: '/profile/amina.mirvak.test',
    language: 'ar',
  })
  const {drag, lift} = await finger(page)
  await page.getByRole('tab', {name: 'الوسائط'}).tap()
  const tile = page.getByRole('button', {name: /From lump to bowl/}).first()
  await tile.scrollIntoViewIfNeeded()
  await tile.tap()
  const lightbox = page.getByTestId('videoLightbox')
  await lightbox.getByTestId('clip').first().waitFor()
  // Swipes up, then waits until the named picture's upper edge is at 0, so the next gesture starts
  // from a page at rest.
  const swipeTo = async (name: RegExp) => {
    await drag([195, 650], [195, 120])
    await lift({flick: true})
    // A browser lets no swipe pass a page that still moves in.
    await poll(async () => (await lightbox.getByRole('img', {name}).boundingBox())?.y).toBe(0)
  }
  await swipeTo(/the old town at dusk/)
  await swipeTo(/A green bowl/)
  // Without a box the result is NaN, which never equals 0, so a missing picture can't pass for one
  // in place.
  const left = async (name: RegExp) =>
    Math.round((await lightbox.getByRole('img', {name}).boundingBox())?.x ?? Number.NaN)
  expect(await left(/A green bowl/)).toBe(0)
  // Arabic reads from right to left, so the next picture is reached by drawing to the right, from
  // 60 to 350. The 5 points of drift downwards must not turn it into a swipe to another post.
  await drag([60, 400], [350, 405])
  await lift({flick: true})
  await poll(() => left(/its tall window/)).toBe(0)
  expect(problems).toEqual([])
  await close()
})

test('a playlist is made, filled from a video, played and deleted', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: '/playlists'})
  const lightbox = page.getByTestId('videoLightbox')
  await page.getByTestId('addPlaylist').tap()
  await page.getByTestId('playlistTitle').fill('Before the market')
  await page.getByTestId('createPlaylist').tap()
  // The dialog has to be gone before the list beneath it is tapped.
  await page.getByTestId('newPlaylistDialog').waitFor({state: 'detached'})

  await page.getByRole('button', {name: 'For when the kiln is on, 3 videos'}).tap()
  await page.getByTestId('clipShare').first().tap()
  await page.getByRole('button', {name: 'Playlist', exact: true}).tap()
  // The list behind the lightbox may hold a button with the same label, so the last one in the
  // document is taken.
  await page.getByRole('button', {name: 'Before the market, 0 videos'}).last().tap()
  await page.getByText('Added to “Before the market”').waitFor()
  await page.keyboard.press('Escape')
  await lightbox.waitFor({state: 'detached'})

  // The label includes the count, so finding it proves that the playlist went from 0 videos to 1.
  // The locator is looked up anew at each use and serves for the deletion as well.
  const made = page.getByRole('button', {name: 'Before the market, 1 video'})
  await made.tap()
  await lightbox.getByText('She floats.').first().waitFor()
  await page.keyboard.press('Escape')
  await lightbox.waitFor({state: 'detached'})

  await page.getByRole('button', {name: 'Delete “Before the market”'}).tap()
  await page.getByText('Are you sure you want to delete "Before the market"?').waitFor()
  await page.getByRole('button', {name: 'Delete', exact: true}).tap()
  await made.waitFor({state: 'detached'})
  // A post without a gate has no record to give.
  expect(problems.filter(text => !/status of 400/.test(text))).toEqual([])
  await close()
})

test('what is taken out of a playlist falls silent, and the clip that is watched plays on', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/playlists'})
  const players = await followPlayers(page)
  const playing = async () => (await players.playing()).map(({film}) => film)
  await page.getByRole('button', {name: 'For when the kiln is on, 3 videos'}).tap()
  const lightbox = page.getByTestId('videoLightbox')
  const title = lightbox.getByRole('button', {name: 'For when the kiln is on'})
  // Matches labels that begin with a digit and a dot, which the numbered entries have; their count
  // is the length of the playlist.
  const episode = page.getByTestId('playlistDialog').getByRole('button', {name: /^\d\./})
  const bin = page.getByRole('button', {name: 'Remove from the playlist'})
  await poll(async () => (await playing()).length).toBe(1)
  const [first] = await playing()
  await title.tap()
  await episode.nth(1).tap()
  // Exactly one film plays and it isn't the first, so the second entry has taken over.
  await poll(async () => (await playing()).map(film => film !== first)).toEqual([true])
  const [watched] = await playing()

  await title.tap()
  // Removes the entry before the watched one. The rest move up, and the clip must play on although
  // its place in the list has changed.
  await bin.first().tap()
  await poll(() => episode.count()).toBe(2)
  await poll(playing).toEqual([watched])
  // The watched clip now comes first, so this press takes out the very one that plays.
  await bin.first().tap()
  await poll(() => episode.count()).toBe(1)
  await bin.first().tap()
  await poll(() => episode.count()).toBe(0)
  // With the list empty, nothing is left that may play.
  await poll(playing).toEqual([])
  await close()
})

test('the bar leaves while a page needs the whole screen', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/internal/gallery'})
  const bar = page.getByTestId('spineBar')
  const top = () => bar.boundingBox().then(box => box?.y ?? 0)
  const choose = page.getByRole('button', {name: 'Choose a cover'})
  await choose.scrollIntoViewIfNeeded()
  await poll(top).toBeLessThan(800)
  const choosing = page.waitForEvent('filechooser')
  await choose.tap()
  await (await choosing).setFiles(filmFile)
  // The screen is 844 points high, so an upper edge beyond that means the bar has left it
  // entirely.
  await poll(top).toBeGreaterThan(844)
  // Back from the cover chooser, the bar must return to where it was.
  await page.keyboard.press('Escape')
  await poll(top).toBeLessThan(800)
  await close()
})
