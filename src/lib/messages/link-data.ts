import {parseAtUri} from '@/atproto/ids/at-uri'
import {parseUrl} from '@/lib/links/urls'
import {readEmbed} from '@/lib/messages/view'

export interface LinkData {
  url: string
  title?: string
  description?: string
}

const textOf = (value: unknown) => (typeof value === 'string' ? value.trim() : '') || undefined

/** The link that an own embed holds; its data may be written as text. */
export function readLink(embed: unknown): LinkData | undefined {
  const {type, data} = (embed ?? {}) as {type?: unknown; data?: unknown}
  if (type !== 'link') return
  const read = readEmbed({type, data}).data as Record<string, unknown> | null | undefined
  if (typeof read !== 'object' || typeof read?.url !== 'string') return
  return {url: read.url, title: textOf(read.title), description: textOf(read.description)}
}

/** For what only asks whether there is a link; the app's own road is `readLink`. */
export const isLinkEmbed = (embed: unknown): boolean => !!readLink(embed)

const POST = 'app.zudi.feed.post'
const POST_PATH = /\/profile\/([^/]+)\/post\/([^/?#]+)/

/** The post that an address leads to, whichever site shows it. */
export function postOf(url: string): string | undefined {
  const [, actor, key] = POST_PATH.exec(url) ?? []
  const uri = url.startsWith('at://') ? url : actor && `at://${actor}/${POST}/${key}`
  const {collection, rkey} = parseAtUri(uri) ?? {}
  return collection === POST && rkey ? uri : undefined
}

/** Whose page it is. */
export const hostOf = (url: string): string => parseUrl(url)?.host.replace(/^www\./, '') || url
