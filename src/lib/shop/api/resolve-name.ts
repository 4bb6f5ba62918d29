import {anything, row} from '@/atproto/lexicon/read'
import {HANDLE_SUFFIX, MIRVAK_SERVICE} from '@/atproto/services'
import {fetchWithin, wholeReply} from '@/base/fetch-within'
import {getMirvakApiClient, replyOf} from '@/lib/api/mirvak/client'
import {idInPath} from '@/lib/api/mirvak/request'

const PATIENCE = 5000

/** Asks without any token. It fails when the whole answer is not there in time. */
export const fetchWithTimeout = (url: string, ms: number) =>
  fetchWithin(url, wholeReply, {within: ms})

/** The DID behind a handle, or null; it never fails. */
export async function resolveMirvakHandle(handle: string): Promise<string | null> {
  const query = `handle=${encodeURIComponent(handle)}`
  const url = `${MIRVAK_SERVICE}/xrpc/com.atproto.identity.resolveHandle?${query}`
  try {
    const reply = await fetchWithTimeout(url, PATIENCE)
    return reply.ok ? ((await reply.json()).did ?? null) : null
  } catch {
    return null
  }
}

interface WebPage {
  sellerDid?: unknown
}

const readWebPage = row<WebPage>({sellerDid: anything})

/** Whose store goes by a name: as a handle of our own, or as a page of the web site. It never fails. */
export async function resolveName(name: string): Promise<string | null> {
  const did = await resolveMirvakHandle(name + HANDLE_SUFFIX)
  if (did) return did
  try {
    const path = `/api/v1/pages/web/${idInPath(name)}`
    const reply: WebPage & {data?: WebPage} = await getMirvakApiClient()
      .getOpen(path)
      .then(replyOf(readWebPage))
    const seller = reply.sellerDid ?? reply.data?.sellerDid
    return typeof seller === 'string' && seller.startsWith('did:') ? seller : null
  } catch {
    return null
  }
}

/** The DID behind the address of a store. It fails when nobody answers in time. */
export async function resolveStore(address: string): Promise<string | null> {
  if (address.startsWith('did:')) return address
  const name = address.endsWith(HANDLE_SUFFIX) ? address.slice(0, -HANDLE_SUFFIX.length) : address
  let timer: ReturnType<typeof setTimeout> | undefined
  const end = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(new Error('resolve_timeout')), PATIENCE)
  })
  return Promise.race([resolveName(name), end]).finally(() => clearTimeout(timer))
}
