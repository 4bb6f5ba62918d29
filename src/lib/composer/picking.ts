import {VIDEO_MAX_DURATION_MS} from '@/lib/videos/limits'
import {isAnimatedGif} from './animated-gif'

/** What the phone's library gives for each thing that was picked. */
export interface PickedAsset {
  uri: string
  mimeType?: string
  width: number
  height: number
  /** In milliseconds. */
  duration?: number
  fileSize?: number
}

export type AssetType = 'image' | 'video' | 'gif'

export type SelectedAssetError =
  | 'Unsupported'
  | 'MixedTypes'
  | 'MaxImages'
  | 'MaxVideos'
  | 'VideoTooLong'
  | 'FileTooBig'
  | 'MaxGIFs'

type Classification = {success: true; type: AssetType; mimeType: string} | {success: false}

const IMAGE_TYPES = [
  'image/gif',
  'image/jpeg',
  'image/png',
  'image/svg+xml',
  'image/webp',
  'image/avif',
  'image/heic',
]

const TYPE_OF_EXTENSION: Record<string, string> = {
  mp4: 'video/mp4',
  mov: 'video/quicktime',
  webm: 'video/webm',
  webp: 'image/webp',
  gif: 'image/gif',
  jpg: 'image/jpeg',
  jpeg: 'image/jpeg',
  png: 'image/png',
  svg: 'image/svg+xml',
  heic: 'image/heic',
}

/** The type that a "data:" address names; "file/" for a plain file, whose ending tells it. */
export const extractDataUriMime = (uri: string) => /^data:([^;,]+)/.exec(uri)?.[1] ?? 'file/'

function typeOfAddress(uri: string) {
  const type = extractDataUriMime(uri)
  if (!type.startsWith('file/')) return type
  return TYPE_OF_EXTENSION[uri.slice(uri.lastIndexOf('.') + 1).toLowerCase()]
}

/** `read` gives a file's bytes, and nothing where there is no such file. */
export async function classifyImagePickerAsset(
  {uri, mimeType = ''}: PickedAsset,
  read: (uri: string) => Promise<Uint8Array | undefined>,
): Promise<Classification> {
  const known = mimeType || typeOfAddress(uri)
  if (!known) return {success: false}
  if (known === 'image/gif') {
    const bytes = await read(uri)
    const type = !bytes || isAnimatedGif(bytes).isAnimated ? 'gif' : 'image'
    return {success: true, type, mimeType: known}
  }
  const [type] = known.split('/')
  return type === 'image' || type === 'video'
    ? {success: true, type, mimeType: known}
    : {success: false}
}

interface Limits {
  /** How many pictures the post still takes. */
  selectionCountRemaining: number
  /** Without it, the first thing picked decides. */
  allowedAssetTypes?: AssetType
  read: (uri: string) => Promise<Uint8Array | undefined>
}

/** What of a selection a post takes, and why it does not take the rest. */
export async function processImagePickerAssets(
  picked: readonly PickedAsset[],
  {selectionCountRemaining, allowedAssetTypes, read}: Limits,
) {
  let type = allowedAssetTypes
  let assets: (PickedAsset & {mimeType: string})[] = []
  const errors = new Set<SelectedAssetError>()
  for (const asset of picked) {
    const found = await classifyImagePickerAsset(asset, read)
    if (!found.success) {
      errors.add('Unsupported')
      continue
    }
    type ??= found.type
    if (found.type !== type) errors.add('MixedTypes')
    else if (type === 'image' && !IMAGE_TYPES.includes(found.mimeType)) errors.add('Unsupported')
    else assets.push({...asset, mimeType: found.mimeType})
  }

  if (type === 'image' && assets.length > selectionCountRemaining) {
    errors.add('MaxImages')
    assets = assets.slice(0, selectionCountRemaining)
  }
  if (type === 'gif' && assets.length > 1) {
    errors.add('MaxGIFs')
    assets = assets.slice(0, 1)
  }
  if (type === 'video' && assets.length) {
    if (assets.length > 1) errors.add('MaxVideos')
    assets = assets.slice(0, 1)
    const {duration} = assets[0]
    if (!duration || duration > VIDEO_MAX_DURATION_MS) {
      errors.add(duration ? 'VideoTooLong' : 'Unsupported')
      assets = []
    }
  }
  return {type, assets, errors}
}
