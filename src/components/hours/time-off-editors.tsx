/*
 * Joins the queries and mutations for days off, of a person or of a store, to the one form that
 * shows them, TimeOffBody. Reading goes through `shown`, which turns a query into the form's
 * props; adding and deleting go through tryTo, which turns a failure into a toast. The editors
 * differ in whose days they handle, in their messages and in how they join two dates.
 */
import {useLingui} from '@lingui/react/macro'
import * as Toast from '@/components/Toast'
import type {ExceptionInput} from '@/lib/api/mirvak/resources/hours'
import {
  useCreateExceptionMutation,
  useCreateStoreExceptionMutation,
  useDeleteExceptionMutation,
  useDeleteStoreExceptionMutation,
  useExceptionsQuery,
  useStoreExceptionsQuery,
} from '@/state/queries/services/hours'
import {TimeOffBody} from './TimeOffBody'
import type {Join} from './words'

type Query = ReturnType<typeof useStoreExceptionsQuery>

/**
 * Days already loaded win over a later failure: if a refresh fails, the old list stays and isError
 * is false. With no data, a running fetch counts as loading.
 */
const shown = ({data, isPending, isFetching, isError, refetch}: Query) => ({
  exceptions: data,
  isLoading: isPending || (!data && isFetching),
  isError: isError && !data,
  onRetry: () => void refetch(),
})

/** Tells what failed, and leaves the form as it is. */
async function tryTo(act: () => Promise<unknown>, failed: string, onDone?: () => void) {
  // The error ends here, so the promise resolves even on failure and callers can drop it with
  // `void`.
  try {
    await act()
    // Runs only once the change has succeeded, so a failed add never tells the form that it was
    // added.
    onDone?.()
  } catch (error) {
    Toast.showError(error, failed)
  }
}

function useFromTo(): Join {
  const {t} = useLingui()
  return (first, last) => t({message: `${first} to ${last}`, context: 'Days'})
}

/** Days on which somebody can't be booked. */
export function DateOverridesEditor({resourceId}: {resourceId: string}) {
  const {t} = useLingui()
  const query = useExceptionsQuery(resourceId)
  const create = useCreateExceptionMutation()
  const remove = useDeleteExceptionMutation()
  return (
    <TimeOffBody
      {...shown(query)}
      join={useFromTo()}
      onAdd={(input, onAdded) =>
        tryTo(
          () => create.mutateAsync({resourceId, input}),
          t`Your days off could not be added.`,
          onAdded,
        )
      }
      onDelete={exceptionId =>
        void tryTo(
          () => remove.mutateAsync({resourceId, exceptionId}),
          t`Your days off could not be removed.`,
        )
      }
    />
  )
}

/** Adding and removing days on which one's own store is closed. */
export function useStoreClosures() {
  const {t} = useLingui()
  const create = useCreateStoreExceptionMutation()
  const remove = useDeleteStoreExceptionMutation()
  // onAdd hands back its promise, so the form can wait for it; onDelete returns nothing.
  return {
    onAdd: (input: ExceptionInput, onAdded: () => void) =>
      tryTo(() => create.mutateAsync(input), t`The closed days could not be added.`, onAdded),
    onDelete: (id: string) =>
      void tryTo(() => remove.mutateAsync(id), t`The closed days could not be removed.`),
  }
}

interface StoreProps {
  sellerDid?: string
}

function useStoreDays({sellerDid}: StoreProps) {
  return {...shown(useStoreExceptionsQuery({sellerDid})), ...useStoreClosures()}
}

/** Days on which a store is closed. */
export const StoreExceptionsEditor = (store: StoreProps) => (
  <TimeOffBody {...useStoreDays(store)} join={(first, last) => `${first} – ${last}`} />
)

/** The same; with `onlyList` for pages that have a calendar to add them. */
export function StoreTimeOffEditor({onlyList, ...store}: StoreProps & {onlyList?: boolean}) {
  // onAdd is taken out of the rest so that it can be held back; deleting and retrying stay in
  // either case.
  const {onAdd, ...days} = useStoreDays(store)
  return <TimeOffBody {...days} onAdd={onlyList ? undefined : onAdd} join={useFromTo()} />
}
