import {useLingui} from '@lingui/react/macro'
import {type QueryKey, useQueryClient} from '@tanstack/react-query'
import * as Toast from '@/components/Toast'
import {isMissing} from '@/lib/api/mirvak/missing'
import type {ExceptionInput} from '@/lib/bookings/api/resources/hours'
import {inReadingOrder} from '@/lib/strings/reading-order'
import {tellBookedThen} from '@/state/bookings/booked-then'
import {
  ALL_STORE_EXCEPTIONS,
  exceptionsOf,
  useDeleteExceptionMutation,
  useDeleteStoreExceptionMutation,
  useExceptionsQuery,
  useStoreExceptionsQuery,
  useSureCreateExceptionMutation,
  useSureCreateStoreExceptionMutation,
} from '@/state/bookings/queries/services/hours'
import {useTeamZone} from '@/state/bookings/queries/services/place-zone'
import {refresh} from '@/state/trade/queries/hooks'
import {TimeOffBody} from './TimeOffBody'
import type {Join} from './words'

type Query = ReturnType<typeof useStoreExceptionsQuery>

const shown = ({data, isPending, isFetching, isError, refetch}: Query) => ({
  exceptions: data,
  isLoading: isPending || (!data && isFetching),
  isError: isError && !data,
  onRetry: () => void refetch(),
})

/** Tells what failed, and leaves the form as it is. */
function useTries(list: QueryKey) {
  const queryClient = useQueryClient()
  /** Perhaps only the answer was lost: the list tells what came of it. */
  const fail = (error: unknown, failed: string) => {
    Toast.showError(error, failed)
    void refresh(queryClient, [list])
  }
  return {
    async add(act: () => Promise<unknown>, failed: string, onAdded: () => void) {
      try {
        await act()
        onAdded()
      } catch (error) {
        fail(error, failed)
      }
    },
    async remove(act: () => Promise<unknown>, failed: string) {
      try {
        await act()
      } catch (error) {
        // Asked for twice, they are gone all the same.
        if (isMissing(error)) void refresh(queryClient, [list])
        else fail(error, failed)
      }
    },
  }
}

function useFromTo(): Join {
  const {t} = useLingui()
  return (first, last) => t({message: `${first} to ${last}`, context: 'Days'})
}

interface OverridesProps {
  resourceId: string
  /** Whose shop it is, if it is somebody else's. */
  sellerDid?: string
  /** Their own, where they may see no other bookings. */
  mine?: boolean
}

/** Days on which somebody can't be booked. */
export function DateOverridesEditor({resourceId, sellerDid, mine}: OverridesProps) {
  const {t} = useLingui()
  const query = useExceptionsQuery(resourceId)
  const tries = useTries(exceptionsOf(resourceId))
  const create = useSureCreateExceptionMutation(resourceId)
  const remove = useDeleteExceptionMutation()
  return (
    <TimeOffBody
      {...shown(query)}
      of={resourceId}
      timeZone={useTeamZone({sellerDid})}
      join={useFromTo()}
      onAdd={(input, onAdded) =>
        tries.add(
          () => create.mutateAsync({resourceId, input}),
          t`The days off could not be added.`,
          () => {
            onAdded()
            void tellBookedThen(input, {sellerDid, resourceId, mine})
          },
        )
      }
      onCancel={create.beginAnew}
      onDelete={exceptionId =>
        void tries.remove(
          () => remove.mutateAsync({resourceId, exceptionId}),
          t`The days off could not be removed.`,
        )
      }
    />
  )
}

/** Adding and removing days on which one's own store is closed. */
export function useStoreClosures() {
  const {t} = useLingui()
  const tries = useTries(ALL_STORE_EXCEPTIONS)
  const create = useSureCreateStoreExceptionMutation()
  const remove = useDeleteStoreExceptionMutation()
  return {
    onAdd: (input: ExceptionInput, onAdded: () => void) =>
      tries.add(
        () => create.mutateAsync(input),
        t`The closed days could not be added.`,
        () => {
          onAdded()
          void tellBookedThen(input)
        },
      ),
    onCancel: create.beginAnew,
    onDelete: (id: string) =>
      void tries.remove(() => remove.mutateAsync(id), t`The closed days could not be removed.`),
  }
}

interface StoreProps {
  sellerDid?: string
}

function useStoreDays({sellerDid}: StoreProps) {
  const timeZone = useTeamZone({sellerDid})
  const days = shown(useStoreExceptionsQuery({sellerDid}))
  return {...days, ...useStoreClosures(), of: 'store', timeZone}
}

/** Days on which a store is closed. */
export const StoreExceptionsEditor = (store: StoreProps) => (
  <TimeOffBody
    {...useStoreDays(store)}
    join={(first, last) => inReadingOrder(`${first} – ${last}`)}
  />
)

/** The same; with `onlyList` for pages that have a calendar to add them. */
export function StoreTimeOffEditor({onlyList, ...store}: StoreProps & {onlyList?: boolean}) {
  const {onAdd, ...days} = useStoreDays(store)
  return <TimeOffBody {...days} onAdd={onlyList ? undefined : onAdd} join={useFromTo()} />
}
