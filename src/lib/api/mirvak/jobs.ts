import {flag, or, record, text} from '@/atproto/lexicon/read'
import {getMirvakApiClient, unwrap, withQuery} from './client'
import {idInPath} from './commerce/request'
import {readRows} from './rows'

/** What there is to do for an order, in the order in which it is done. */
export const DUTIES = ['prep', 'packing', 'delivery', 'cash_collection'] as const
export type Duty = (typeof DUTIES)[number]

export const isDuty = (value: unknown): value is Duty => DUTIES.includes(value as Duty)

export type JobStatus =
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

const job = record<Job>({
  id: text,
  orderId: text,
  sellerDid: text,
  storeName: text,
  assignedName: text,
  isCod: or(flag, false),
  duty: value => (isDuty(value) ? value : undefined),
  status: or(text, ''),
})

const PATH = '/api/v1/jobs'
const place = (id: string) => `${PATH}/${idInPath(id)}`

/** Those of the account itself, in any of the statuses, which are joined by commas. */
export async function listMyJobs(status: string, limit: number, client = getMirvakApiClient()) {
  const data = unwrap(
    await client.get<{jobs?: unknown}>(withQuery(`${PATH}/mine`, {status, limit})),
  )
  return readRows<Job>(data?.jobs ?? [], ['id', 'orderId']).map(row => job(row) as Job)
}

export async function acceptJob(id: string, client = getMirvakApiClient()) {
  unwrap(await client.post(`${place(id)}/accept`, {}))
}

export async function handBackJob(id: string, reason?: string, client = getMirvakApiClient()) {
  unwrap(await client.post(`${place(id)}/hand-back`, {reason}))
}
