import {HANDLE_SUFFIX} from '@/atproto/services'

interface Newsroom {
  handle: string
  name: string
}

const room = (account: string, name: string): Newsroom => ({handle: account + HANDLE_SUFFIX, name})

const ENGLISH = [room('harbourdaily', 'Harbour Daily'), room('compasspost', 'Compass Post')]

/** The newsrooms that write in a language. Whoever reads another one gets the English ones. */
const NEWSROOMS = new Map<string, readonly Newsroom[]>([
  ['en', ENGLISH],
  ['fr', [room('lequai', 'Le Quai'), room('laboussole', 'La Boussole')]],
  ['ar', [room('alqandil', 'القنديل'), room('almidad', 'المداد')]],
])

const all = [...NEWSROOMS.values()].flat()
const names = new Map(all.map(({handle, name}) => [handle, name]))

export const newsroomsOf = (language: string) =>
  (NEWSROOMS.get(language) ?? ENGLISH).map(({handle}) => handle)
export const newsroomName = (handle: string) => names.get(handle)

/** Handles of newsrooms: what they post is news, and no story of theirs. */
export const NEWS_ACCOUNTS: ReadonlySet<string> = new Set(names.keys())
