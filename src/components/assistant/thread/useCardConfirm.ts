import {useLingui} from '@lingui/react/macro'
import * as Toast from '@/components/Toast'
import type {CardConfirmRequest} from '@/lib/assistant/cards/card'
import {textOf} from '@/lib/errors/texts'
import {confirmCard} from '@/state/assistant/execute'

/** Gives what does what a card proposes and tells people what became of it; false when it did not work. */
export function useCardConfirm() {
  const {t} = useLingui()
  return async (request: CardConfirmRequest, options?: {requestKey?: string}): Promise<boolean> => {
    try {
      const {message} = await confirmCard(request, options)
      Toast.show(message || t`Done.`, {type: 'success'})
      return true
    } catch (error) {
      Toast.showError(error, textOf(error, t`That did not work. Please try again.`))
      return false
    }
  }
}
