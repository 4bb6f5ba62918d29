import type {ProfileView} from '@/atproto/lexicon/actor'
import {accumulate} from '@/state/lists/queries/read-all'

/** The network answers with so many accounts at a time. */
export const PAGE = 100

interface Page {
  people: Pick<ProfileView, 'did'>[]
  cursor?: string
}

/** The DIDs of a whole list of accounts. */
export const readAllOf = async (ask: (cursor?: string) => Promise<Page>): Promise<Set<string>> =>
  new Set(
    await accumulate(async from => {
      const {people, cursor} = await ask(from)
      return {items: people.map(({did}) => did), cursor}
    }),
  )
