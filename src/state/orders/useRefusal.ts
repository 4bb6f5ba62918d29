import {textOf} from '@/lib/errors/texts'
import {saleRefusal, useRefusalWords} from '@/state/orders/queries/sales/actions'
import * as Toast from '@/state/shell/toasts'

/** For those who build on the backend, not for people. */
const RULE = /^cannot /i

/** Why an order could not be moved on, as a text: in the backend's words where it has some for people. */
export function useRefusal() {
  const words = useRefusalWords()
  return (error: unknown, otherwise: string) => {
    const word = saleRefusal(error)
    const told = textOf(error, '')
    if (told && word !== 'offline' && !RULE.test(told)) return told
    return word === 'failed' ? otherwise : words[word]
  }
}

/** The same as a toast. */
export function useTellRefusal() {
  const refusalOf = useRefusal()
  return (error: unknown, otherwise: string) => Toast.showError(error, refusalOf(error, otherwise))
}
