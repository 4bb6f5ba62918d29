/*
 * Holds the stories and lists of a world in memory and decides who may see what. `maySee` is the
 * one rule for reading, used by `of` here and by the routes elsewhere. Seeded files are first only
 * a key with a drawing; `addressOf` makes the bytes when somebody asks and puts them into the
 * storage. `view` turns a stored story into what one reader gets.
 */
import {randomUUID} from 'node:crypto'
import type {
  NewStory,
  StoryList,
  StoryRecord,
  StoryReply,
  StoryView,
} from '@/lib/stories/api/stories'
import {filmBytes} from '../outside/film-files'
import {drawPicture} from '../pictures/draw'
import {perWorld} from '../world/per-world'
import type {Drawing} from '../world/repos'
import type {World} from '../world/world'
import {storageOf} from './render-storage'
import {seedStories} from './stories-seed'

const DAY = 24 * 3600_000

export type Story = Omit<NewStory, 'requestKey'> & {
  id: string
  authorDid: string
  createdAt: string
  /** The latest last. The author may be among them. */
  views: StoryView[]
  replies: StoryReply[]
}

export type List = StoryList & {owner: string; members: Set<string>}

/** What people show for a day, and to whom. */
export class Stories {
  private readonly told = new Map<string, Story>()
  private readonly lists = new Map<string, List>()
  /** Seeded files, made when somebody looks at them. */
  private readonly drawings = new Map<string, Drawing>()

  constructor(private readonly world: World) {}

  add(authorDid: string, story: Omit<NewStory, 'requestKey'>, at = new Date()): Story {
    const made = {
      ...story,
      id: randomUUID(),
      authorDid,
      createdAt: at.toISOString(),
      views: [],
      replies: [],
    }
    this.told.set(made.id, made)
    return made
  }

  all = () => [...this.told.values()]

  get = (id: string) => this.told.get(id)

  delete = (id: string) => this.told.delete(id)

  /** Those of an author that last and are meant for the reader, the oldest first. */
  of(authorDid: string, reader: string): Story[] {
    return this.all()
      .filter(story => story.authorDid === authorDid && this.maySee(story, reader))
      .sort((one, other) => (one.createdAt < other.createdAt ? -1 : 1))
  }

  maySee({authorDid, createdAt, listId}: Story, reader: string): boolean {
    const {blocks, follows} = this.world.network
    // Comes first, so it holds for the author as well. A story told at noon is gone at noon the
    // next day, though it stays in `told`.
    if (Date.parse(createdAt) + DAY <= Date.now()) return false
    if (authorDid === reader) return true
    // A block in either direction counts, and is checked before the list, so it also shuts out
    // members.
    if (blocks.get(authorDid, reader) || blocks.get(reader, authorDid)) return false
    // A list takes the place of following: members needn't follow, and followers outside it see
    // nothing. Once the list is deleted, only the author still sees the story.
    return listId ? !!this.lists.get(listId)?.members.has(reader) : !!follows.get(reader, authorDid)
  }

  /** The close friends come first; everybody has that list. */
  listsOf(owner: string): List[] {
    const own = () => [...this.lists.values()].filter(list => list.owner === owner)
    // Happens only while the owner has no list at all. Whoever adds another list must therefore
    // call this method first.
    if (!own().length) this.addList(owner, 'Close friends', 'close_friends')
    return own()
  }

  addList(owner: string, name: string, type: List['type'] = 'custom', members: string[] = []) {
    const list = {id: randomUUID(), name, type, owner, members: new Set(members)}
    this.lists.set(list.id, list)
    return list
  }

  deleteList = (id: string) => this.lists.delete(id)

  /** The key of a file that is drawn later. */
  draw(did: string, drawing: Drawing, extension: 'jpg' | 'mp4'): string {
    // The key is taken from the storage right away, so a story can refer to the file before it
    // exists.
    const key = storageOf(this.world).newKey(did, extension)
    this.drawings.set(key, drawing)
    return key
  }

  /** Where the file can be had; undefined when there is none. */
  async addressOf(key: string): Promise<string | undefined> {
    const storage = storageOf(this.world)
    const drawing = this.drawings.get(key)
    // Drawn on the first request; later ones find the bytes in the storage.
    if (drawing && !storage.get(key)) {
      const type = key.endsWith('.mp4') ? 'video/mp4' : 'image/jpeg'
      const bytes =
        type === 'video/mp4'
          ? await filmBytes({content: drawing, mimeType: type})
          : await drawPicture(drawing)
      // A film may yield no bytes. Nothing is stored then, and the caller gets undefined.
      if (bytes) storage.put(key, {bytes, type})
    }
    return storage.get(key) && storage.addressOf(key)
  }

  view(story: Story, reader: string): StoryRecord {
    // Replies are left out and views shrink to a count, since only the author may read them in
    // full.
    const {views, replies: _, ...told} = story
    return {
      ...NOTHING,
      ...told,
      viewCount: viewersOf(story).length,
      expiresAt: new Date(Date.parse(story.createdAt) + DAY).toISOString(),
      isViewed: views.some(({viewerDid}) => viewerDid === reader),
      isOwn: story.authorDid === reader,
    }
  }
}

/** Authors look at their stories, too, but don't count. */
export const viewersOf = ({views, authorDid}: Story) =>
  views.filter(({viewerDid}) => viewerDid !== authorDid)

/**
 * Spread before the story's own fields in `view`, so that a reader gets null for what a story
 * doesn't have.
 */
const NOTHING = {
  thumbnailKey: null,
  text: null,
  duration: null,
  soundId: null,
  soundStartMs: null,
  soundEndMs: null,
  embedUri: null,
  embedType: null,
  embedX: null,
  embedY: null,
  embedScale: null,
  productId: null,
  productPrice: null,
  productFlashPrice: null,
  productCurrency: null,
}

export const storiesOf = perWorld(world => {
  // Seeding gets the new object passed in, because `storiesOf` has not returned it yet.
  const stories = new Stories(world)
  seedStories(world, stories)
  return stories
})
