import type {PermissionAnswer} from './permission'
import {preview} from './preview'

export const requestSavePermission = async (): Promise<PermissionAnswer> => preview.ask('photos')

/** The browser puts the picture among its downloads. */
export async function addToPhotoLibrary(path: string): Promise<void> {
  const link = document.createElement('a')
  Object.assign(link, {href: path, download: 'mirvak'})
  link.click()
}
