/*
 * Drives two features that begin at the camera: a live show with a host and a guest, and a film
 * that is edited and posted as a story. Both tests come to the viewfinder by the same presses, and
 * judge the result by the sandbox's own records besides what the phones show. For the film, the
 * picker's native function has to be replaced before the library is opened.
 */
import {copyFileSync} from 'node:fs'
import {fileURLToPath} from 'node:url'
import {expect, test} from 'vitest'
import type {Phone} from '../phone'
import {openWorld} from './open'

const FILM = new URL('../../sandbox/films/sea-noon.mp4', import.meta.url)

async function openCamera({hand, follow}: Phone) {
  await follow('home')
  await hand.press('homeRoom-explore')
  await hand.press('storiesTrayCreate')
  await hand.see('viewfinder')
}

test('somebody goes live, once, is watched, and ends it for both', async () => {
  const {sandbox, openPhone} = await openWorld()
  const host = await openPhone({as: 'amina'})
  await openCamera(host)
  await host.hand.press('Live')
  await host.hand.press('spineShutter')
  await host.hand.write('liveTitle', 'Cups tonight')
  await host.hand.press('liveMedium-video')
  await host.hand.press('liveGo', {isHasty: true})
  await host.hand.see('liveTools')

  const guest = await openPhone({as: 'salma'})
  const shows = sandbox.shows.running()
  // Other shows may be running, so the title picks this one out; a second show made by the same
  // press would break the count of one.
  const own = shows.filter(({title}) => title === 'Cups tonight')
  expect(own).toHaveLength(1)
  await guest.follow(`live/${own[0].id}`)
  await guest.hand.write('liveChatField', 'Good evening')
  await guest.hand.submit('liveChatField')
  await host.hand.see(/Good evening/)

  await host.turnTo('background')
  await host.turnTo('active')
  await host.hand.press('liveLeave')
  await host.hand.press('End')
  for (const {hand} of [host, guest]) await hand.see('liveEnd')
  // The object is the one found while the show ran, so its status is read after the sandbox has
  // changed it in place.
  expect(own[0].status).toBe('ended')
})

test('a film of the library is cut, written on and sent', async () => {
  const {sandbox, openPhone} = await openWorld()
  const phone = await openPhone({as: 'amina'})
  const {hand, gestures, fabric} = phone
  chooseFilm(phone)
  await openCamera(phone)
  await hand.press('cameraLibrary')
  await hand.press('Edit')
  await hand.see(/Video, \d/)
  // The strips are gathered before the first drag, as dragging may change the views that are being
  // walked.
  const strips = [...fabric.views()].filter(({name}) => name === 'RNGestureHandlerDetector')
  for (const strip of strips) await gestures.drag(strip, {x: -120, y: 0})
  await hand.press('Edit')
  await hand.press('Split')
  await hand.press('Text')
  await hand.write(/Text/, 'Hello')
  await hand.press('Done')
  await hand.press('Next')
  await hand.press('Your story')
  await hand.press('Your story')
  const sent = () =>
    sandbox.requests.filter(({method, path}) => method === 'POST' && path === '/api/v1/stories')
  await hand.until(() => sent().length, 'The story')
  // For a list, toMatchObject compares the length too, so a story that was posted twice fails
  // here.
  expect(sent()).toMatchObject([{body: {mediaType: 'video'}}])
})

/** The phone's library has one of the sandbox's films. */
function chooseFilm({expo, engine}: Phone) {
  const picker = expo.module('ExponentImagePicker')
  const choose = picker.launchImageLibraryAsync
  picker.launchImageLibraryAsync = engine.realm.native(async () => {
    const {assets} = await choose(engine.realm.give({}))
    const uri = assets[0].uri.replace(/[^/]+$/, 'sea.mp4')
    copyFileSync(FILM, fileURLToPath(uri))
    const film = {uri, type: 'video', fileName: 'sea.mp4', mimeType: 'video/mp4'}
    return {canceled: false, assets: [{...film, duration: 8000, width: 1080, height: 1920}]}
  })
}
