import {flag, having, id, list, need, or, row, text} from '@/atproto/lexicon/read'
import {getMirvakApiClient, unwrap, withQuery} from '@/lib/api/mirvak/client'
import {idInPath} from '@/lib/api/mirvak/request'
import {type Duty, isDuty} from '@/lib/team/duty'

type JobStatus =
  'assigned' | 'accepted' | 'done' | 'handed_back' | 'cancelled' | 'needs_owner' | (string & {})

/** One duty of an order in the hands of somebody who helps out in the store. */
export interface Job {
  id: string
  orderId: string
  /** The store. */
  sellerDid?: string
  storeName?: string
  /** Who was given it. */
  assignedName?: string
  /** The order is paid when it arrives. */
  isCod: boolean
  duty?: Duty
  status: JobStatus
}

const readJob = row<Job>({
  id: need(id),
  orderId: need(id),
  sellerDid: text,
  storeName: text,
  assignedName: text,
  isCod: or(flag, false),
  duty: value => (isDuty(value) ? value : undefined),
  status: or(text, ''),
})

const PATH = '/api/v1/jobs'
const place = (id: string) => `${PATH}/${idInPath(id)}`

const readJobs = having({jobs: or(list(readJob), [])})

/** Those of the account itself, in any of the statuses, which are joined by commas. */
export async function listMyJobs(
  status: string,
  limit: number,
  orderId?: string,
  client = getMirvakApiClient(),
) {
  const path = withQuery(`${PATH}/mine`, {status, limit, ...(orderId && {orderId})})
  return unwrap(await client.get(path), readJobs).jobs
}

/** Those of a store, for whoever runs it. Without a store: one's own. */
export async function listStoreJobs(
  sellerDid: string | undefined,
  status: string,
  limit: number,
  orderId?: string,
  client = getMirvakApiClient(),
) {
  const of = {...(sellerDid && {sellerDid}), ...(orderId && {orderId})}
  const path = withQuery(`${PATH}/store`, {status, limit, ...of})
  return unwrap(await client.get(path), readJobs).jobs
}

/** What somebody who helps out does in a store. */
export interface StoreDuty {
  resourceId: string
  duty: Duty
  isActive: boolean
}

const readStoreDuty = row<StoreDuty>({
  resourceId: need(id),
  duty: need(value => (isDuty(value) ? value : undefined)),
  isActive: or(flag, false),
})

export async function listStoreDuties(sellerDid?: string, client = getMirvakApiClient()) {
  const path = withQuery(`${PATH}/duties`, {...(sellerDid && {sellerDid})})
  return unwrap(await client.get(path), having({duties: or(list(readStoreDuty), [])})).duties
}

export async function acceptJob(id: string, client = getMirvakApiClient()) {
  unwrap(await client.post(`${place(id)}/accept`, {}))
}

export async function handBackJob(id: string, reason?: string, client = getMirvakApiClient()) {
  unwrap(await client.post(`${place(id)}/hand-back`, {reason}))
}

export async function completeJob(id: string, client = getMirvakApiClient()) {
  const readDone = or(having({awaitingCashConfirmation: flag}), {awaitingCashConfirmation: false})
  const data = unwrap(await client.post(`${place(id)}/complete`, {}), readDone)
  /** The owner has to say first that the money is there. */
  return {awaitingCashConfirmation: data.awaitingCashConfirmation === true}
}

export interface DutyAssignment {
  orderId: string
  duty: Duty
  /** Who is to do it. */
  resourceId: string
}

export async function assignOrderDuty(given: DutyAssignment, client = getMirvakApiClient()) {
  unwrap(await client.post(`${PATH}/assign`, given))
}

export async function setResourceDuties(
  resourceId: string,
  duties: readonly Duty[],
  client = getMirvakApiClient(),
) {
  unwrap(await client.put(`${PATH}/duties/${idInPath(resourceId)}`, {duties}))
}
