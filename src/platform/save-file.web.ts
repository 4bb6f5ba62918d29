import type {FileToWrite} from './save-file'

/** The browser puts the file among its downloads. */
export async function writeToFolder({name, base64, mimeType}: FileToWrite): Promise<boolean> {
  const link = document.createElement('a')
  Object.assign(link, {href: `data:${mimeType};base64,${base64}`, download: name})
  link.click()
  return true
}
