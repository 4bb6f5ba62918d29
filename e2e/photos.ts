/*
 * Answers a page's file chooser with `count` pictures, fetched by way of the sandbox's link
 * metadata and handed over from memory.
 */
import type {Page} from 'playwright-core'
import type {Sandbox} from '../sandbox/server'

/** Pictures from the sandbox, as the phone's library would give them. */
export async function pickPhotos(sandbox: Sandbox, page: Page, count: number, button: string) {
  const photos = Array.from({length: count}, async (_, at) => {
    const about = `${sandbox.settings.LINK_META_URL}?url=https://pictures.test/${at}`
    const {image} = await (await fetch(about)).json()
    const buffer = Buffer.from(await (await fetch(image)).arrayBuffer())
    return {name: `${at}.jpg`, mimeType: 'image/jpeg', buffer}
  })
  // The wait starts together with the tap and before it: begun afterwards, it could miss the
  // chooser's event.
  const [library] = await Promise.all([
    page.waitForEvent('filechooser'),
    page.getByRole('button', {name: button}).tap(),
  ])
  await library.setFiles(await Promise.all(photos))
}
