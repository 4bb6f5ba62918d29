import {t} from '@lingui/core/macro'
import {useRequireEmailVerification} from '@/state/account/email/gate'
import {HOLD_FRESH_MS} from '@/state/account/logged-out/gate'
import {type ComposerOpts, openComposerAnywhere} from '@/state/composer/composer'
import {useSession} from '@/state/session'
import {currentAccount} from '@/state/session/current-account'

/** What a guest wanted to write last. */
let wanted: {options: ComposerOpts; at: number} | undefined

currentAccount.subscribe(account => {
  if (!account || !wanted) return
  const {options, at} = wanted
  wanted = undefined
  if (Date.now() - at <= HOLD_FRESH_MS) openComposerAnywhere(options)
})

/**
 * Opens the composer for whoever has an account and may write. Guests sign in first, and find it open
 * after that.
 */
export function useOpenComposer() {
  const {hasSession} = useSession()
  const requireEmailVerification = useRequireEmailVerification()
  const openComposer = (options: ComposerOpts = {}) => {
    wanted = hasSession ? undefined : {options, at: Date.now()}
    const instructions = [t`Confirm your e-mail address first. Then you can post.`]
    requireEmailVerification(openComposerAnywhere, {instructions})(options)
  }
  return {openComposer}
}
