import type {Page} from 'playwright-core'

/** A short upright film, recorded in the page. */
const recordFilm = (page: Page) =>
  page.evaluate(async () => {
    const canvas = document.createElement('canvas')
    Object.assign(canvas, {width: 270, height: 480})
    const pen = canvas.getContext('2d')!
    const drawing = setInterval(() => {
      pen.fillStyle = `hsl(${Date.now() % 360} 60% 50%)`
      pen.fillRect(0, 0, 270, 480)
    }, 40)
    const recorder = new MediaRecorder(canvas.captureStream(25), {
      mimeType: 'video/mp4;codecs=avc1',
    })
    const parts: Blob[] = []
    recorder.ondataavailable = ({data}) => parts.push(data)
    recorder.start()
    setTimeout(() => recorder.stop(), 1000)
    await new Promise(resolve => {
      recorder.onstop = resolve
    })
    const bytes = new Uint8Array(await new Blob(parts).arrayBuffer())
    clearInterval(drawing)
    return [...bytes]
  })

/** Adds a film to the post that is being written, as if from the phone's library. */
export async function pickFilm(page: Page) {
  const buffer = Buffer.from(await recordFilm(page))
  const choosing = page.waitForEvent('filechooser')
  await page.getByTestId('openMediaBtn').click()
  await (await choosing).setFiles({name: 'boats.mp4', mimeType: 'video/mp4', buffer})
}
