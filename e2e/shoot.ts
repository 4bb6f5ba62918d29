import type {Page} from 'playwright-core'
import {finger} from './finger'
import {open} from './hands'

const preview = (page: Page) => page.getByTestId('shotPreview')

/** Takes a photo with the open camera. Before that is ready, a press takes nothing. */
export async function takePhoto(page: Page) {
  await page.getByTestId('viewfinder').waitFor()
  await open(page.getByTestId('spineShutter'), preview(page))
}

/** Holds the shutter of the open camera until it films; what comes back lets go. */
export async function holdShutter(page: Page) {
  const {drag, lift} = await finger(page)
  // It flies to its place first.
  await page.getByTestId('spineShutter').hover()
  const {x, y, width, height} = (await page.getByTestId('spineShutter').boundingBox())!
  const middle = [x + width / 2, y + height / 2] as const
  await drag(middle, middle)
  // On a busy machine the first second is over before anybody has looked.
  await page
    .getByTestId('storyCamera')
    .getByText(/^0:\d\d$/)
    .waitFor()
  return lift
}

/** Holds the shutter of the open camera for so long. */
export async function takeVideo(page: Page, ms: number) {
  const lift = await holdShutter(page)
  await page.waitForTimeout(ms)
  await lift()
  await preview(page).waitFor()
}
