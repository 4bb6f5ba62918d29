import {uploadProductImage} from '@/lib/api/mirvak/pictures'
import type {SetupPhoto} from '@/lib/assistant/api/setup'
import {readFileBase64} from '@/platform/files'
import {dropImage, encodeImage} from '@/platform/photos'

const WIDEST = 1600
const QUALITY = 0.8

/** A photo for the assistant: as small as it can read it, with its address once it has one. */
export async function photoForAssistant({
  uri,
  width = WIDEST,
}: {
  uri: string
  width?: number
}): Promise<SetupPhoto | undefined> {
  const file = await encodeImage(uri, {width: Math.min(width || WIDEST, WIDEST), quality: QUALITY})
  try {
    const [data, url] = await Promise.all([
      readFileBase64(file.path),
      uploadProductImage(file.path, {mimeType: 'image/jpeg'}).then(
        ({full}) => full,
        () => undefined,
      ),
    ])
    return data ? {media: 'image/jpeg', data, ...(url && {url})} : undefined
  } finally {
    dropImage(file.path)
  }
}
