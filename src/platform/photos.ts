import {File} from 'expo-file-system'
import {SaveFormat} from 'expo-image-manipulator'
import * as Picker from 'expo-image-picker'
import {withDrawn} from './drawn-picture'
import {forgetPlace} from './film-place'
import {imageTypeOf} from './image-type'
import type {PermissionAnswer} from './permission'
import {pickingAsOne} from './picking'

/** A picture on this phone: its address, bytes and pixels. */
export interface ImageFile {
  path: string
  mime: string
  size: number
  width: number
  height: number
}

export interface Crop {
  originX: number
  originY: number
  width: number
  height: number
}

export async function requestPhotosPermission(): Promise<PermissionAnswer> {
  const standing = await Picker.getMediaLibraryPermissionsAsync()
  return standing.granted ? 'granted' : (await Picker.requestMediaLibraryPermissionsAsync()).status
}

/** A picture or a film. */
export interface MediaFile extends ImageFile {
  /** Of a film, in milliseconds. */
  duration?: number
}

export interface Wanted {
  kinds: ('images' | 'videos')[]
  selectionLimit: number
  /** Of a film, in seconds. */
  longest?: number
  /** Of pictures, from 0 to 1 (1, as they are). */
  quality?: number
}

/** What the user takes from the phone's library; nothing when they close it. */
export const pickMedia = (wanted: Wanted): Promise<MediaFile[]> => pickingAsOne(choose(wanted), [])

async function choose({kinds, selectionLimit, longest, quality = 1}: Wanted): Promise<MediaFile[]> {
  const {assets} = await Picker.launchImageLibraryAsync({
    mediaTypes: kinds,
    videoMaxDuration: longest,
    preferredAssetRepresentationMode: Picker.UIImagePickerPreferredAssetRepresentationMode.Current,
    exif: false,
    // What the library itself makes smaller still tells where it was taken, and names other forms wrongly.
    quality: 1,
    legacy: true,
    selectionLimit,
    allowsMultipleSelection: selectionLimit > 1,
  })
  const files: MediaFile[] = []
  for (const {uri, type, mimeType: mime = '', width, height, duration} of assets ?? []) {
    // A picture that moves would stand still.
    if (quality < 1 && type === 'image' && mime !== 'image/gif') {
      files.push(await encodeImage(uri, {quality, mime: isFormat(mime) ? mime : 'image/jpeg'}))
      dropImage(uri)
    } else {
      // A copy of the app's own.
      if (type === 'video') await forgetPlace(uri)
      const size = new File(uri).size ?? 0
      files.push({path: uri, mime, size, width, height, duration: duration ?? undefined})
    }
  }
  return files
}

export const pickImages = (selectionLimit: number): Promise<ImageFile[]> =>
  pickMedia({kinds: ['images'], selectionLimit})

/** What a picture's file tells of it. */
export async function readImage(path: string): Promise<ImageFile> {
  const {width, height} = await withDrawn(path, picture => ({
    width: picture.width,
    height: picture.height,
  }))
  const file = new File(path)
  const handle = file.open()
  const mime = imageTypeOf(handle.readBytesSync(12))
  handle.close()
  return {path, mime, size: file.size ?? 0, width, height}
}

export interface Encoding {
  crop?: Crop
  width?: number
  /** From 0 to 1. */
  quality: number
  mime?: 'image/jpeg' | 'image/png' | 'image/webp'
}

const FORMATS = {
  'image/jpeg': SaveFormat.JPEG,
  'image/png': SaveFormat.PNG,
  'image/webp': SaveFormat.WEBP,
}
const isFormat = (mime: string): mime is keyof typeof FORMATS => mime in FORMATS

/** A part of a picture, or all of it, as a new file, which knows nothing of where it was taken. */
export async function encodeImage(
  path: string,
  {crop, width, quality, mime = 'image/jpeg'}: Encoding,
): Promise<ImageFile> {
  const made = await withDrawn(
    path,
    picture => picture.saveAsync({compress: quality, format: FORMATS[mime]}),
    work => {
      if (crop) work.crop(crop)
      if (width) work.resize({width})
    },
  )
  return {
    path: made.uri,
    mime,
    size: new File(made.uri).size ?? 0,
    width: made.width,
    height: made.height,
  }
}

export function dropImage(path: string) {
  try {
    new File(path).delete()
  } catch {
    // It is gone already, and the system empties the folder anyway.
  }
}
