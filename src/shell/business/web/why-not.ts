import {useLingui} from '@lingui/react/macro'
import {MirvakApiError} from '@/lib/api/mirvak/client'
import {logger} from '@/logger'

/** Gives the text that tells why something about a web page was refused. */
export function useWhyNot() {
  const {t} = useLingui()
  return (error: unknown, fallback: string): string => {
    const code = error instanceof MirvakApiError ? error.code : undefined
    const safeMessage = error instanceof Error ? error.message : String(error)
    logger.warn('Pages: refused', {code, safeMessage})
    switch (code) {
      case 'CANNOT_UNPUBLISH_HOME':
        return t`The home page stays on the web for as long as the site does.`
      case 'CANNOT_DELETE_HOME':
        return t`The home page can’t be deleted.`
      case 'NOT_FOUND':
        return t`This page no longer exists.`
      case 'TITLE_INVALID':
        return t`This title can’t be used. Please write another one.`
      case 'NETWORK_ERROR':
        return t`There is no connection. Please try again in a moment.`
      default:
        return fallback
    }
  }
}
