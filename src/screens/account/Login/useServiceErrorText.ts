import {useLingui} from '@lingui/react/macro'
import {failureOf} from '@/lib/account/login-failure'
import {cleanError} from '@/lib/errors/texts'

/** The one line that tells why a hosting service did not do its part. */
export function useServiceErrorText() {
  const {t} = useLingui()
  return (error: unknown): string => {
    switch (failureOf(error)) {
      case 'unreachable':
        return t`We can’t reach this service. Check your connection and try again.`
      case 'trouble':
        return t`The service is having trouble. Please try again in a moment.`
      default:
        return cleanError(error)
    }
  }
}
