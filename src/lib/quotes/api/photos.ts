import {getMirvakApiClient} from '@/lib/api/mirvak/client'
import {uploadSmallerImage} from '@/lib/api/mirvak/pictures'

/** Uploads a photo of this phone, and gives its address. */
export async function uploadQuotePhoto(
  path: string,
  client = getMirvakApiClient(),
): Promise<string> {
  const address = await uploadSmallerImage(path, `quote-${Date.now()}.jpg`, client)
  if (!address) throw new Error('Upload returned no URL')
  return address
}

/** The small version of an uploaded photo. */
export const quotePhotoThumb = (address: string): string =>
  address.replace(/\/full\.webp$/, '/thumb.webp')
