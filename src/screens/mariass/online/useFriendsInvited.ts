import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useRef, useState} from 'react'
import type {InviteProgress} from '@/components/people/InvitePage'
import {messageOf} from '@/lib/errors/log'
import type {TableRecord} from '@/lib/mariass/api/tables'
import {sendInvite} from '@/lib/messages/invites'
import {logger} from '@/logger'
import type {Friend} from '@/state/games/start'

/** Asks the friends for whom a table was opened, once, as soon as it has a code. */
export function useFriendsInvited(
  table: TableRecord | null,
  me: string,
  people: readonly Friend[] = [],
): Readonly<Record<string, InviteProgress>> {
  const {t} = useLingui()
  const [states, setStates] = useState<Record<string, InviteProgress>>({})
  const isSent = useRef(false)
  const code = table?.private && table.owner === me ? table.code : undefined

  const ask = async (friend: Friend, into: string) => {
    const show = (state: InviteProgress) => setStates(now => ({...now, [friend.did]: state}))
    show('sending')
    try {
      await sendInvite(friend, {to: 'table', code: into}, t`Come and play Mariass with me`)
      show('sent')
    } catch (error) {
      logger.warn('mariass: invite from games failed', {safeMessage: messageOf(error)})
      show('failed')
    }
  }
  const askAll = useEffectEvent((into: string) => {
    if (isSent.current) return
    isSent.current = true
    for (const friend of people) void ask(friend, into)
  })
  useEffect(() => {
    if (code) askAll(code)
  }, [code])
  return states
}
