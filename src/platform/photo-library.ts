import {Asset, requestPermissionsAsync} from 'expo-media-library'
import type {PermissionAnswer} from './permission'

/** To add pictures, never to look through them. Newer phones allow that to every app, and don't ask. */
export const requestSavePermission = async (): Promise<PermissionAnswer> =>
  (await requestPermissionsAsync(true)).status

/** Puts a picture of the app's own files among the phone's pictures. */
export async function addToPhotoLibrary(path: string): Promise<void> {
  await Asset.create(path.startsWith('/') ? `file://${path}` : path)
}
