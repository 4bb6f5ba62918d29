import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useRef} from 'react'
import {messageOf} from '@/lib/errors/log'
import {sendSigInvites} from '@/lib/voz/api/invites'
import type {SigInvite} from '@/lib/voz/table/invite'
import {tooManyWords} from '@/lib/voz/table/invite-words'
import {logger} from '@/logger'
import * as Toast from '@/state/shell/toasts'
import type {VozTableHook} from '@/state/voz/online/useSigTable'

/** Asks the people for whom the table was opened, once, and only to a table of one's own. */
export function useInviteTo(
  dids: string[] | undefined,
  {table, ready}: VozTableHook,
  me: string | null,
  onSent: (invites: SigInvite[]) => void,
) {
  const {t, i18n} = useLingui()
  const isSent = useRef(false)
  const isOwn = ready && !!table && table.private && !!me && table.owner === me
  const send = useEffectEvent(async () => {
    if (isSent.current || !dids?.length || !table) return
    isSent.current = true
    try {
      onSent(await sendSigInvites(table.code, dids))
    } catch (error) {
      logger.warn('sig: invites not sent', {safeMessage: messageOf(error)})
      const words = tooManyWords(error, i18n._.bind(i18n))
      Toast.showError(error, words ?? t`The invites were not sent. Try again.`)
    }
  })
  useEffect(() => {
    if (isOwn) void send()
  }, [isOwn])
}
