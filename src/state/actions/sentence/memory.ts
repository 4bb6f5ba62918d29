import {type ActionMemory, joinMemories} from '@/lib/actions/memory'
import {account} from '@/storage'

const pathOf = (did = 'pwi') => [did, 'actionMemory']

/** What the account chose before; nothing where that can't be read. */
export function readActionMemory(did?: string): ActionMemory {
  const kept = account.get<ActionMemory | null>(pathOf(did))
  return typeof kept === 'object' && kept ? kept : {}
}

/** Keeps choices for the next sentences of their verb. */
export const rememberAction = (did: string | undefined, choices: ActionMemory) =>
  account.set(pathOf(did), joinMemories(readActionMemory(did), choices))
