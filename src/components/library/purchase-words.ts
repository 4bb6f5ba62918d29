/*
 * Turns the state of a shelf entry into the words and the tone of its action, through a function
 * that a hook returns so the words follow the app's language.
 */
import {useLingui} from '@lingui/react/macro'
import type {ShelfEntry} from '@/lib/library/shelf'

interface ActionCopy {
  /** What a press does. */
  label: string
  note?: string
  hint: string
  tone: 'primary' | 'plain' | 'negative'
}

/** The words of a bought thing, by what can be done with it. */
export function useActionCopy() {
  const {t} = useLingui()
  const actionCopy = (state: ShelfEntry['state'], kind: string): ActionCopy => {
    if (state === 'readable')
      return {label: t`Read`, hint: t`Opens it in the reader`, tone: 'primary'}
    if (state === 'file') {
      return {
        label: kind ? t`Open the ${kind}` : t`Open the file`,
        note: t`Opens outside the app`,
        hint: t`Asks before it leaves the app`,
        tone: 'plain',
      }
    }
    // Takes every state but the two above, so a new state needs its own branch before this one.
    return {
      label: t`See the order`,
      note: t`The download has expired`,
      hint: t`Opens the order`,
      tone: 'negative',
    }
  }
  return {actionCopy}
}
