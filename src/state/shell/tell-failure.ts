import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {useState} from 'react'
import {whileSamePerson} from '@/base/account-scope'
import {useIsHere} from '@/base/useIsHere'
import {isCancelledError} from '@/lib/errors/kinds'
import {cleanError} from '@/lib/errors/texts'
import {useIsInSight} from './in-sight'
import {showNotice} from './notices'
import * as Toast from './toasts'

interface Left {
  title: string
  /** Opens the page again. */
  open: () => void
}

/** Tells people what has failed after they left it, with a way back. */
export async function tellLeft(words: string, {title, open}: Left) {
  const back = {key: 'back', label: i18n._(msg`Back to it`), tone: 'strong'} as const
  const close = {key: 'close', label: i18n._(msg`Close`)}
  if ((await showNotice({title, body: words, actions: [back, close]})) === 'back') open()
}

/**
 * Tells why something failed: by `show` while the page is in sight, else to whoever has gone on from it.
 * A form that draws its error itself has no `show`.
 */
export function useTellFailure(show?: (words: string) => void, left?: Left) {
  const isHere = useIsHere()
  const isInSight = useIsHere(useIsInSight())
  const [isOwners] = useState(whileSamePerson)
  const fail = (...failure: Parameters<typeof Toast.showError>) => {
    const [error, words = cleanError(error)] = failure
    if (isCancelledError(error) || !isOwners()) return
    if (isInSight()) show?.(words)
    else if (left) void tellLeft(words, left)
    else Toast.showError(...failure)
  }
  return {isHere, isInSight, fail}
}
