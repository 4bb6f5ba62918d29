import {fetchWithin} from '@/base/fetch-within'
import {MIRVAK_API_URL} from '@/env'
import {logger} from '@/logger'

const MOST = 5
const LIMIT = 6000

/** Whom a new account follows at first, so that its home has something to read. Never fails. */
export async function getSeedFollowDids(ownDid: string): Promise<string[]> {
  try {
    const url = `${MIRVAK_API_URL}/api/v1/suggested-users?seed=true&limit=${MOST}`
    const read = async (response: Response) =>
      response.ok ? (await response.json())?.dids : undefined
    const dids: unknown = await fetchWithin(url, read, {within: LIMIT})
    if (!Array.isArray(dids)) return []
    return dids.filter(did => isDid(did) && did !== ownDid).slice(0, MOST)
  } catch (error) {
    logger.info('onboarding: seed-follow fetch failed', {safeMessage: String(error)})
    return []
  }
}

const isDid = (value: unknown) => typeof value === 'string' && value.startsWith('did:')
