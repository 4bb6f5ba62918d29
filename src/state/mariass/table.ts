import {need, row, text} from '@/atproto/lexicon/read'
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
interface KeptTable {
  code: string
}

const readKeptTable = row<KeptTable>({code: need(text)})

export const keepTable = (table: KeptTable | null) =>
  table ? mariassStore.set(TABLE, {code: table.code}) : mariassStore.remove(TABLE)

export function useKeptTable(): KeptTable | null {
  const [stored] = useStorage(mariassStore, TABLE, readKeptTable)
  return typeof stored?.code === 'string' ? stored : null
}
