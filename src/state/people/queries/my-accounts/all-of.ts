import type {ProfileView} from '@/atproto/lexicon/actor'

/** The network answers with so many accounts at a time. */
export const PAGE = 100
const MAX_PAGES = 10

interface Page {
  people: Pick<ProfileView, 'did'>[]
  cursor?: string
}

/** The DIDs of a whole list of accounts, or of as many as can matter. */
export async function readAllOf(ask: (cursor?: string) => Promise<Page>): Promise<Set<string>> {
  const dids = new Set<string>()
  let cursor: string | undefined
  for (let page = 0; page < MAX_PAGES; page++) {
    const {people, cursor: next} = await ask(cursor)
    for (const {did} of people) dids.add(did)
    cursor = next
    if (!cursor) break
  }
  return dids
}
