import type {I18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import * as Toast from '@/components/Toast'
import {logger} from '@/logger'
import {openShareSheet} from '@/platform/share-sheet'

type Shared = 'shared' | 'dismissed' | 'failed'

export const shareMessage = (i18n: I18n, storeName: string, link: string) =>
  i18n._(msg`${storeName} is open: ${link}`)

export async function shareLink(message: string, url: string): Promise<Shared> {
  try {
    return (await openShareSheet({message, url})) ? 'shared' : 'dismissed'
  } catch (error) {
    logger.warn('Mirvak: the share sheet failed', {error})
    return 'failed'
  }
}

/** Hands the address of the seller's own shop on. */
export async function shareMyShop(i18n: I18n, storeName: string, link: string): Promise<Shared> {
  const outcome = await shareLink(shareMessage(i18n, storeName, link), link)
  if (outcome === 'failed') {
    Toast.show(i18n._(msg`Your shop could not be shared.`), {type: 'error'})
  }
  return outcome
}
