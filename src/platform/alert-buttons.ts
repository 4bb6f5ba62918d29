import {whileSamePerson} from '@/base/account-scope'
import type {AlertButton, AlertOptions} from './alert'

/**
 * An alert stays open when somebody else comes to the phone, by a notification for example. Whatever they
 * press then is a no: they were not asked.
 */
export function forWhoIsAsked(buttons: AlertButton[], options: AlertOptions = {}): AlertButton[] {
  const isAsked = whileSamePerson()
  const cancel = buttons.find(({style}) => style === 'cancel')
  const decline = cancel ? cancel.onPress : options.onDismiss
  return buttons.map(button => {
    const {onPress, style} = button
    if (!onPress || style === 'cancel') return button
    return {...button, onPress: () => (isAsked() ? onPress() : decline?.())}
  })
}
