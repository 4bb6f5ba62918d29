import {fetchWithin} from '@/base/fetch-within'
import {imageTypeOf} from './image-type'
import type {PermissionAnswer} from './permission'
import type {Encoding, ImageFile, MediaFile, Wanted} from './photos'
import {pickingAsOne} from './picking'
import {preview} from './preview'
import {measureVideo} from './video-files.web'

export async function requestPhotosPermission(): Promise<PermissionAnswer> {
  return preview.ask('photos')
}

/** The browser's own file dialog stands in for the phone's library. */
export const pickMedia = (wanted: Wanted): Promise<MediaFile[]> => pickingAsOne(choose(wanted), [])

async function choose({kinds, selectionLimit}: Wanted): Promise<MediaFile[]> {
  const input = document.createElement('input')
  input.type = 'file'
  input.accept = kinds.map(kind => (kind === 'images' ? 'image/*' : 'video/*')).join(',')
  input.multiple = selectionLimit > 1
  const files = await new Promise<File[]>(resolve => {
    input.onchange = () => resolve([...(input.files ?? [])])
    input.oncancel = () => resolve([])
    input.click()
  })
  return Promise.all(files.slice(0, selectionLimit).map(withMeasures))
}

async function withMeasures(blob: File): Promise<MediaFile> {
  const file = fileOf(blob)
  if (blob.type.startsWith('video/')) {
    const {width, height, duration} = await measureVideo(file.path)
    return {...file, width, height, duration}
  }
  const {width = 0, height = 0} = (await createImageBitmap(blob).catch(() => undefined)) ?? {}
  return {...file, width, height}
}

export const pickImages = (selectionLimit: number): Promise<ImageFile[]> =>
  pickMedia({kinds: ['images'], selectionLimit})

export async function readImage(path: string): Promise<ImageFile> {
  const file = await fetchWithin(path, reply => reply.blob())
  const {width, height} = await createImageBitmap(file)
  const mime = imageTypeOf(new Uint8Array(await file.slice(0, 12).arrayBuffer()))
  return {path, mime, size: file.size, width, height}
}

const fileOf = (blob: Blob) => ({
  path: URL.createObjectURL(blob),
  mime: blob.type,
  size: blob.size,
})

export async function encodeImage(
  path: string,
  {crop, width, quality, mime = 'image/jpeg'}: Encoding,
): Promise<ImageFile> {
  const picture = await createImageBitmap(await fetchWithin(path, file => file.blob()))
  const part = crop ?? {originX: 0, originY: 0, width: picture.width, height: picture.height}
  const canvas = document.createElement('canvas')
  canvas.width = Math.round(width ?? part.width)
  canvas.height = Math.round((canvas.width * part.height) / part.width)
  const pen = canvas.getContext('2d')!
  const {originX, originY} = part
  pen.drawImage(
    picture,
    originX,
    originY,
    part.width,
    part.height,
    0,
    0,
    canvas.width,
    canvas.height,
  )
  const made = await new Promise<Blob | null>(resolve => canvas.toBlob(resolve, mime, quality))
  if (!made) throw new Error('The browser could not encode the picture')
  return {...fileOf(made), width: canvas.width, height: canvas.height}
}

export function dropImage(path: string) {
  URL.revokeObjectURL(path)
}
