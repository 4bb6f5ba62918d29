/*
 * Turns drafts into post records, with their facets, language, embeds, replies and reply gates.
 * Each draft is written first, and then its replies are, each level pointing at the one above.
 * Names of drafts collect in a map that later drafts use for quotes and that the caller gets back.
 * Like counts of strangers go to the network and not into records.
 */
import type {Embed, ImagesEmbed, MediaEmbed} from '@/atproto/lexicon/embed'
import type {Post, ReplyRef} from '@/atproto/lexicon/feed'
import type {StrongRef} from '@/atproto/lexicon/repo'
import {detectFacets} from '@/atproto/rich-text/detect'
import {didOf} from '../identities'
import {tidAt} from '../ids'
import type {Draft, Picture, Reply, Shape} from '../posts/draft'
import {createRandom, type Random} from '../random'
import type {Drawing} from '../repos'
import type {World} from '../world'

const HOUR = 3600_000
/**
 * 'unmeasured' is drawn like 'wide', but `imagesOf` leaves out its aspect ratio.
 */
const SIZES: Record<Shape, [number, number]> = {
  wide: [1200, 900],
  tall: [900, 1200],
  square: [1000, 1000],
  long: [1400, 700],
  panorama: [2100, 700],
  slim: [700, 1500],
  unmeasured: [1200, 900],
}

/** Writes the drafts as records, and gives the address of each that has a name. */
export function seedPosts(
  world: World,
  drafts: Draft[],
  named = new Map<string, string>(),
): Map<string, string> {
  // The fixed seed gives the same draws for the same drafts, so counts stay alike between starts
  // while times move with the clock.
  const random = createRandom(7)
  // A quoted post must be in `named` before the post that quotes it, so the older one is written
  // first. `toSorted` leaves the caller's list as it was.
  const oldestFirst = drafts.toSorted((a, b) => b.ago - a.ago)
  for (const draft of oldestFirst) {
    const at = Date.now() - draft.ago * HOUR
    const quoted = draft.quote ? named.get(draft.quote) : undefined
    const record = {
      ...written(world, draft.text, at),
      embed: embedOf(world, draft, quoted),
      ...(draft.label && {labels: selfLabel(draft.label)}),
    }
    const post = put(world, draft.by, record, at)
    if (draft.id) named.set(draft.id, post.uri)
    if (draft.liked) {
      // Between 2 and 12 percent of the likes: 640 likes give 13 to 77 reposts.
      const reposts = Math.round(draft.liked * random.between(0.02, 0.12))
      world.network.strangers.set(post.uri, {likes: draft.liked, reposts})
    }
    if (draft.gate) putGate(world, draft, post)
    putReplies(world, random, draft.replies ?? [], {root: post, parent: post}, at)
  }
  return named
}

function putReplies(world: World, random: Random, replies: Reply[], to: ReplyRef, after: number) {
  for (const [by, text, further] of replies) {
    // A reply comes 3 to 54 minutes after its parent, but no later than halfway from there to now.
    // Under a parent from 10 minutes ago it is at least 5 minutes old, so deep threads never reach
    // the future.
    const at = Math.min(after + HOUR * random.between(0.05, 0.9), (after + Date.now()) / 2)
    const post = put(world, by, {...written(world, text, at), reply: to}, at)
    // The cube keeps most counts low: a draw of 0.5 gives 7 likes, 0.9 gives 43, and 59 is the
    // most.
    const likes = Math.floor(random.next() ** 3 * 60)
    if (likes) world.network.strangers.set(post.uri, {likes, reposts: 0})
    // The root stays the same all the way down, and only the parent changes.
    putReplies(world, random, further ?? [], {root: to.root, parent: post}, at)
  }
}

function put(world: World, by: string, record: Post, at: number): StrongRef {
  // Reading `cid` here makes the hash at once, since replies need it for their reference.
  const {uri, cid} = world.repos.put(
    didOf(by),
    'app.zudi.feed.post',
    freeKey(world, by, at),
    record,
    new Date(at),
  )
  return {uri, cid}
}

function freeKey(world: World, by: string, at: number): string {
  const key = tidAt(at)
  const taken = world.repos.get(`at://${didOf(by)}/app.zudi.feed.post/${key}`)
  // Keys come from the time, so two posts by one author at the same moment would collide, and
  // `put` would replace the first. The key moves on by a millisecond until it is free, while the
  // post keeps its date.
  return taken ? freeKey(world, by, at + 1) : key
}

/** "@name" becomes the person's handle. */
function written(world: World, draft: string, at: number): Post {
  // Names nobody has stay as they were typed.
  const text = draft.replace(/@(\w+)/g, (all, name) => {
    const account = world.accounts.get(didOf(name))
    return account ? `@${account.handle}` : all
  })
  // Facets mark places in the text, so they are looked for only after the handles are in. A
  // mention's `did` is then looked up among the accounts, and is left empty if there is none.
  const facets = detectFacets(text).map(facet => ({
    ...facet,
    features: facet.features.map(feature =>
      feature.$type === 'app.zudi.richtext.facet#mention'
        ? {...feature, did: world.accounts.find(feature.did)?.did ?? ''}
        : feature,
    ),
  }))
  return {
    $type: 'app.zudi.feed.post',
    text,
    ...(facets.length && {facets}),
    langs: [languageOf(text)],
    createdAt: new Date(at).toISOString(),
  }
}

function languageOf(text: string) {
  if (/[\u0600-\u06ff]/.test(text)) return 'ar'
  // One match is not enough, because "on" is English too. "Le pliage du msemen, pour ceux" has
  // three and counts as French.
  const french = text.match(/\b(le|la|les|une?|des|est|et|je|du|pour|avec|dans|qui|pas|on|de)\b/gi)
  return (french?.length ?? 0) > 1 ? 'fr' : 'en'
}

const selfLabel = (val: string) => ({
  $type: 'com.atproto.label.defs#selfLabels' as const,
  values: [{val}],
})

function embedOf(world: World, draft: Draft, quoted: string | undefined): Embed | undefined {
  const media = mediaOf(world, draft)
  const cid = quoted && world.repos.get(quoted)?.cid
  // A quote whose post is not found is left out, and the post keeps its own media.
  if (!quoted || !cid) return media
  const record = {$type: 'app.zudi.embed.record' as const, record: {uri: quoted, cid}}
  return media ? {$type: 'app.zudi.embed.recordWithMedia', record, media} : record
}

/** The first picture of a post's video. */
export function posterOf({by, ago, video}: Draft): Drawing | undefined {
  if (!video) return
  const [scene, , shape = 'wide'] = video
  const [width, height] = SIZES[shape]
  // `mediaOf` films under this same name, so whoever asks for the poster gets the name of the same
  // scene.
  return {name: `${scene} ${by}-${ago}-0`, width, height}
}

function mediaOf(world: World, draft: Draft): MediaEmbed | undefined {
  const {by, ago, images, link, gif, video, captions, isLoop} = draft
  // The file's cid is made from this name, so the index keeps apart two pictures of one scene in
  // the same post.
  const picture = (scene: string, index = 0, shape: Shape = 'wide') =>
    world.repos.addPicture(`${scene} ${by}-${ago}-${index}`, ...SIZES[shape])
  // A post carries one kind of media: images come before a link, a link before a GIF, and a GIF
  // before a video.
  if (images) return imagesOf(images, picture)
  if (link) {
    const {picture: scene, ...external} = link
    const thumb = scene ? picture(scene, 0, 'long') : undefined
    return {$type: 'app.zudi.embed.external', external: {...external, thumb}}
  }
  if (gif) {
    const external = {
      uri: gifAddress(gif.picture),
      title: gif.title,
      description: `ALT: ${gif.title}`,
      thumb: picture(gif.picture),
    }
    return {$type: 'app.zudi.embed.external', external}
  }
  const poster = posterOf(draft)
  if (video && poster) {
    const {name, width, height} = poster
    const [, alt, shape = 'wide'] = video
    return {
      $type: 'app.zudi.embed.video',
      video: world.repos.addPicture(name, width, height, 'video/mp4'),
      alt,
      aspectRatio: ratio(shape),
      ...(captions && {
        captions: Object.entries(captions).map(written => captionsOf(world, written)),
      }),
      ...(isLoop && {presentation: 'gif'}),
    }
  }
}

const LINE_SECONDS = 2

/** One line after the other, from the start. */
function captionsOf(world: World, [lang, lines]: [string, string[]]) {
  // The second line runs from 00:02.000 to 00:04.000. The minutes are fixed at 00, so the lines
  // have to fit into one minute.
  const at = (line: number) => `00:${String(line * LINE_SECONDS).padStart(2, '0')}.000`
  const cues = lines.map((line, index) => `${at(index)} --> ${at(index + 1)}\n${line}`)
  // WebVTT needs an empty line between the header and each cue.
  const text = ['WEBVTT', ...cues].join('\n\n')
  return {lang, file: world.repos.addFile(new TextEncoder().encode(text), 'text/vtt')}
}

function imagesOf(
  images: Picture[],
  picture: (scene: string, index: number, shape: Shape) => ImagesEmbed['images'][number]['image'],
): ImagesEmbed {
  return {
    $type: 'app.zudi.embed.images',
    images: images.map(([scene, alt, shape = 'wide'], index) => ({
      image: picture(scene, index, shape),
      alt,
      ...(shape !== 'unmeasured' && {aspectRatio: ratio(shape)}),
    })),
  }
}

const ratio = (shape: Shape) => ({width: SIZES[shape][0], height: SIZES[shape][1]})

/** The form by which the app knows a GIF; it loads it from the GIF proxy, which is the sandbox. */
function gifAddress(scene: string) {
  // Hex keeps spaces and other characters of the scene's name out of the path.
  const id = Buffer.from(scene).toString('hex')
  return `https://media.tenor.com/${id}AAAAC/picture.gif?hh=300&ww=400`
}

function putGate(world: World, {by, gate}: Draft, {uri}: StrongRef) {
  // The gate takes the key of its post, so the two are paired by key as well as by the `post`
  // field.
  const rkey = uri.split('/').at(-1) ?? ''
  const rule = {$type: 'app.zudi.feed.threadgate#followingRule'}
  // 'following' gives one rule, and any other gate an empty list, which lets nobody reply.
  world.repos.put(didOf(by), 'app.zudi.feed.threadgate', rkey, {
    $type: 'app.zudi.feed.threadgate',
    post: uri,
    allow: gate === 'following' ? [rule] : [],
    createdAt: new Date().toISOString(),
  })
}
