import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {readRows} from '@/lib/api/mirvak/rows'
import {filePart} from '@/platform/files'
import {dropImage, encodeImage, readImage} from '@/platform/photos'
import {COMMERCE, idInPath, plainIdInPath} from './request'
import type {DigitalAsset} from './types'

export interface UploadedImage {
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

interface ImageOptions {
  mimeType?: string
  fileName?: string
  /** Ends the upload, which has no other limit. */
  signal?: AbortSignal
}

export async function uploadProductImage(
  uri: string,
  {mimeType = 'image/jpeg', fileName = 'product.jpg', signal}: ImageOptions = {},
  client = getMirvakApiClient(),
): Promise<UploadedImage> {
  const form = new FormData()
  form.append('image', await filePart({path: uri, mime: mimeType, name: fileName}))
  const path = `${COMMERCE}/products/upload-image`
  const data = unwrap(await client.uploadFormData<ImageReply>(path, form, signal)) ?? {}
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
  const {width} = await readImage(path)
  const photo = await encodeImage(path, {
    width: width > WIDEST ? WIDEST : undefined,
    quality: QUALITY,
  })
  onReady?.()
  try {
    const {full} = await uploadProductImage(photo.path, {mimeType: 'image/jpeg', fileName}, client)
    return full
  } finally {
    dropImage(photo.path)
  }
}

/** In bytes. */
export const MAX_DIGITAL_ASSET_BYTES = 25 * 1_048_576

export interface FileToSell {
  uri: string
  mimeType?: string
  fileName?: string
}

export async function uploadDigitalAsset(
  productId: string,
  {uri, mimeType = 'application/octet-stream', fileName = 'download'}: FileToSell,
  {downloadLimit}: {downloadLimit?: number | null} = {},
  client = getMirvakApiClient(),
) {
  const form = new FormData()
  if (downloadLimit !== undefined && downloadLimit !== null) {
    form.append('downloadLimit', String(downloadLimit))
  }
  form.append('file', await filePart({path: uri, mime: mimeType, name: fileName}))
  const path = `${COMMERCE}/products/${plainIdInPath(productId)}/digital-assets`
  /** `grantsBackfilled` are the earlier buyers who were given the file. */
  return unwrap(await client.uploadFormData<DigitalAsset & {grantsBackfilled?: number}>(path, form))
}

const place = (productId: string) => `${COMMERCE}/products/${idInPath(productId)}/digital-assets`

export async function listDigitalAssets(productId: string, client = getMirvakApiClient()) {
  return readRows<DigitalAsset>(unwrap(await client.get(place(productId))) ?? [], [
    'id',
    'fileName',
  ])
}

/** The backend refuses with 409 when buyers hold the file, unless it is told to. */
export async function deleteDigitalAsset(
  productId: string,
  assetId: string,
  {force = false} = {},
  client = getMirvakApiClient(),
): Promise<void> {
  const path = `${place(productId)}/${idInPath(assetId)}`
  unwrap(await client.delete(force ? `${path}?force=true` : path))
}
