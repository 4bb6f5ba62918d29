import type {ImageFile} from './photos'
import {pickImages} from './photos.web'
import {preview} from './preview'

export const getCameraPermission = async () => preview.permissions.camera

export const requestCameraPermission = async () => preview.ask('camera') === 'granted'

/** A picture that lies on the computer stands in for what the camera would see. */
export async function takeStill(_quality: number): Promise<ImageFile | undefined> {
  const [taken] = await pickImages(1)
  return taken
}
