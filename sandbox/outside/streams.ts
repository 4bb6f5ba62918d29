import type {MediaEmbed} from '@/atproto/lexicon/embed'
import type {Post} from '@/atproto/lexicon/feed'
import {typed} from '../world/repos'
import type {World} from '../world/world'
import {filmBytes} from './film-files'
import {type Captions, packHls} from './hls'

type Stream = Awaited<ReturnType<typeof packHls>>

const KEPT = 40

/** Packed films; the oldest make room. */
const made = new Map<string, Promise<Stream | undefined>>()

/** The files by which a player streams a video; undefined when there is no such video, or nothing in it plays. */
export function streamOf(world: World, did: string, cid: string): Promise<Stream | undefined> {
  const captions = captionsOf(world, did, cid)
  const key = `${cid} ${captions.map(({lang}) => lang)}`
  const found = made.get(key)
  if (found) return found
  const stream = pack(world, cid, captions)
  made.set(key, stream)
  if (made.size > KEPT) made.delete(made.keys().next().value ?? '')
  return stream
}

async function pack(world: World, cid: string, captions: Captions[]) {
  const file = world.repos.file(cid)
  const film = file && (await filmBytes(file))
  return film && packHls(film, captions).catch(() => undefined)
}

/** They stand in the record of the post that has the video. */
function captionsOf(world: World, did: string, cid: string): Captions[] {
  const posts = world.repos.list(did, 'app.zudi.feed.post').map(stored => typed<Post>(stored).value)
  for (const {embed} of posts) {
    const media: MediaEmbed | undefined =
      embed?.$type === 'app.zudi.embed.recordWithMedia'
        ? embed.media
        : embed?.$type === 'app.zudi.embed.record'
          ? undefined
          : embed
    if (media?.$type !== 'app.zudi.embed.video' || media.video.ref.$link !== cid) continue
    return (media.captions ?? []).flatMap(({lang, file}) => {
      const text = world.repos.file(file.ref.$link)?.content
      return text instanceof Uint8Array ? [{lang, text}] : []
    })
  }
  return []
}
