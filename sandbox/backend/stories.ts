/*
 * Answers the requests about stories, their lists, views and replies, and takes reports. The state
 * is in `Stories`; here requests are checked and results shaped. Most routes start with a helper
 * that either returns the thing asked for or throws the fitting error: `seen` and `mine` for
 * stories, `myList` and `changeable` for lists. A new story refers to files by key, so its upload
 * has to come first.
 */
import {randomUUID} from 'node:crypto'
import {type Context, Hono} from 'hono'
import type {NewStory} from '@/lib/stories/api/stories'
import {jsonBody, ok, queryOf, type Signed, signedIn} from '../http/backend'
import {BackendError} from '../http/errors'
import type {Fields} from '../http/fields'
import {pageBy} from '../world/paging'
import type {World} from '../world/world'
import {personOf} from './commerce/views'
import {tell} from './news'
import {storageOf} from './render-storage'
import {type List, type Story, storiesOf, viewersOf} from './stories-state'

const invalid = (message: string) => new BackendError(400, message, 'VALIDATION_ERROR')
const missing = (what: string) => new BackendError(404, `${what} not found`, 'NOT_FOUND')
const notYours = () => new BackendError(403, 'This belongs to another account', 'FORBIDDEN')

/**
 * Optional fields of a story that are copied as they come; `read` sets null for those that are
 * missing. A new optional field needs its name here or among the numbers, or it is dropped.
 */
const TEXTS = ['embedUri', 'embedType', 'productCurrency', 'productId', 'soundId', 'text'] as const
const NUMBERS = [
  ...(['duration', 'embedScale', 'embedX', 'embedY'] as const),
  ...(['productFlashPrice', 'productPrice', 'soundEndMs', 'soundStartMs'] as const),
]
/**
 * Also the list of what may be uploaded: a type without an ending is refused.
 */
const ENDINGS: Record<string, string> = {
  'image/jpeg': 'jpg',
  'image/png': 'png',
  'image/webp': 'webp',
  'video/mp4': 'mp4',
  'video/quicktime': 'mov',
  'video/webm': 'webm',
}

/** What people show for a day. */
export function stories(world: World) {
  const told = storiesOf(world)
  const storage = storageOf(world)

  /** The story of the path, if it is meant for whoever asks. */
  const seen = (c: Context<Signed>) => {
    const story = told.get(c.req.param('id') ?? '')
    // A story that is hidden or expired gets the same answer as one that doesn't exist, so the
    // reader learns nothing about it.
    if (!story || !told.maySee(story, c.get('did'))) throw missing('Story')
    return story
  }
  const mine = (c: Context<Signed>) => {
    // Through `seen` first: strangers who can't see the story get 404, and only those who can get
    // 403.
    const story = seen(c)
    if (story.authorDid !== c.get('did')) throw notYours()
    return story
  }
  const myList = (c: Context<Signed>) => {
    // Searches the asker's own lists only, so the list of another account is simply not found.
    const list = told.listsOf(c.get('did')).find(({id}) => id === c.req.param('list'))
    if (!list) throw missing('List')
    return list
  }
  const changeable = (c: Context<Signed>) => {
    const list = myList(c)
    if (list.type !== 'custom') throw invalid('This list stays as it is')
    return list
  }
  // Owner and members stay out of overviews. `detail` adds the members as an array, because a Set
  // would turn into an empty object in JSON.
  const listView = ({owner: _, members: __, ...list}: List) => list
  const detail = (list: List) => ({...listView(list), members: [...list.members]})
  const nameOf = (body: Fields) => {
    const name = body.text('name').trim()
    if (!name || name.length > 100) throw invalid('"name" must have 1 to 100 characters')
    return name
  }

  /** A file that this account has put there itself. */
  const fileOf = (did: string, key: string) => {
    // The key must belong to the account and its bytes must have arrived; a key alone, before the
    // upload, is not enough.
    if (!storage.isOf(key, did) || !storage.get(key)) throw notYours()
    return key
  }

  function read(did: string, body: Fields): Omit<NewStory, 'requestKey'> {
    const mediaType = body.text('mediaType')
    if (mediaType !== 'image' && mediaType !== 'video') throw invalid('Unknown "mediaType"')
    const listId = body.textOr('listId', undefined)
    // Without this check a story could name the list of another account, whose members would then
    // see it.
    if (listId && !told.listsOf(did).some(({id}) => id === listId)) throw missing('List')
    return {
      ...Object.fromEntries(TEXTS.map(name => [name, body.textOr(name, null)])),
      ...Object.fromEntries(NUMBERS.map(name => [name, body.has(name) ? body.number(name) : null])),
      mediaType,
      mediaKey: fileOf(did, body.text('mediaKey')),
      ...(body.has('thumbnailKey') && {thumbnailKey: fileOf(did, body.text('thumbnailKey'))}),
      listId,
    }
  }

  const app = new Hono<Signed>()
  app.use(signedIn(world))

  app.get('/author/:did', c => {
    const reader = c.get('did')
    const found = told.of(c.req.param('did'), reader)
    return ok(c, {stories: found.map(story => told.view(story, reader))})
  })

  app.post('/active-authors', async c => {
    const reader = c.get('did')
    const authors = (await jsonBody(c)).texts('dids', 100).flatMap(did => {
      const found = told.of(did, reader)
      // Counts the author's own stories too: they are unseen until the author has opened them.
      const unseen = found.filter(story => !told.view(story, reader).isViewed).length
      // Authors with nothing to show are left out, so that being in the answer means having a
      // story.
      return found.length ? [[did, {count: found.length, unseen}]] : []
    })
    return ok(c, {authors: Object.fromEntries(authors)})
  })

  app.get('/media-url', async c => {
    const url = await told.addressOf(queryOf(c).text('key'))
    if (!url) throw missing('File')
    return ok(c, {url})
  })

  app.post('/upload-url', async c => {
    const body = await jsonBody(c)
    const mimeType = body.text('mimeType')
    const ending = ENDINGS[mimeType]
    // The kind must match the start of the type: "image" goes with "image/png", but not with
    // "video/mp4".
    if (!ending || !mimeType.startsWith(body.text('mediaType'))) {
      throw invalid('Neither a picture nor a video')
    }
    const mediaKey = storage.newKey(c.get('did'), ending)
    return ok(c, {method: 'PUT', uploadUrl: storage.uploadUrl(mediaKey, mimeType), mediaKey})
  })

  app.post('/', async c => {
    const did = c.get('did')
    const body = await jsonBody(c)
    body.text('requestKey')
    // `read` throws before `add` is called, so a refused request leaves no story behind.
    return ok(c, told.view(told.add(did, read(did, body)), did))
  })

  app.get('/lists', c => ok(c, {lists: told.listsOf(c.get('did')).map(listView)}))
  app.post('/lists', async c => {
    const body = await jsonBody(c)
    if (body.text('type') !== 'custom') throw invalid('Only lists of the type "custom" can be made')
    const owner = c.get('did')
    // Called for its effect: it makes the close friends if there is no list yet. If the custom
    // list came first, the owner would have one and never get the close friends.
    told.listsOf(owner)
    return ok(c, listView(told.addList(owner, nameOf(body))))
  })
  app.get('/lists/:list', c => ok(c, detail(myList(c))))
  app.patch('/lists/:list', async c => {
    const name = nameOf(await jsonBody(c))
    // Changes the stored list itself, so nothing has to be put back.
    return ok(c, listView(Object.assign(changeable(c), {name})))
  })
  app.delete('/lists/:list', c => {
    told.deleteList(changeable(c).id)
    return ok(c)
  })
  app.post('/lists/:list/members', async c => {
    // Not `changeable`: the close friends keep their name, but their members may change.
    const list = myList(c)
    const members = (await jsonBody(c)).texts('members', 100)
    // All are checked before the first is added, so one wrong DID leaves the list as it was.
    // Owners can't be members of their own lists.
    for (const did of members) {
      if (!world.accounts.get(did) || did === c.get('did')) throw invalid(`No member: ${did}`)
    }
    for (const did of members) list.members.add(did)
    return ok(c, detail(list))
  })
  app.delete('/lists/:list/members/:did', c => {
    const list = myList(c)
    // Removing somebody who isn't a member changes nothing and still answers with the list.
    list.members.delete(c.req.param('did'))
    return ok(c, detail(list))
  })

  app.delete('/:id', c => {
    told.delete(mine(c).id)
    return ok(c)
  })
  app.post('/:id/view', c => {
    const {views} = seen(c)
    const viewerDid = c.get('did')
    // Only the first look is kept, so opening a story again neither raises the count nor changes
    // the time. Authors are recorded as well, which marks their own story as viewed.
    if (!views.some(view => view.viewerDid === viewerDid)) {
      views.push({viewerDid, viewedAt: new Date().toISOString()})
    }
    return ok(c)
  })
  app.get('/:id/viewers', c => {
    // The latest come first. `toReversed` makes a copy; reversing in place could upset the order
    // of the stored views.
    const viewers = viewersOf(mine(c)).toReversed()
    const {items, cursor} = pageBy(viewers, queryOf(c), ({viewerDid}) => viewerDid, 30)
    return ok(c, {viewers: items, cursor})
  })
  app.get('/:id/replies', c => {
    const replies = mine(c).replies.toReversed()
    const {items, cursor} = pageBy(replies, queryOf(c), ({id}) => id, 30)
    return ok(c, {replies: items, cursor})
  })
  app.post('/:id/replies', async c => {
    const story = seen(c)
    const body = await jsonBody(c)
    body.text('requestKey')
    // Trimmed before the check, so an answer of mere spaces is refused.
    const text = body.text('text').trim()
    if (!text) throw invalid('"text" must not be empty')
    const reply = {
      id: randomUUID(),
      authorDid: c.get('did'),
      text,
      createdAt: new Date().toISOString(),
    }
    story.replies.push(reply)
    const {displayName: name, handle} = personOf(world, reply.authorDid)
    // The name falls back to the handle when the display name is empty.
    tell(world, story.authorDid, 'story_reply', {name: name || handle})
    return ok(c, reply)
  })
  app.delete('/:id/replies/:reply', c => {
    const story: Story = mine(c)
    // An unknown id removes nothing, so deleting the same reply twice answers alike.
    story.replies = story.replies.filter(({id}) => id !== c.req.param('reply'))
    return ok(c)
  })
  return app
}

const REASONS = ['spam', 'nudity', 'harassment', 'violence', 'other']

/** What readers report to the own moderation. */
export function storyReports(world: World) {
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  app.post('/', async c => {
    const body = await jsonBody(c)
    const story = storiesOf(world).get(body.text('targetId'))
    if (body.text('targetType') !== 'story' || !REASONS.includes(body.text('reason'))) {
      throw invalid('Unknown "targetType" or "reason"')
    }
    // Readers can report only what they may see; otherwise the answer is as for a story that
    // doesn't exist.
    if (!story || !storiesOf(world).maySee(story, c.get('did'))) throw missing('Story')
    return ok(c)
  })
  return app
}
