import {getMirvakApiClient} from '@/lib/api/mirvak/client'

/**
 * Changes several records, one at a time in their order, and tells how many went through. One that is refused
 * stays as it is. Nothing is changed as another account: the rest is left when somebody switches.
 */
export async function runBatch<Item>(
  items: readonly Item[],
  change: (item: Item) => Promise<unknown>,
) {
  const whose = getMirvakApiClient().getCurrentDid()
  const isLeft = () => getMirvakApiClient().getCurrentDid() !== whose
  let done = 0
  /** Of the last one that did not go through. */
  let failure: unknown
  for (const item of items) {
    if (isLeft()) break
    try {
      await change(item)
      done++
    } catch (error) {
      failure = error
    }
  }
  return {done, isLeft: isLeft(), failure}
}
