import {dropImage, encodeImage, readImage} from '@/platform/photos'
import {getMirvakApiClient} from '../client'
import {uploadProductImage} from '../commerce/uploads'

/** A request carries no more. */
export const QUOTE_MAX_PHOTOS = 4

const WIDEST = 1200
const QUALITY = 0.85

/** Uploads a photo of this phone, made smaller, and gives its address. */
export async function uploadQuotePhoto(
  path: string,
  client = getMirvakApiClient(),
): Promise<string> {
  const {width} = await readImage(path)
  const photo = await encodeImage(path, {
    width: width > WIDEST ? WIDEST : undefined,
    quality: QUALITY,
  })
  try {
    const fileName = `quote-${Date.now()}.jpg`
    const {full} = await uploadProductImage(photo.path, {mimeType: 'image/jpeg', fileName}, client)
    if (!full) throw new Error('Upload returned no URL')
    return full
  } finally {
    dropImage(photo.path)
  }
}

/** The small version of an uploaded photo. */
export const quotePhotoThumb = (address: string): string =>
  address.replace(/\/full\.webp$/, '/thumb.webp')
