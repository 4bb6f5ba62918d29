import {parseUrl} from '@/lib/links/urls'
import {DOCUMENT_FOLDER} from '@/state/messages/file-folders'

const LONGEST_NAME = 150

/** Of others' messages nothing but this is ever loaded. */
export function isWebAddress(address: unknown): address is string {
  const protocol = typeof address === 'string' ? parseUrl(address)?.protocol : undefined
  return protocol === 'https:' || protocol === 'http:'
}

/** Signs that turn what follows them round: a name could hide with them what kind of file it has. */
const TURNS = /[\u061C\u200E\u200F\u202A-\u202E\u2066-\u2069]/g

/** A name that stays inside its folder, whatever was written into it. */
function safeName(name: string): string {
  const letters = [...name.replace(/[/\\#?%&]/g, '_').replace(TURNS, '')].filter(
    letter => letter >= ' ' && letter !== '\x7f',
  )
  const cut = letters.join('').slice(0, LONGEST_NAME)
  // Half a letter is no name for a file.
  const safe = cut.replace(/[\uD800-\uDBFF]$/, '')
  return /^\.{0,2}$/.test(safe) ? 'document' : safe
}

/** What a document is called on this phone: by its name, else by the end of its address. */
export const safeFileName = (name: string | undefined, url: string): string =>
  safeName(name?.trim() || lastPart(url))

function lastPart(url: string): string {
  try {
    return decodeURIComponent(parseUrl(url)?.pathname.split('/').at(-1) ?? '')
  } catch {
    return ''
  }
}

/** The folder that a message's documents are kept in. */
export const documentFolder = (messageId: string | undefined): string =>
  `${DOCUMENT_FOLDER}/${messageId ? `msg-${safeName(messageId)}` : `tmp-${Date.now()}`}`

const withoutQuery = (url: string) => url.split(/[?#]/)[0]!

/** The same for every link to one film: what stands behind its address changes. */
export function videoCacheName(url: string): string {
  const address = withoutQuery(url)
  const extension = /\.(\w{2,4})$/.exec(address)?.[1] ?? 'mp4'
  return `${address.replace(/[^a-z0-9]/gi, '_').slice(-80)}.${extension}`
}

/** Under which a picture is kept: a renewed link shows the same one. */
export const pictureCacheKey = withoutQuery
