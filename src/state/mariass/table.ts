import {flag, need, number, row, text} from '@/atproto/lexicon/read'
import {isRecord} from '@/base/values'
import {useStorage} from '@/storage'
import {mariassStore} from './store'

/** What a table remembers of the person between two visits. */

const TIPS = ['tips']
const TABLE = ['table']

export type MariassTip = 'bid-billet' | 'bid-turnike' | 'play' | 'emji'

/** Whether the tip was shown before. Asking counts as showing it: ask last, and never in a render. */
export function tipSeen(key: MariassTip): boolean {
  const stored = mariassStore.get(TIPS)
  const seen = isRecord(stored) ? stored : {}
  if (seen[key] === true) return true
  mariassStore.set(TIPS, {...seen, [key]: true})
  return false
}

/** The online table where the person last sat. */
export interface KeptTable {
  code: string
  /** Whose table it is, and whether it is private: not every service tells. */
  owner?: string
  private?: boolean
  /** A match ran there. */
  playing?: boolean
  /** The chips that the person has put in for that match, if the phone knows. */
  stake?: number
}

const readKeptTable = row<KeptTable>({
  code: need(text),
  owner: text,
  private: flag,
  playing: flag,
  stake: number,
})

export const keepTable = (table: KeptTable | null) =>
  table ? mariassStore.set(TABLE, table) : mariassStore.remove(TABLE)

export const getKeptTable = (): KeptTable | undefined => mariassStore.get(TABLE, readKeptTable)

export function useKeptTable(): KeptTable | null {
  const [stored] = useStorage(mariassStore, TABLE, readKeptTable)
  return typeof stored?.code === 'string' ? stored : null
}
