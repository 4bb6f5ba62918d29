import {useQuery} from '@tanstack/react-query'
import {pause} from '@/base/pause'
import {isMissing} from '@/lib/api/mirvak/missing'
import {
  forget,
  type LedgerEntry,
  type MemoryItem,
  readLedger,
  readMemory,
  remember,
} from '@/lib/assistant/api/memory'
import {queryClient} from '@/state/queries/client'
import {useSureChange} from '@/state/trade/queries/sure'
import {executeAction} from './execute'

const LEDGER = ['vorn', 'ledger']
const MEMORY = ['vorn', 'memory']

/** What the assistant did, for one project or for all of them. */
export const useLedger = (projectId?: string) =>
  useQuery({
    queryKey: [...LEDGER, projectId || 'all'],
    queryFn: () => readLedger(projectId || undefined),
  })

/** What it knows of the user. */
export const useMemory = () => useQuery({queryKey: MEMORY, queryFn: readMemory})

/** What it knows, for an answer that waits no longer for it than that. */
export const memoryWithin = async (ms: number): Promise<MemoryItem[]> =>
  queryClient.getQueryData<MemoryItem[]>(MEMORY) ??
  Promise.race([
    queryClient.fetchQuery({queryKey: MEMORY, queryFn: readMemory}).catch(() => []),
    pause(ms).then(() => []),
  ])

/** The lists show it at once, and are then read anew. */
function changeMemory(next: (items: MemoryItem[]) => MemoryItem[]) {
  queryClient.setQueryData<MemoryItem[]>(MEMORY, items => items && next(items))
  void queryClient.invalidateQueries({queryKey: MEMORY})
}

async function undoChange(ledgerId: string) {
  await executeAction('undoAction', {ledgerId})
  queryClient.setQueriesData<LedgerEntry[]>({queryKey: LEDGER}, entries =>
    entries?.map(entry =>
      entry.id === ledgerId ? {...entry, status: 'undone', canUndo: false} : entry,
    ),
  )
  void queryClient.invalidateQueries({queryKey: LEDGER})
}

/** What was undone can't be undone again: where the answer was lost, the list tells. */
export function useUndoChange() {
  const makeSure = useSureChange([LEDGER])
  return (ledgerId: string) =>
    makeSure(
      () => undoChange(ledgerId),
      async () =>
        (await readLedger()).some(({id, status}) => id === ledgerId && status === 'undone'),
    )
}

export async function rememberFact(mkey: string, value: string) {
  await remember(mkey, value)
  const fact: MemoryItem = {mkey, value, source: 'user'}
  changeMemory(items => [fact, ...items.filter(item => item.mkey !== mkey)])
}

export async function forgetFact(mkey: string) {
  try {
    await forget(mkey)
  } catch (error) {
    // An earlier try arrived, though its answer was lost.
    if (!isMissing(error)) {
      void queryClient.invalidateQueries({queryKey: MEMORY})
      throw error
    }
  }
  changeMemory(items => items.filter(item => item.mkey !== mkey))
}
