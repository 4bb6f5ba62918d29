import {logger} from '@/logger'
import {secretStore} from '@/platform/secret-store'
import {settleWithin} from '@/platform/settle'
import type {PersistedState, SessionAccount} from './schema'

type Session = PersistedState['session']

/**
 * The accounts' tokens lie in storage that the phone's keystore protects, by DID, and never in the
 * text of the root record. These functions take them out of it and put them back.
 */
const key = (did: string) => `session-tokens:${did}`

/** A keystore that hangs must not hold up the start: the account then has to sign in again. */
const READ_LIMIT = 4000

/** What the protected storage is known to hold. What could not be read is not in it, and stays. */
const known = new Map<string, string>()

const tokensOf = ({accessJwt, refreshJwt}: SessionAccount) =>
  accessJwt || refreshJwt ? JSON.stringify({accessJwt, refreshJwt}) : undefined

const withoutTokens = ({accessJwt: _, refreshJwt: __, ...account}: SessionAccount) => account

export function stripTokens({accounts, currentAccount, ...rest}: Session): Session {
  return {
    ...rest,
    accounts: accounts.map(withoutTokens),
    currentAccount: currentAccount && withoutTokens(currentAccount),
  }
}

/** Any text that may hold tokens, whether or not it can be read as a record. */
export function hideTokens(text: string): string {
  return text.replace(/("(?:accessJwt|refreshJwt)"\s*:\s*")[^"]*/g, '$1')
}

async function load(did: string): Promise<Pick<SessionAccount, 'accessJwt' | 'refreshJwt'>> {
  const text = await settleWithin(READ_LIMIT, secretStore.getItem(key(did)), undefined)
  if (text === undefined) logger.error('persisted state: failed reading tokens')
  if (!text) return {}
  try {
    const {accessJwt, refreshJwt} = JSON.parse(text)
    if (![accessJwt, refreshJwt].every(token => typeof token === 'string')) throw new TypeError()
    known.set(did, text)
    return {accessJwt, refreshJwt}
  } catch {
    logger.error('persisted state: stored tokens are damaged')
    return {}
  }
}

/** Gives the accounts their tokens. An account that still carries its own keeps them. */
export async function joinTokens(session: Session): Promise<Session> {
  const accounts = await Promise.all(
    session.accounts.map(async account =>
      tokensOf(account) ? account : {...account, ...(await load(account.did))},
    ),
  )
  const did = session.currentAccount?.did
  return {...session, accounts, currentAccount: accounts.find(account => account.did === did)}
}

/** Brings the protected storage in step with the accounts: `before` are those of the last record. */
export async function saveTokens(before: Session, now: Session) {
  const wanted = new Map(now.accounts.map(account => [account.did, tokensOf(account)]))
  const gone = before.accounts.filter(({did}) => !wanted.has(did)).map(({did}) => did)
  for (const did of gone) wanted.set(did, undefined)
  for (const [did, text] of wanted) {
    if (text === known.get(did) && !gone.includes(did)) continue
    try {
      if (text) {
        await secretStore.setItem(key(did), text)
        known.set(did, text)
      } else {
        await secretStore.removeItem(key(did))
        known.delete(did)
      }
    } catch (e) {
      logger.error('persisted state: failed writing tokens', {safeMessage: String(e)})
    }
  }
}
