import {useEffect, useEffectEvent, useRef} from 'react'
import type {SigInvite} from '@/lib/voz/table/invite'
import {useSendInvites} from './useSendInvites'
import type {VozTableHook} from './useSigTable'

/** Asks the people for whom the table was opened, once, and only to a table of one's own. */
export function useInviteTo(
  dids: string[] | undefined,
  {table, ready}: VozTableHook,
  me: string | null,
  onSent: (invites: SigInvite[]) => void,
) {
  const sendInvites = useSendInvites()
  const isSent = useRef(false)
  const isOwn = ready && !!table && table.private && !!me && table.owner === me
  const send = useEffectEvent(async () => {
    if (isSent.current || !dids?.length || !table) return
    isSent.current = true
    const sent = await sendInvites(table.code, dids)
    if (sent) onSent(sent)
  })
  useEffect(() => {
    if (isOwn) void send()
  }, [isOwn])
}
