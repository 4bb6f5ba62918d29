import type {DraftExternal} from '@/atproto/lexicon/draft'
import type {Gif} from '@/lib/api/gifs'
import {parseUrl} from '@/lib/links/urls'
import {isTenorGifUri} from '@/lib/strings/gifs'

export interface DraftGif {
  url: string
  width: number
  height: number
  alt: string
}

/** A draft keeps a GIF as a link that also tells its size and description. */
export function serializeGif({gif, alt}: {gif: Gif; alt: string}): DraftExternal | undefined {
  const {gif: large, tinygif: small} = gif.media_formats
  const {url, dims: [width, height] = []} = large.url ? large : small
  const uri = parseUrl(url)
  if (!uri) return
  if (width && height) {
    uri.searchParams.set('ww', String(width))
    uri.searchParams.set('hh', String(height))
  }
  if (alt) uri.searchParams.set('alt', alt)
  return {$type: 'app.zudi.draft.defs#draftEmbedExternal', uri: uri.toString()}
}

/** Nothing for any other link. */
export function parseGif({uri}: DraftExternal): DraftGif | undefined {
  const url = parseUrl(uri)
  if (!url || !isTenorGifUri(url)) return
  const [width, height] = ['ww', 'hh'].map(name => Number(url.searchParams.get(name)))
  const alt = url.searchParams.get('alt') ?? ''
  for (const name of ['ww', 'hh', 'alt']) url.searchParams.delete(name)
  return {url: url.toString(), width: width!, height: height!, alt}
}

/** The words in a file's name: "cat-says-hello.gif" is "cat says hello". */
function titleOf(address: string) {
  const file = new URL(address).pathname.split('/').at(-1)!
  return file.replace(/\.\w+$/, '').replace(/(?:[-_]|%20)+/g, ' ')
}

export function toGif({url, width, height}: DraftGif): Gif {
  const rendition = {url, dims: [width, height]}
  return {url, title: titleOf(url), media_formats: {gif: rendition, tinygif: rendition}}
}
