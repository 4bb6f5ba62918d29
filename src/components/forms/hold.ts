import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {useNavigation, usePreventRemove} from '@react-navigation/native'
import {useEffect, useState} from 'react'
import {askBeforeChange, whileSamePerson} from '@/base/account-scope'
import {askFirst} from '@/state/shell/ask-first'

/**
 * Holds a page up on its way out, and hands what would go on to `onLeave`. Every page that asks first uses this one:
 * when somebody else has come to the phone, it lets go at once.
 */
export function useHold(isHeld: boolean, onLeave: (go: () => void) => void) {
  const navigation = useNavigation()
  const [isOwners] = useState(whileSamePerson)
  usePreventRemove(isHeld, ({data}) => {
    const go = () => navigation.dispatch(data.action)
    if (isOwners()) onLeave(go)
    else go()
  })
}

/** The open forms that hold something. */
const unsaved = new Set<{waits: boolean}>()

/**
 * While a form holds something, whoever changes the account is asked: unless it `waits` for its writer, who is then
 * asked only before they sign out, which leaves nothing.
 */
export function useAskBeforeChange(isUnsaved: boolean, waits = false) {
  useEffect(() => {
    if (!isUnsaved) return
    const form = {waits}
    unsaved.add(form)
    return () => {
      unsaved.delete(form)
    }
  }, [isUnsaved, waits])
}

askBeforeChange(
  async signsOut =>
    [...unsaved].every(({waits}) => waits && !signsOut) ||
    askFirst({
      title: i18n._(msg`Leave without saving?`),
      message: i18n._(
        msg`A page is still open with something that you have not saved. It will be lost.`,
      ),
      no: i18n._(msg`Stay`),
      yes: i18n._(msg`Leave`),
      isDestructive: true,
    }),
)
