import type {Locator, Page} from 'playwright-core'
import type {Sandbox} from '../sandbox/server'

const MS = 30_000

type Medium = 'video' | 'talk'

/** From the camera to the press that begins a live. */
export async function pressGoLive(page: Page, title: string, medium: Medium = 'video') {
  await page.getByRole('tab', {name: 'Explore', exact: true}).tap()
  await page.getByTestId('storiesTrayCreate').tap()
  await page.getByTestId('viewfinder').waitFor()
  await page.getByRole('tab', {name: 'Live', exact: true}).last().tap()
  await page.getByTestId('spineShutter').tap()
  await page.getByTestId('liveTitle').fill(title)
  await page.getByTestId(`liveMedium-${medium}`).tap()
  await page.getByTestId('liveGo').tap()
}

/** Until it runs. Gives its stream. */
export async function goOnAir(
  page: Page,
  sandbox: Sandbox,
  title: string,
  medium: Medium = 'video',
) {
  await pressGoLive(page, title, medium)
  const isOn = medium === 'video' ? page.getByTestId('liveTools') : page.getByText(/\d listening/)
  await isOn.waitFor({timeout: MS})
  return sandbox.shows.running().find(show => show.title === title)!
}

/** Whether something can be heard there within a few seconds: the sound itself, not a view that stands for it. */
export const isHeard = (place: Locator) =>
  place.evaluate(async box => {
    const stream = box.querySelector('video')?.srcObject as MediaStream | undefined
    if (!stream?.getAudioTracks().length) return false
    const context = new AudioContext()
    await context.resume()
    const analyser = context.createAnalyser()
    context.createMediaStreamSource(stream).connect(analyser)
    const wave = new Float32Array(analyser.fftSize)
    const end = performance.now() + 4000
    let loudest = 0
    while (performance.now() < end && loudest < 0.01) {
      await new Promise(done => setTimeout(done, 20))
      analyser.getFloatTimeDomainData(wave)
      loudest = Math.max(loudest, ...wave.map(Math.abs))
    }
    await context.close()
    return loudest >= 0.01
  })

/** How many pictures have been drawn there. */
export const framesOf = (place: Locator) =>
  place.evaluate(box => box.querySelector('video')?.getVideoPlaybackQuality().totalVideoFrames ?? 0)

/** How bright the picture there is; nothing for a black one. */
export const brightnessOf = (place: Locator) =>
  place.evaluate(box => {
    const canvas = document.createElement('canvas')
    Object.assign(canvas, {width: 8, height: 8})
    const pen = canvas.getContext('2d')!
    pen.drawImage(box.querySelector('video')!, 0, 0, 8, 8)
    const {data} = pen.getImageData(0, 0, 8, 8)
    return data.reduce((sum, part, at) => (at % 4 === 3 ? sum : sum + part), 0)
  })
