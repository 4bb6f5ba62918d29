import {list, type Read} from '@/atproto/lexicon/read'
import {registerKept} from '@/base/account-scope'
import {account} from '@/storage'
import {forgetDrafts} from './drafts'

/** Which chat the messages were written for. */
type ChatService = 'own' | 'network'

const pathOf = (did: string, service: ChatService) => [did, `unsent-${service}`]

/** What was written on this phone and has no answer of the service yet, in the order of writing. */
export const readUnsent = <Item>(did: string, service: ChatService, read: Read<Item>): Item[] =>
  account.get(pathOf(did, service), list(read)) ?? []

export function writeUnsent<Item>(did: string, service: ChatService, items: Item[]) {
  if (items.length) account.set(pathOf(did, service), items)
  else account.remove(pathOf(did, service))
}

/** For an account that is signed out. */
export function forgetUnsent(did: string) {
  for (const service of ['own', 'network'] as const) account.remove(pathOf(did, service))
  forgetDrafts(did)
}

registerKept('unsent messages', forgetUnsent)
