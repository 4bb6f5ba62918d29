/*
 * Answers the image picker, the document picker, the camera and two image modules, with the
 * picture callback as the source of every file. The owner decides what the permission methods say
 * and whether a picker returns a file or a cancelled result. The modules added by drawn also have
 * classes, whose objects come from make.
 */
import type {Any} from '../engine/realm'
import {type Owner, permissionOf} from '../owner/owner'
import type {GivenExpo} from './expo'

/** Makes an object of one of the phone's classes. */
export type Make = (module: string, name: string, ...args: Any[]) => Any

interface Picture {
  uri: string
  width: number
  height: number
}

/** Pictures and papers: taken, chosen, shown and changed. */
export function pictures(
  make: Make,
  owner: Owner,
  picture: () => Picture,
): Record<string, GivenExpo> {
  // A function and not a stored value, so permissionOf is asked anew at each call.
  const allowed = () => permissionOf(owner)
  const cancelled = {canceled: true, assets: null}
  const photo = () => ({
    ...picture(),
    type: 'image',
    fileName: 'picture.jpg',
    mimeType: 'image/jpeg',
    fileSize: 160,
    assetId: null,
  })
  // The owner's choice is read when the picker is launched. A cancelled pick has null for its
  // assets, not an empty list.
  const picked = () => (owner.chooses ? {canceled: false, assets: [photo()]} : cancelled)
  const paper = () => ({
    ...picture(),
    name: 'paper.txt',
    size: 160,
    mimeType: 'text/plain',
    lastModified: 0,
  })
  const document = () => (owner.chooses ? {canceled: false, assets: [paper()]} : cancelled)
  return {
    ExponentImagePicker: {
      getCameraPermissionsAsync: allowed,
      requestCameraPermissionsAsync: allowed,
      getMediaLibraryPermissionsAsync: allowed,
      requestMediaLibraryPermissionsAsync: allowed,
      launchCameraAsync: picked,
      launchImageLibraryAsync: picked,
    },
    ExpoDocumentPicker: {getDocumentAsync: document},
    ExpoCamera: {
      getCameraPermissionsAsync: allowed,
      requestCameraPermissionsAsync: allowed,
      getMicrophonePermissionsAsync: allowed,
      requestMicrophonePermissionsAsync: allowed,
      takePicture: () => picture(),
      record: async () => picture(),
      getAvailablePictureSizes: () => ['1920x1080'],
    },
    ...drawn(make, picture),
  }
}

function drawn(make: Make, picture: () => Picture): Record<string, GivenExpo> {
  const bitmap = {
    // The size on the object is fixed at 800 by 600, whatever picture() says; a saved file reports
    // the size from picture().
    begin: (self: Any) => Object.assign(self, {width: 800, height: 600}),
    saveAsync: () => picture(),
  }
  return {
    ExpoImageManipulator: {
      // The picture passed in plays no part. The editing steps below hand back their second
      // argument unchanged, so that resize and then rotate can be chained until renderAsync makes
      // an Image.
      manipulate: () => make('ExpoImageManipulator', 'Context'),
      classes: {
        Context: {
          ...Object.fromEntries(
            ['resize', 'rotate', 'flip', 'crop', 'reset'].map(name => [
              name,
              (_: Any, object: Any) => object,
            ]),
          ),
          renderAsync: async () => make('ExpoImageManipulator', 'Image'),
        },
        Image: bitmap,
      },
    },
    ExpoImage: {
      // Uses the same bitmap methods as the manipulator's Image, so a change to bitmap reaches
      // both modules.
      loadAsync: async () => make('ExpoImage', 'Image'),
      prefetch: () => true,
      clearMemoryCache: () => true,
      clearDiskCache: () => true,
      classes: {Image: bitmap},
    },
  }
}
