import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {cancelSigInvite} from '@/lib/voz/api/invites'
import {tooManyWords} from '@/lib/voz/table/invite-words'
import * as Toast from '@/state/shell/toasts'

/** Takes invites back. Each one goes at once, and is there again if nobody could be told. */
export function useTakeBackInvite() {
  const {t, i18n} = useLingui()
  const [takingBack, setTakingBack] = useState<ReadonlySet<string>>(new Set())
  const takeBack = async (id: string) => {
    setTakingBack(ids => new Set(ids).add(id))
    try {
      await cancelSigInvite(id)
    } catch (error) {
      setTakingBack(ids => new Set([...ids].filter(one => one !== id)))
      const words = tooManyWords(error, i18n._.bind(i18n))
      Toast.showError(error, words ?? t`The invite could not be withdrawn`)
    }
  }
  return {takingBack, takeBack}
}
