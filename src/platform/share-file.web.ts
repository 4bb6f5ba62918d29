import {preview} from './preview'
import type {ShareOptions} from './share-file'

export const canShareFiles = async (): Promise<boolean> => preview.sharesFiles

/** The browser puts the file among its downloads. */
export async function shareFile(uri: string, {title, name}: ShareOptions): Promise<void> {
  // What was made here is its own address, also where it was taken for a path.
  const url = uri.replace(/^file:\/\/(?=data:|blob:)/, '')
  preview.shared.push({url, title})
  const link = document.createElement('a')
  Object.assign(link, {href: url, download: name ?? title})
  link.click()
}
