import type {SetupPhoto} from '@/lib/assistant/api/setup'
import {uploadProductImage} from '@/lib/trade/api/uploads'
import {readFile} from '@/platform/files'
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
      readFile(file.path).then(asBase64),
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

const asBase64 = (blob: Blob) =>
  new Promise<string>((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve(String(reader.result).replace(/^.*?,/, ''))
    reader.onerror = () => reject(reader.error ?? new Error('The photo could not be read'))
    reader.readAsDataURL(blob)
  })
