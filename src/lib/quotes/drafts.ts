import {uploadQuotePhoto} from '@/lib/quotes/api/photos'

/** A photo of a request that is not sent yet. */
export interface DraftPhoto {
  /** On this phone. */
  uri: string
  /** Once it is uploaded. */
  url?: string
}

/** One after the other. Those that went up before a failure are kept, so that a second try takes the rest. */
export async function uploadDraftPhotos(
  drafts: DraftPhoto[],
  onChange?: (drafts: DraftPhoto[]) => void,
): Promise<DraftPhoto[]> {
  let all = drafts
  for (const [index, {uri, url}] of drafts.entries()) {
    if (url) continue
    const uploaded = {uri, url: await uploadQuotePhoto(uri)}
    all = all.map((draft, at) => (at === index ? uploaded : draft))
    onChange?.(all)
  }
  return all
}
