/*
 * Asks the server for accounts to follow and reduces failure, a bad status, a malformed body or a
 * timeout to an empty list.
 */
import {MIRVAK_API_URL} from '@/env'
import {logger} from '@/logger'

const MOST = 5
const LIMIT = 6000

/** Whom a new account follows at first, so that its home has something to read. Never fails. */
export async function getSeedFollowDids(ownDid: string): Promise<string[]> {
  const request = new AbortController()
  // The timer is cleared only in finally, so the limit covers reading the body too, not just the
  // wait for the headers.
  const timer = setTimeout(() => request.abort(), LIMIT)
  try {
    const url = `${MIRVAK_API_URL}/api/v1/suggested-users?seed=true&limit=${MOST}`
    const response = await fetch(url, {signal: request.signal})
    const dids = response.ok ? (await response.json())?.dids : undefined
    if (!Array.isArray(dids)) return []
    // One's own DID goes before the cut: five answers with it among them leave four.
    return dids.filter(did => isDid(did) && did !== ownDid).slice(0, MOST)
  } catch (error) {
    logger.info('onboarding: seed-follow fetch failed', {safeMessage: String(error)})
    return []
  } finally {
    clearTimeout(timer)
  }
}

const isDid = (value: unknown) => typeof value === 'string' && value.startsWith('did:')
