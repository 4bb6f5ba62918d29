import type {QueryClient} from '@tanstack/react-query'
import {STALE} from '@/state/queries'
import {postThreadQueryKeyRoot} from './keys'

/** For somebody who comes back to an open thread after a while. Its rows keep their places. */
export const renewThread = (queryClient: QueryClient, anchor: string) =>
  queryClient.refetchQueries(
    {
      queryKey: [postThreadQueryKeyRoot, {anchor}],
      type: 'active',
      // One that has never been read is on its way.
      predicate: ({state: {dataUpdatedAt}}) =>
        dataUpdatedAt > 0 && Date.now() - dataUpdatedAt > STALE.MINUTES.ONE,
    },
    {cancelRefetch: false},
  )
