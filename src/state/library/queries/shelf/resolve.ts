import type {InfiniteData, QueryClient} from '@tanstack/react-query'
import {fetchWithin} from '@/base/fetch-within'
import {messageOf} from '@/lib/errors/log'
import {LIBRARY_QUERY_KEYS} from '@/lib/library/api/keys'
import {getDigitalPurchases} from '@/lib/library/api/purchases'
import type {DigitalPurchase, LibraryDocument, PurchasesPage} from '@/lib/library/api/types'
import {buildShelfDocument, classifyShelfAsset, ShelfAssetError} from '@/lib/library/shelf'
import {loadableUrl} from '@/lib/links/urls'

/** In bytes as the server tells them, and in letters. */
const LARGEST = 2 * 1024 * 1024
/** So much takes a while on a slow line. */
const PATIENCE = 60_000

const tooLarge = () => new ShelfAssetError('Asset too large to read in app', 'too_large')

export const shelfKey = [LIBRARY_QUERY_KEYS.shelfPurchases]

/** The text of a bought file. Its address comes from a seller's goods, and gets nothing of the reader's. */
export async function fetchShelfAssetText(address: string): Promise<string> {
  const url = loadableUrl(address)
  if (!url) throw new ShelfAssetError('Asset fetch failed', 'fetch_failed')
  const read = async (response: Response) => {
    if (!response.ok) {
      throw new ShelfAssetError(`Asset fetch failed (${response.status})`, 'fetch_failed')
    }
    // The login page of a network: what is read here is plain text.
    if (/^text\/html\b/i.test(response.headers.get('content-type') ?? '')) {
      throw new ShelfAssetError('Asset fetch failed (a page)', 'fetch_failed')
    }
    if (Number(response.headers.get('content-length')) > LARGEST) throw tooLarge()
    const text = await response.text()
    if (text.length > LARGEST) throw tooLarge()
    return text
  }
  try {
    return await fetchWithin(url, read, {credentials: 'omit', within: PATIENCE})
  } catch (error) {
    if (error instanceof ShelfAssetError) throw error
    throw new ShelfAssetError(messageOf(error) || 'Asset fetch failed', 'fetch_failed')
  }
}

const inList = (purchases: readonly DigitalPurchase[], id: string) =>
  purchases.find(({downloadId}) => downloadId === id)

/** Reads on until it is found: what was bought long ago stands on a later page. */
export async function askForPurchase(id: string): Promise<DigitalPurchase | undefined> {
  let cursor: string | undefined
  const seen = new Set<string | undefined>()
  while (!seen.has(cursor)) {
    seen.add(cursor)
    const page = await getDigitalPurchases(cursor)
    const found = inList(page.items, id)
    if (found || !page.hasMore || !page.cursor) return found
    cursor = page.cursor
  }
}

/** A bought text, as a document. A link that has run out is asked for anew, once. */
export async function resolveShelfDocument(
  queryClient: QueryClient,
  downloadId: string,
): Promise<LibraryDocument> {
  const pages = queryClient.getQueryData<InfiniteData<PurchasesPage>>(shelfKey)?.pages ?? []
  const cached = inList(
    pages.flatMap(({items}) => items),
    downloadId,
  )
  const purchase = cached ?? (await askForPurchase(downloadId))
  if (!purchase) throw new ShelfAssetError('This purchase is no longer available', 'missing')
  if (classifyShelfAsset(purchase.fileName, purchase.fileType) !== 'readable') {
    throw new ShelfAssetError('This file opens outside the reader', 'not_readable')
  }
  const read = async (from: DigitalPurchase | undefined) => {
    if (!from?.downloadUrl) {
      throw new ShelfAssetError('This download link has expired', 'missing')
    }
    return buildShelfDocument(from, await fetchShelfAssetText(from.downloadUrl))
  }
  try {
    return await read(purchase)
  } catch (error) {
    const hasRunOut = error instanceof ShelfAssetError && error.reason === 'fetch_failed'
    if (!cached || !hasRunOut) throw error
    return read(await askForPurchase(downloadId))
  }
}
