import {
  type AvailabilityRule,
  type Between,
  createAvailability,
  createException,
  createStoreAvailability,
  createStoreException,
  type DateException,
  deleteAvailability,
  deleteException,
  deleteStoreAvailability,
  deleteStoreException,
  type ExceptionInput,
  listAvailability,
  listExceptions,
  listStoreAvailability,
  listStoreExceptions,
  type RuleInput,
} from '@/lib/bookings/api/resources/hours'
import {STALE} from '@/state/queries'
import {useCommerceMutation, useCommerceQuery} from '@/state/trade/queries/hooks'
import {anew, surelyGone, surelyMade, useSureCreation} from '@/state/trade/queries/sure'
import {FREE_TIMES, OPEN_WEEKDAYS, QK, storeKeys} from './keys'

const WHEN = {staleTime: STALE.MINUTES.ONE, isOwn: true}

export const useAvailabilityRulesQuery = (resourceId = '') =>
  useCommerceQuery(QK.resources.availability(resourceId), () => listAvailability(resourceId), {
    ...WHEN,
    enabled: resourceId,
  })

export const useExceptionsQuery = (resourceId = '', range: Between = {}) =>
  useCommerceQuery(
    QK.resources.exceptions(resourceId, range),
    () => listExceptions(resourceId, range),
    {...WHEN, enabled: resourceId},
  )

/** Without a seller: the own store's. */
export const useStoreAvailabilityQuery = (sellerDid?: string) =>
  useCommerceQuery(
    [...storeKeys.availability(), sellerDid ?? null],
    () => listStoreAvailability(sellerDid),
    WHEN,
  )

export const useStoreExceptionsQuery = (params: Between & {sellerDid?: string} = {}) =>
  useCommerceQuery(
    [...storeKeys.exceptions(params), params.sellerDid ?? null],
    () => listStoreExceptions(params),
    WHEN,
  )

const isSameRange =
  ({weekday, startTime, endTime}: RuleInput) =>
  (rule: AvailabilityRule) =>
    rule.weekday === weekday && rule.startTime === startTime && rule.endTime === endTime

/** Whatever changes when somebody works changes when they can be booked. */
const hoursOf = ({resourceId}: {resourceId: string}) => [
  QK.resources.availability(resourceId),
  FREE_TIMES,
  OPEN_WEEKDAYS,
]

export const useCreateAvailabilityMutation = () =>
  useCommerceMutation(
    ({resourceId, input}: {resourceId: string; input: RuleInput}) =>
      surelyMade(
        () => createAvailability(resourceId, input),
        async () => {
          const rule = (await listAvailability(resourceId)).find(isSameRange(input))
          return rule && {rule, warning: null}
        },
      ),
    hoursOf,
  )

export const useDeleteAvailabilityMutation = () =>
  useCommerceMutation(
    surelyGone(({resourceId, ruleId}: {resourceId: string; ruleId: string}) =>
      deleteAvailability(resourceId, ruleId),
    ),
    hoursOf,
  )

export const exceptionsOf = (resourceId: string) => ['resources', 'exceptions', resourceId]
const daysOffOf = ({resourceId}: {resourceId: string}) => [
  exceptionsOf(resourceId),
  FREE_TIMES,
  OPEN_WEEKDAYS,
]

/** As instants: a backend writes them in its own way. */
const isSameTime =
  ({startsAt, endsAt}: ExceptionInput) =>
  (one: DateException) =>
    Date.parse(one.startsAt) === Date.parse(startsAt) &&
    Date.parse(one.endsAt) === Date.parse(endsAt)

interface NewException {
  resourceId: string
  input: ExceptionInput
}

export const useCreateExceptionMutation = () =>
  useCommerceMutation(
    ({resourceId, input}: NewException) => createException(resourceId, input),
    daysOffOf,
  )

/** For the form that adds days off. */
export function useSureCreateExceptionMutation(resourceId: string) {
  const {mutateAsync: remove} = useDeleteExceptionMutation()
  return useSureCreation(
    'days off',
    useCreateExceptionMutation(),
    async ({input}) => (await listExceptions(resourceId)).find(isSameTime(input)),
    anew(({id: exceptionId}) => remove({resourceId, exceptionId})),
    daysOffOf({resourceId}),
  )
}

export const useDeleteExceptionMutation = () =>
  useCommerceMutation(
    ({resourceId, exceptionId}: {resourceId: string; exceptionId: string}) =>
      deleteException(resourceId, exceptionId),
    daysOffOf,
  )

const STORE_HOURS = [storeKeys.availability(), FREE_TIMES, OPEN_WEEKDAYS]
export const ALL_STORE_EXCEPTIONS = ['store', 'exceptions']
const STORE_EXCEPTIONS = [ALL_STORE_EXCEPTIONS, FREE_TIMES, OPEN_WEEKDAYS]

export const useCreateStoreAvailabilityMutation = () =>
  useCommerceMutation(
    (rule: RuleInput) =>
      surelyMade(
        () => createStoreAvailability(rule),
        async () => (await listStoreAvailability()).find(isSameRange(rule)),
      ),
    STORE_HOURS,
  )

export const useDeleteStoreAvailabilityMutation = () =>
  useCommerceMutation(
    surelyGone((id: string) => deleteStoreAvailability(id)),
    STORE_HOURS,
  )

export const useCreateStoreExceptionMutation = () =>
  useCommerceMutation((input: ExceptionInput) => createStoreException(input), STORE_EXCEPTIONS)

/** For the form that closes a store. */
export function useSureCreateStoreExceptionMutation() {
  const {mutateAsync: remove} = useDeleteStoreExceptionMutation()
  return useSureCreation(
    'closed days',
    useCreateStoreExceptionMutation(),
    async input => (await listStoreExceptions()).find(isSameTime(input)),
    anew(({id}) => remove(id)),
    STORE_EXCEPTIONS,
  )
}

export const useDeleteStoreExceptionMutation = () =>
  useCommerceMutation((id: string) => deleteStoreException(id), STORE_EXCEPTIONS)
