import {preview} from './preview'

export const canShareFiles = async (): Promise<boolean> => preview.sharesFiles

/** The browser puts the file among its downloads. */
export async function shareFile(
  uri: string,
  {title}: {mimeType: string; title: string; uti?: string},
): Promise<void> {
  preview.shared.push({url: uri, title})
  const link = document.createElement('a')
  Object.assign(link, {href: uri, download: title})
  link.click()
}
