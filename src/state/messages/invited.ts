import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import {messageOf} from '@/lib/errors/log'
import {type Invite, sendInvite} from '@/lib/messages/invites'
import {logger} from '@/logger'
import {randomUUID} from '@/platform/random'

type InviteProgress = 'sending' | 'sent' | 'failed'

interface Sent {
  progress: InviteProgress
  /** The same for each try: whose answer got lost has the message all the same, and has it once. */
  clientId: string
}

/** Who was asked to which table or live, wherever that was done. */
const invited = createStore<ReadonlyMap<string, Sent>>(new Map())

registerAccountReset('invites', () => invited.set(new Map()))

const keyOf = (invite: Invite, did: string) =>
  [invite.to, invite.to === 'live' ? invite.streamId : invite.code, did].join(' ')

/** Asks somebody, once; a refused invite can be sent again. Tells whether it has arrived, or is on its way. */
export async function inviteOnce(
  person: {did: string; convoId?: string},
  invite: Invite,
  words: string,
): Promise<boolean> {
  const key = keyOf(invite, person.did)
  const before = invited.get().get(key)
  if (before && before.progress !== 'failed') return true
  const clientId = before?.clientId ?? randomUUID()
  const show = (progress: InviteProgress) =>
    invited.set(all => new Map(all).set(key, {progress, clientId}))
  show('sending')
  try {
    await sendInvite(person, invite, words, clientId)
    show('sent')
    return true
  } catch (error) {
    logger.warn('live: invite failed', {safeMessage: messageOf(error)})
    show('failed')
    return false
  }
}

/** How far the invites to one table or live are, by the person. */
export function useInviteProgress(invite: Invite) {
  const all = invited.useValue()
  return (did: string) => all.get(keyOf(invite, did))?.progress
}
