import {copyFileSync} from 'node:fs'
import {fileURLToPath} from 'node:url'
import {afterAll, expect, test} from 'vitest'
import type {Phone} from '../phone'
import {expectNoFaults, openWorld} from './open'

const {sandbox, openPhone} = await openWorld()
afterAll(() => sandbox.close())

const FILM = new URL('../../sandbox/films/sea-noon.mp4', import.meta.url)

async function openCamera({hand, follow}: Phone) {
  await follow('home')
  await hand.press('homeRoom-explore')
  await hand.press('storiesTrayCreate')
  await hand.see('viewfinder')
}

test('somebody goes live, sells nothing, is watched, and ends', async () => {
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
  await host.hand.gone('liveTools')
  expectNoFaults(host)
  expectNoFaults(guest)
})

test('a film of the library is cut, written on and posted', async () => {
  const phone = await openPhone({as: 'amina'})
  const {hand, engine, gestures, fabric} = phone
  chooseFilm(phone)
  await phone.follow('internal/gallery?part=Cutting')
  await hand.press('Cut a video')
  await hand.press('Edit')
  const strips = [...fabric.views()].filter(({name}) => name === 'RNGestureHandlerDetector')
  for (const strip of strips) await gestures.drag(strip, {x: -120, y: 0})
  await hand.press('Split')
  await hand.press('Text')
  await hand.write(/Text/, 'Hello')
  await hand.press('Done')
  await hand.press('Next')
  await hand.press('composerPublishBtn')
  await hand.gone('composerPublishBtn')
  engine.emit('hardwareBackPress')
  expectNoFaults(phone)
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
