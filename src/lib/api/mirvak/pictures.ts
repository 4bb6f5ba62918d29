import {anything, map, number, orNone, row} from '@/atproto/lexicon/read'
import {filePart} from '@/platform/files'
import {dropImage, encodeImage, readImage} from '@/platform/photos'
import {getMirvakApiClient, unwrap} from './client'

interface UploadedImage {
  thumb: string
  medium: string
  /** The stored picture's address. */
  full: string
  /** Width by height, when the backend measured it. */
  aspectRatio?: number
  [field: string]: unknown
}

interface ImageReply {
  urls?: Record<string, unknown>
  width?: number
  height?: number
  [field: string]: unknown
}

const readImageReply = row<ImageReply>({urls: map(anything), width: number, height: number})

interface ImageOptions {
  mimeType?: string
  fileName?: string
  signal?: AbortSignal
}

export async function uploadProductImage(
  uri: string,
  {mimeType = 'image/jpeg', fileName = 'product.jpg', signal}: ImageOptions = {},
  client = getMirvakApiClient(),
): Promise<UploadedImage> {
  const checkAccount = client.staysAccount()
  const form = new FormData()
  form.append('image', await filePart({path: uri, mime: mimeType, name: fileName}))
  checkAccount()
  const path = '/api/v1/commerce/products/upload-image'
  const data = unwrap(await client.uploadFormData(path, form, signal), orNone(readImageReply)) ?? {}
  const address = (size: string) => String(data.urls?.[size] || data[size] || '')
  const {width, height} = data
  return {
    ...data,
    thumb: address('thumb'),
    medium: address('medium'),
    full: address('full'),
    aspectRatio: width && height ? width / height : undefined,
  }
}

const WIDEST = 1200
const QUALITY = 0.85

/**
 * Uploads a photo of this phone, made smaller, and gives its address; an empty one when it was not kept.
 * `onReady` hears when it is small enough and on its way.
 */
export async function uploadSmallerImage(
  path: string,
  fileName: string,
  client = getMirvakApiClient(),
  onReady?: () => void,
): Promise<string> {
  const checkAccount = client.staysAccount()
  const {width} = await readImage(path)
  const photo = await encodeImage(path, {
    width: width > WIDEST ? WIDEST : undefined,
    quality: QUALITY,
  })
  try {
    checkAccount()
    onReady?.()
    const {full} = await uploadProductImage(photo.path, {mimeType: 'image/jpeg', fileName}, client)
    return full
  } finally {
    dropImage(photo.path)
  }
}
