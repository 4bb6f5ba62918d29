/*
 * Keeps the sounds of a world and answers the requests about them. `soundsOf` builds two maps: one
 * from an id to its sound, the other from a post or story to the id of the sound it uses. The seed
 * fills both from films that exist in the world, and the routes of `sounds` then read and change
 * them. A sound's audio is taken from its film when a player or an extraction asks for it. Stories
 * come from `storiesOf`, which also decides who may see them.
 */
import {randomUUID} from 'node:crypto'
import {type Context, Hono} from 'hono'
import type {Post} from '@/atproto/lexicon/feed'
import {plainText} from '@/lib/strings/plain'
import {jsonBody, ok, queryOf, type Signed, signedIn} from '../http/backend'
import {BackendError} from '../http/errors'
import {partAnswer} from '../http/parts'
import {didOf} from '../world/identities'
import {perWorld} from '../world/per-world'
import type {Stored, StoredFile} from '../world/repos'
import type {World} from '../world/world'
import {lengthOf, soundOf} from './sounds-audio'
import {ADMIRERS, BORROWED, type SeededSound, SOUNDS} from './sounds-seed'
import {storiesOf} from './stories-state'

type Sound = Omit<SeededSound, 'scene'> & {
  id: string
  /** The post whose film it was taken from. */
  source: Stored<Post>
  film: StoredFile
  /** How often somebody has asked whether it is ready. */
  asked: number
}

/**
 * Story ids get this prefix so that they can share the map `used` with the addresses of posts and
 * still be told apart.
 */
const STORY = 'mirvak:story:'

/** The sounds of a world: all of them, which post or story has which, and how they are told. */
export const soundsOf = perWorld((world: World) => {
  const {network, repos, accounts, addresses} = world
  const stories = storiesOf(world)
  const all = new Map<string, Sound>()
  /** Which sound a post or a story has. */
  const used = new Map<string, string>()

  const filmOf = ({value: {embed}}: Stored<Post>) =>
    embed?.$type === 'app.zudi.embed.video' ? repos.file(embed.video.ref.$link) : undefined
  // The last word of a drawing's name tells drawings of one scene apart, so it is dropped:
  // "sardines youssef-story-5" gives "sardines". Files that hold bytes have no scene.
  const sceneOf = ({content}: StoredFile) =>
    content instanceof Uint8Array ? '' : content.name.split(' ').slice(0, -1).join(' ')

  const films = [...network.posts.values()].flatMap(source => {
    const film = filmOf(source)
    return film ? [{source, film, scene: sceneOf(film)}] : []
  })
  for (const {scene, ...sound} of SOUNDS) {
    // The first film of the scene wins. A seeded sound whose scene has no film in this world is
    // left out altogether.
    const found = films.find(film => film.scene === scene)
    if (!found) continue
    const {source, film} = found
    // Other seeds name these ids outright, so their form must stay: "dunes dawn" becomes
    // "sound-dunes-dawn". Only the first space is replaced, which is enough for scenes of one or
    // two words.
    const id = `sound-${scene.replace(' ', '-')}`
    all.set(id, {...sound, id, source, film, asked: 0})
    // The borrowing post is told to have the other sound, while the sound of its own film stays in
    // `all` and can still be used elsewhere.
    used.set(source.uri, scene === BORROWED.by ? `sound-${BORROWED.from}` : id)
  }
  for (const name of ADMIRERS) {
    const did = didOf(name)
    const post = [...network.posts.values()].find(
      ({did: by, value}) => by === did && value.embed?.$type === 'app.zudi.embed.images',
    )
    if (post) used.set(post.uri, 'sound-lute')
  }
  // This catches the stories that exist when the maps are built. A story told later gets its entry
  // through the route "/:id/use".
  for (const {id, soundId} of stories.all()) if (soundId) used.set(STORY + id, soundId)
  /** Where a sound is used. What was deleted uses none. */
  const usesOf = (id: string) =>
    [...used].flatMap(([uri, sound]) =>
      sound === id && (uri.startsWith(STORY) || network.posts.has(uri)) ? [uri] : [],
    )

  async function view(sound: Sound) {
    const {id, title, source, film, uses, isMaking, hasNoFile, hasNoLength, hasNoAddress} = sound
    const author = accounts.get(source.did)
    const profile = repos.get(`at://${source.did}/app.zudi.actor.profile/self`)?.value
    const at = `${addresses.backend}/api/v1/sounds/${id}/stream`
    // Without audio neither key nor address is given. `hasNoAddress` takes away the address alone,
    // so the key still shows that there is a file.
    const isThere = !isMaking && !hasNoFile
    return {
      id,
      title,
      status: isMaking ? 'processing' : 'ready',
      audioKey: isThere ? `sounds/${id}.m4a` : undefined,
      audioUrl: isThere && !hasNoAddress ? at : undefined,
      durationMs: isMaking || hasNoLength ? undefined : await lengthOf(film),
      authorDid: source.did,
      authorHandle: author?.handle,
      authorDisplayName: (profile as {displayName?: string} | undefined)?.displayName,
      usageCount: uses + usesOf(id).length,
      thumbnailUrl: thumbnailOf(source),
    }
  }
  function thumbnailOf({did, value: {embed}}: Stored<Post>) {
    if (embed?.$type !== 'app.zudi.embed.video') return
    const file = `${encodeURIComponent(did)}/${embed.video.ref.$link}`
    return `${addresses.backend}/video/${file}/thumbnail.jpg`
  }

  /** Those that can be used and fit the words, the most used first. */
  const trending = (words: string) =>
    [...all.values()]
      .filter(({title, source, isMaking}) => {
        const text = plainText(`${title} ${accounts.get(source.did)?.handle}`)
        return !isMaking && text.includes(plainText(words))
      })
      .sort((one, other) => other.uses - one.uses)

  return {all, used, usesOf, filmOf, view, thumbnailOf, trending}
})

/** The sounds that were taken out of films, for others to use. */
export function sounds(world: World) {
  const {network} = world
  const stories = storiesOf(world)
  const {all, used, usesOf, filmOf, view, thumbnailOf, trending} = soundsOf(world)
  // Held by account. A Set keeps the order in which things were added, which the list of saved
  // sounds relies on.
  const saved = new Map<string, Set<string>>()

  const soundAt = (c: Context) => {
    const sound = all.get(c.req.param('id') ?? '')
    if (!sound) throw new BackendError(404, 'Sound not found', 'NOT_FOUND')
    return sound
  }
  const savedBy = (c: Context<Signed>) => {
    const did = c.get('did')
    const own = saved.get(did) ?? new Set()
    // A new set must be stored at once, or what the caller adds to it would be lost.
    saved.set(did, own)
    return own
  }
  const listed = async (c: Context, found: Sound[]) => {
    const query = queryOf(c)
    const offset = query.number('offset', 0)
    // Cut before `view` is called, because each view may read a whole film to measure it. Offset
    // 20 with limit 20 gives the sounds 20 to 39, counted from 0.
    return Promise.all(found.slice(offset, offset + query.limit(20)).map(view))
  }

  const app = new Hono<Signed>()
  // Players send no token.
  app.get('/:id/stream', async c => {
    const {film, isMaking, hasNoFile} = soundAt(c)
    const bytes = isMaking || hasNoFile ? undefined : await soundOf(film)
    if (!bytes) throw new BackendError(404, 'Sound has no audio', 'NOT_FOUND')
    return partAnswer(c, bytes, 'audio/mp4')
  })

  // Hono runs handlers in the order they were added: the stream above gets by without a token, and
  // every route below can rely on `did`.
  app.use(signedIn(world))
  app.get('/by-post/:uri', async c => {
    const sound = all.get(used.get(c.req.param('uri')) ?? '')
    return ok(c, sound ? await view(sound) : null)
  })
  app.get('/trending', async c =>
    ok(c, {sounds: await listed(c, trending(queryOf(c).textOr('q', '')))}),
  )
  app.get('/saved/list', async c => {
    // The latest saved comes first; ids without a sound are dropped.
    const found = [...savedBy(c)].reverse().flatMap(id => all.get(id) ?? [])
    return ok(c, {sounds: await listed(c, found)})
  })
  app.post('/for-posts', async c => {
    const entries = (await jsonBody(c)).texts('postUris', 100).flatMap(uri => {
      const sound = all.get(used.get(uri) ?? '')
      // Posts without a sound are missing from the answer instead of making it fail.
      return sound ? [[uri, sound] as const] : []
    })
    const views = entries.map(async ([uri, sound]) => [uri, await view(sound)])
    return ok(c, {sounds: Object.fromEntries(await Promise.all(views))})
  })
  app.post('/extract', async c => {
    const body = await jsonBody(c)
    const postUri = body.text('postUri')
    const source = network.posts.get(postUri)
    const film = source && filmOf(source)
    // The address must contain the encoded DID of the post's author, so a video address of another
    // account is refused even if the post has a film.
    if (!film || !body.text('videoUrl').includes(encodeURIComponent(source.did))) {
      throw new BackendError(400, 'The post has no such video', 'VALIDATION_ERROR')
    }
    // A silent or unreadable film ends here, before anything is stored. The audio made now is kept
    // by `soundOf` for the stream.
    if (!(await soundOf(film))) throw new BackendError(422, 'The video has no sound', 'NO_AUDIO')
    // Looked up after the last wait: from here to `used.set` nothing pauses, so two requests at
    // once for one post can't make two sounds.
    const known = all.get(used.get(postUri) ?? '')
    // A sound that lost its file is made again under its old id, and whoever uses it keeps it. Its
    // count of questions starts anew.
    if (known?.hasNoFile) Object.assign(known, {hasNoFile: false, isMaking: true, asked: 0})
    if (known && !known.isMaking) return ok(c, await view(known))
    const id = known?.id ?? randomUUID()
    const title = body.text('title').slice(0, 100)
    if (!known) all.set(id, {id, source, film, title, uses: 0, isMaking: true, asked: 0})
    used.set(postUri, id)
    return ok(c, {id, status: 'processing'})
  })

  // Must stay below "/trending", which would otherwise be taken for an id.
  app.get('/:id', async c => ok(c, await view(soundAt(c))))
  app.get('/:id/status', async c => {
    const sound = soundAt(c)
    sound.asked++
    // The first question after an extraction still gets "processing", the second gets "ready". The
    // change is made before `view`, so that the answer shows it.
    if (sound.asked > 1) sound.isMaking = false
    const {id, status, audioUrl} = await view(sound)
    return ok(c, {id, status, audioUrl})
  })
  app.post('/:id/use', async c => {
    const {id} = soundAt(c)
    const body = await jsonBody(c)
    // There is one entry for each post or story, so a later choice replaces the earlier one.
    used.set(body.has('storyId') ? STORY + body.text('storyId') : body.text('postUri'), id)
    return ok(c)
  })
  app.get('/:id/posts', async c => {
    const {id} = soundAt(c)
    const query = queryOf(c)
    const start = query.number('cursor', 0)
    // The cursor is a position in the filtered list. With 45 uses and a limit of 30, the first
    // page ends at 30 and gives "30"; the second would end at 60 and gives none.
    const end = start + query.limit(30)
    const isThere = (uri: string) => {
      if (!uri.startsWith(STORY)) return true
      const story = stories.get(uri.slice(STORY.length))
      return !!story && stories.maySee(story, c.get('did'))
    }
    // Filtered before the page is cut, so that stories hidden from the reader leave no gaps.
    // Deleted posts are gone already through `usesOf`.
    const uris = usesOf(id).filter(isThere)
    const views = uris.slice(start, end).map(async postUri => {
      const post = network.posts.get(postUri)
      if (post) return {postUri, authorDid: post.did, thumbnailUrl: thumbnailOf(post)}
      const story = stories.get(postUri.slice(STORY.length))
      const picture = story && (story.thumbnailKey ?? story.mediaKey)
      const thumbnailUrl = picture && (await stories.addressOf(picture))
      return {postUri, authorDid: story?.authorDid, thumbnailUrl}
    })
    const posts = await Promise.all(views)
    return ok(c, {posts, cursor: end < uris.length ? String(end) : undefined})
  })
  app.get('/:id/saved', c => ok(c, {saved: savedBy(c).has(soundAt(c).id)}))
  app.post('/:id/save', c => {
    savedBy(c).add(soundAt(c).id)
    return ok(c)
  })
  app.delete('/:id/save', c => {
    savedBy(c).delete(soundAt(c).id)
    return ok(c)
  })
  return app
}
