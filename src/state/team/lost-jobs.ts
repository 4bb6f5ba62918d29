import {i18n} from '@lingui/core'
import {msg, plural} from '@lingui/core/macro'
import type {Query, QueryClient} from '@tanstack/react-query'
import {registerAccountReset} from '@/base/account-scope'
import {kindOf} from '@/lib/errors/kinds'
import {getOrder} from '@/lib/orders/api/orders'
import {statusesOf} from '@/lib/orders/statuses'
import {isolated} from '@/lib/strings/text'
import type {Job} from '@/lib/team/api/jobs'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {whileSignedIn} from '@/state/cache/toggle'
import {tellNoticed} from '@/state/shell/noticed'
import {COMMERCE_QUERY_KEYS} from '@/state/trade/queries/keys'

/** The first element of the keys of all lists of jobs. */
export const JOBS = 'mirvak-jobs'

/** The jobs whose end their helper knows: by a press of their own, or since it was told. Two lists can lack one job. */
const known = new Set<string>()
registerAccountReset('jobs that are over', () => known.clear())

/** Sends what ends these jobs. Where that is refused, the helper still has them. */
export async function endsByOwnPress<T>(jobIds: string[], send: () => Promise<T>): Promise<T> {
  for (const id of jobIds) known.add(id)
  try {
    return await send()
  } catch (error) {
    if (kindOf(error) === 'refused') for (const id of jobIds) known.delete(id)
    throw error
  }
}

const DONE = statusesOf(['done'])
const PREPARED = ['ready', ...statusesOf(['way', 'done'])]

/** An order that goes on ends what was to do on it: nothing is lost then. */
const isFinished = ({duty}: Job, {status}: CommerceOrder) =>
  (duty === 'prep' || duty === 'packing' ? PREPARED : DONE).includes(status)

/** Somebody else has these jobs now, or nobody: whoever has looked at one, and may be at work on it, is told. */
export async function tellLost(queryClient: QueryClient, jobs: readonly Job[]) {
  const lost = jobs.filter(({id}) => !known.has(id))
  if (!lost.length) return
  // What is on its way lacks them already.
  const isIdle = ({state}: Query) => state.fetchStatus === 'idle'
  void queryClient.invalidateQueries({queryKey: [JOBS], predicate: isIdle})
  for (const {id} of lost) known.add(id)
  const isHere = whileSignedIn()
  const found = await Promise.all(
    lost.map(async job => {
      const {orderId} = job
      const seen = queryClient.getQueryData<CommerceOrder>([COMMERCE_QUERY_KEYS.order, orderId])
      if (!seen) return []
      // As it was seen, it may not have gone on yet.
      const order = isFinished(job, seen) ? seen : await getOrder(orderId).catch(() => seen)
      return isFinished(job, order) ? [] : [isolated(`#${seen.orderNumber ?? orderId}`)]
    }),
  )
  const numbers = new Set(found.flat())
  const count = numbers.size
  if (!count || !isHere()) return
  const which = [...numbers].join(i18n._(msg`, `))
  const words = msg`${plural(count, {one: `You no longer have the job for order ${which}`, other: `You no longer have the jobs for orders ${which}`})}`
  tellNoticed(i18n._(words), false, {type: 'warning', duration: 8000})
}
