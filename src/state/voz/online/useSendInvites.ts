import {useLingui} from '@lingui/react/macro'
import {useRef} from 'react'
import {messageOf} from '@/lib/errors/log'
import {sendSigInvites} from '@/lib/voz/api/invites'
import type {SigInvite} from '@/lib/voz/table/invite'
import {tooManyWords} from '@/lib/voz/table/invite-words'
import {logger} from '@/logger'
import {randomUUID} from '@/platform/random'
import * as Toast from '@/state/shell/toasts'

/** Asks people to a table. Gives the invites; where none went out, the player is told why. */
export function useSendInvites() {
  const {t, i18n} = useLingui()
  /** The same people again, after an answer that was lost, are not asked twice. */
  const request = useRef({for: '', key: ''})
  return async (code: string, dids: string[]): Promise<SigInvite[] | undefined> => {
    const asked = [code, ...dids].join()
    if (request.current.for !== asked) request.current = {for: asked, key: randomUUID()}
    try {
      return await sendSigInvites(code, dids, request.current.key)
    } catch (error) {
      logger.warn('sig: invites not sent', {safeMessage: messageOf(error)})
      const words = tooManyWords(error, i18n._.bind(i18n))
      Toast.showError(error, words ?? t`The invites were not sent. Try again.`)
    }
  }
}
