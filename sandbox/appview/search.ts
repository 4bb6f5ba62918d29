/*
 * Finds posts by words, tags and filters. `searchPosts` first splits the query into plain words
 * and narrowing terms, then tests every post against all of them, and finally sorts by likes or by
 * time. `holds` decides on a single word.
 */
import type {Post} from '@/atproto/lexicon/feed'
import type {Fields} from '../http/fields'
import {mentions} from '../world/gates'
import type {Stored} from '../world/repos'
import {spellingFor} from '../world/spelling'
import {isShown} from './posts'
import type {Viewer} from './viewer'

/** Latin words are found by how they begin, so that "art" is not in "start"; others anywhere. */
function holds(post: string, searched: string): boolean {
  // The post is respelled by the rules chosen for the searched word, so both sides are compared in
  // the same form.
  const [text, word] = [post, searched].map(spellingFor(searched))
  if (!/^#?[\p{Script=Latin}\p{N}]/u.test(word)) return text.includes(word)
  // A match inside a word isn't the end, as a later one may start a word. In "start art" the "art"
  // at 2 follows a letter, but the one at 6 follows a space and counts. Endings aren't checked, so
  // "art" also finds "artist".
  for (let at = text.indexOf(word); at >= 0; at = text.indexOf(word, at + 1)) {
    if (!/[\p{L}\p{N}]/u.test(text[at - 1] ?? '')) return true
  }
  return false
}

/** Posts that hold every word; words like "from:amina", or an author's DID, narrow the search as the fields do. */
export function searchPosts(viewer: Viewer, input: Fields): Stored<Post>[] {
  const words: string[] = []
  const asked: Record<string, string | undefined> = {
    author: input.textOr('author', undefined),
    mentions: input.textOr('mentions', undefined),
    lang: input.textOr('lang', undefined),
    since: input.textOr('since', undefined),
    until: input.textOr('until', undefined),
    domain: input.textOr('domain', undefined),
  }
  for (const word of input.text('q').toLowerCase().split(/\s+/).filter(Boolean)) {
    // "from:amina" gives the key "from" and the value "amina", and overrides the `author` field.
    // Without a match the array is empty, `key` is undefined and the word is searched for as text.
    const [, key, value] = word.match(/^(from|mentions|lang|since|until|domain):(.+)$/) ?? []
    if (key) asked[key === 'from' ? 'author' : key] = value
    else if (word.startsWith('did:')) asked.author = word
    else words.push(word.replace(/^"|"$/g, ''))
  }
  const tags = input.texts('tag').map(tag => `#${tag}`)
  // An unknown name gives undefined, but the filter below still applies because it looks at
  // `asked.author`. The search then finds nothing instead of ignoring the author.
  const author = accountNamed(viewer, asked.author)
  const mentioned = accountNamed(viewer, asked.mentions)

  // All conditions must hold. `since` includes its own moment and `until` doesn't, so adjoining
  // periods never share a post.
  const found = [...viewer.world.network.posts.values()].filter(post => {
    const {value, did, indexedAt} = post
    const text = searchable(viewer, post)
    return (
      [...words, ...tags].every(word => holds(text, word)) &&
      (!asked.author || did === author) &&
      (!asked.mentions || mentions(value, mentioned ?? '')) &&
      (!asked.lang || value.langs?.includes(asked.lang)) &&
      (!asked.since || indexedAt >= asked.since) &&
      (!asked.until || indexedAt < asked.until) &&
      (!asked.domain || text.toLowerCase().includes(asked.domain)) &&
      isShown(viewer, post)
    )
  })
  const {likes, strangers} = viewer.world.network
  const liked = ({uri}: Stored<Post>) => likes.to(uri).size + (strangers.get(uri)?.likes ?? 0)
  return input.textOr('sort', 'top') === 'latest'
    ? found.sort((a, b) => (a.indexedAt < b.indexedAt ? 1 : -1))
    : found.sort((a, b) => liked(b) - liked(a))
}

function accountNamed(viewer: Viewer, name = '') {
  return viewer.world.accounts.find(name.replace(/^@/, ''))?.did
}

function searchable(viewer: Viewer, {value, did}: Stored<Post>) {
  const {displayName, handle} = viewer.basic(did)
  // The title and address of a linked page are searched with the text, which is what lets `domain`
  // match a link card.
  const link = value.embed?.$type === 'app.zudi.embed.external' ? value.embed.external : undefined
  // `join` writes undefined parts as nothing, so a post without a link only gains spaces.
  return [value.text, displayName, handle, link?.title, link?.uri].join(' ')
}
