import {type ActionMemory, joinMemories, readMemory} from '@/lib/actions/memory'
import {GUEST} from '@/state/session/current-account'
import {account} from '@/storage'

const pathOf = (did = GUEST) => [did, 'actionMemory']

/** What the account chose before; nothing where that can't be read. */
export const readActionMemory = (did?: string): ActionMemory =>
  account.get(pathOf(did), readMemory) ?? {}

/** Keeps choices for the next sentences of their verb. */
export const rememberAction = (did: string | undefined, choices: ActionMemory) =>
  account.set(pathOf(did), joinMemories(readActionMemory(did), choices))
