import {useLingui} from '@lingui/react/macro'
import {keeperOf, useStoreHours} from '@/state/bookings/hours/store-hours'
import {type HoursKeeper, useHoursChanges} from '@/state/bookings/hours/useHoursChanges'
import {
  useAvailabilityRulesQuery,
  useCreateAvailabilityMutation,
  useDeleteAvailabilityMutation,
} from '@/state/bookings/queries/services/hours'
import {HoursClocks} from './HoursClocks'
import {HoursGrid} from './HoursGrid'

interface Props {
  query: Query
  keeper: HoursKeeper
  closedText?: string
  sellerDid?: string
}

function Editor({query, keeper, closedText, sellerDid}: Props) {
  const {data, isError, isFetching, refetch} = query
  return (
    <>
      <HoursClocks sellerDid={sellerDid} />
      <HoursGrid
        {...useHoursChanges(keeper)}
        closedText={closedText}
        isLoading={!data && (isFetching || !isError)}
        isError={!data}
        onRetry={() => void refetch()}
      />
    </>
  )
}

type Query = ReturnType<typeof useAvailabilityRulesQuery>

interface WeekProps {
  resourceId: string
  /** Whose shop it is, if it is somebody else's. */
  sellerDid?: string
}

/** When somebody, or something, can be booked. */
export function WeeklyAvailabilityEditor({resourceId, sellerDid}: WeekProps) {
  const query = useAvailabilityRulesQuery(resourceId)
  const create = useCreateAvailabilityMutation()
  const remove = useDeleteAvailabilityMutation()
  const keeper = keeperOf(query, {
    create: input => create.mutateAsync({resourceId, input}),
    remove: ruleId => remove.mutateAsync({resourceId, ruleId}),
  })
  const {t} = useLingui()
  // Without any hours of their own they can be booked when the store is open.
  const closedText = query.data?.length
    ? t({message: 'Off', context: 'A day on which somebody does not work'})
    : t`Like the shop`
  return <Editor query={query} keeper={keeper} closedText={closedText} sellerDid={sellerDid} />
}

/** When a store is open. */
export const StoreWeeklyAvailabilityEditor = ({sellerDid}: {sellerDid?: string}) => (
  <Editor {...useStoreHours(sellerDid)} sellerDid={sellerDid} />
)
