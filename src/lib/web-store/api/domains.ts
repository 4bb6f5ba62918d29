import {isRecord, someText} from '@/base/values'
import {apiCall, idInPath} from '@/lib/api/mirvak/request'
import {COMMERCE} from '@/lib/trade/api/request'

/** A name of the seller's own on which the web store answers, once its records are in place. */
export interface CustomDomain {
  id: string
  domain: string
  /** "pending", "dns_verified", "ssl_provisioning", "active", "failed", or one that is new here. */
  status: string
  /** What the record that proves whose name it is must hold. */
  verificationToken?: string
  failureReason?: string
}

const PATH = `${COMMERCE}/domains`

function readDomain(row: unknown): CustomDomain[] {
  const {id, domain, status, verificationToken, failureReason} = isRecord(row) ? row : {}
  if (!id || !someText(domain)) return []
  return [
    {
      id: String(id),
      domain: String(domain),
      status: someText(status) ?? '',
      verificationToken: someText(verificationToken),
      failureReason: someText(failureReason),
    },
  ]
}

export async function listDomains(): Promise<CustomDomain[]> {
  const rows = await apiCall('GET', PATH)
  return Array.isArray(rows) ? rows.flatMap(readDomain) : []
}

export async function addDomain(input: {domain: string; requestKey?: string}) {
  const [made] = readDomain(await apiCall('POST', PATH, input))
  return made
}

/** Has the records looked up. What came of it stands in the next list. */
export async function verifyDomain(id: string): Promise<void> {
  await apiCall('POST', `${PATH}/${idInPath(id)}/verify`)
}

export async function removeDomain(id: string): Promise<void> {
  await apiCall('DELETE', `${PATH}/${idInPath(id)}`)
}
