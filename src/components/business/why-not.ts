import {useLingui} from '@lingui/react/macro'
import * as Toast from '@/components/Toast'
import {MirvakApiError} from '@/lib/api/mirvak/client'
import {logger} from '@/logger'
import {isShopAgeRefusal} from '@/state/age/dob-gate'

/** Gives the text that tells why something about a project was refused. */
export function useWhyNot() {
  const {t} = useLingui()
  return (error: unknown, fallback: string): string => {
    const code = error instanceof MirvakApiError ? error.code : undefined
    const safeMessage = error instanceof Error ? error.message : String(error)
    logger.warn('Project sheet: refused', {code, safeMessage})
    if (isShopAgeRefusal(error)) return t`Selling is for people aged 18 and over.`
    switch (code) {
      case 'ROOMS_BOOKED':
        return t`Guests have booked more of these rooms than you want to keep. Until they have left, you can close single rooms on some days.`
      case 'ROOM_TYPE_BOOKED':
        return t`Guests have booked this kind of room. Archive it among your services: they keep theirs, and nobody else can book it.`
      case 'ROOM_TYPE_LIMIT':
        return t`You have as many kinds of room as one place can have.`
      case 'PROJECT_HOLDS_FIRST_STORE':
        return t`This project holds your first shop, so it stays for as long as your account does.`
      case 'PROJECT_STORE_NOT_EMPTY':
        return t`Its shop still has things on sale. Remove them first.`
      case 'NETWORK_ERROR':
        return t`There is no connection. Please try again in a moment.`
      default:
        return fallback
    }
  }
}

/** What a form says once it was saved, or was not. */
export function useSaved(onDone: () => void) {
  const {t} = useLingui()
  const whyNot = useWhyNot()
  return {
    ok() {
      Toast.show(t`Saved`, {type: 'success'})
      onDone()
    },
    fail: (error: unknown) =>
      Toast.showError(error, whyNot(error, t`The change was not saved. Please try again.`)),
  }
}
