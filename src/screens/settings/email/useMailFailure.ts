import {useLingui} from '@lingui/react/macro'
import {failureOf} from '@/lib/account/login-failure'
import {textOf} from '@/lib/errors/texts'

/** Why the service did not do what a page asked of it; a code has words of its own. */
export function useMailFailure() {
  const {t} = useLingui()
  return (error: unknown, otherwise: string): string =>
    failureOf(error) === 'wrong-code'
      ? t`This code is not right, or it has expired. Please check it, or ask for a new one.`
      : textOf(error, otherwise)
}
