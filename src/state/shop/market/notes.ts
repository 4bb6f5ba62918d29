import {useQuery} from '@tanstack/react-query'
import type {PostView} from '@/atproto/lexicon/feed'
import {createStore} from '@/base/store'
import {mediaOf} from '@/lib/records/post'
import {settleWithin} from '@/platform/settle'
import {STALE} from '@/state/queries'
import {usePublicAgent} from '@/state/session'

const BATCH = 25
const WAITS_AT_MOST_MS = 2500
const MOST = 1000

/** The posts that announce things, by their address; null where there is none that can be shown. */
const notes = new Map<string, PostView | null>()
/** What is being looked up. A list that changes meanwhile asks for the rest of it alone. */
const asked = new Set<string>()
/** Counts the answers, for the views that wait for them. */
const answers = createStore(0)

/** The post that announces a thing: null when there is none, undefined when nobody has looked yet. */
export const marketNote = (postUri: string | null): PostView | null | undefined =>
  postUri ? notes.get(postUri) : null

/** Changes with every answer. What reads notes while it is drawn depends on it. */
export const useNoteAnswers = () => answers.useValue()

function keep(uris: readonly string[], posts: readonly PostView[]) {
  const found = new Map(posts.map(post => [post.uri, post]))
  for (const uri of uris) {
    notes.set(uri, found.get(uri) ?? null)
    asked.delete(uri)
  }
  for (const oldest of notes.keys()) {
    if (notes.size <= MOST) break
    notes.delete(oldest)
  }
  answers.set(count => count + 1)
  return uris.length
}

interface Announced {
  postUri: string | null
}

/** Looks up the posts of these things, from the top: the first ones don't wait for all the others. */
export function useMarketNotes(things: readonly Announced[]) {
  const agent = usePublicAgent()
  const uris = nextOf(things, useNoteAnswers())
  useQuery({
    queryKey: ['market', 'notes', uris],
    async queryFn() {
      for (const uri of uris) asked.add(uri)
      const ask = agent
        .call('app.zudi.feed.getPosts', {uris})
        .then(({data}) => data.posts.filter(post => mediaOf(post)))
      const posts = await settleWithin(WAITS_AT_MOST_MS, ask, undefined)
      // What comes too late for the cards that wait is there for the next list.
      if (!posts) ask.then(late => keep(uris, late)).catch(() => {})
      return keep(uris, posts ?? [])
    },
    enabled: uris.length > 0,
    staleTime: STALE.INFINITY,
    // What was found is kept here; a list that is asked for once more has been dropped here, too.
    gcTime: 0,
    // The notes tell by themselves what they have learned.
    notifyOnChangeProps: [],
  })
}

/** The first addresses that nobody has looked up, in an order that is the same for the same things. */
function nextOf(things: readonly Announced[], _answers: number) {
  const next = new Set<string>()
  for (const {postUri} of things) {
    if (next.size === BATCH) break
    if (postUri && marketNote(postUri) === undefined && !asked.has(postUri)) next.add(postUri)
  }
  return [...next].sort()
}
