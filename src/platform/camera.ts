import * as Picker from 'expo-image-picker'
import type {PermissionAnswer} from './permission'
import type {ImageFile} from './photos'
import {CLOSED, pickingAsOne} from './picking'

/** How the question for the camera stands; "denied" once the system won't ask any more. */
export async function getCameraPermission(): Promise<PermissionAnswer> {
  const {granted, canAskAgain} = await Picker.getCameraPermissionsAsync()
  if (granted) return 'granted'
  return canAskAgain ? 'undetermined' : 'denied'
}

/** Whether the camera may be used. Asks the user, unless the system won't ask any more. */
export async function requestCameraPermission(): Promise<boolean> {
  const {granted, canAskAgain} = await Picker.getCameraPermissionsAsync()
  return granted || (canAskAgain && (await Picker.requestCameraPermissionsAsync()).granted)
}

/** One picture from the phone's own camera; nothing when it is closed. Fails when it doesn't open. */
export async function takeStill(quality: number): Promise<ImageFile | undefined> {
  const {assets} = await pickingAsOne(
    Picker.launchCameraAsync({mediaTypes: ['images'], quality, exif: false}),
    CLOSED,
  )
  const [taken] = assets ?? []
  if (!taken) return
  const {uri: path, mimeType: mime = 'image/jpeg', fileSize: size = 0, width, height} = taken
  return {path, mime, size, width, height}
}
