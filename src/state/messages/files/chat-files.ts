import {registerAccountReset} from '@/base/account-scope'
import {createLatest} from '@/base/latest'
import {downloadToCache, findCached, removeCached} from '@/platform/cached-files'
import {DownloadError} from '@/platform/download-error'
import {refreshChatMessageMedia} from '@/state/messages/own/agent'
import {isWebAddress} from './names'

const account = createLatest()
let isCurrent = account.start()

registerAccountReset('downloads of chats', () => {
  isCurrent = account.start()
})

/** A file of a message, where it lies on the service. */
export interface ChatFile {
  url: string
  conversationId?: string
  messageId?: string
}

interface Renewed extends Record<string, unknown> {
  url: string
}

/** The data of a message's embed with new links, for when the old ones have run out. */
export async function renewed({
  conversationId,
  messageId,
}: Omit<ChatFile, 'url'>): Promise<Renewed | undefined> {
  if (!conversationId || !messageId) return
  const embed = await refreshChatMessageMedia(conversationId, messageId).catch(() => null)
  const data = embed?.data as Record<string, unknown> | null | undefined
  const url = data?.url
  return isWebAddress(url) ? {...data, url} : undefined
}

const running = new Map<string, Promise<string>>()

/** A whole copy on this phone, from before or downloaded now. */
export async function keepFile(
  url: string,
  path: string,
  onProgress?: (share: number) => void,
): Promise<string> {
  const found = await findCached(path)
  if (found?.size) return found.uri
  if (!isWebAddress(url)) throw new DownloadError()
  const download = running.get(path) ?? downloadToCache(url, path, onProgress)
  running.set(path, download)
  const isMine = isCurrent
  try {
    const uri = await download
    if (isMine()) return uri
    await removeCached(path)
    throw new DownloadError()
  } finally {
    running.delete(path)
  }
}

/** The same, with a new link if the one at hand is refused. */
export async function keepChatFile(
  {url, ...message}: ChatFile,
  path: string,
  onProgress?: (share: number) => void,
): Promise<string> {
  try {
    return await keepFile(url, path, onProgress)
  } catch (error) {
    const isRefused = error instanceof DownloadError && !!error.status
    const fresh = isRefused && (await renewed(message))
    if (!fresh) throw error
    return keepFile(fresh.url, path, onProgress)
  }
}
