import {IS_ANDROID, IS_IOS} from '@/env'
import {phoneName} from '@/platform/phone-name'

export const FALLBACK_ANDROID = 'Android'
export const FALLBACK_IOS = 'iOS'
export const FALLBACK_WEB = 'Web'

/** By which its owner tells this device from others. */
export function getDeviceName(): string {
  if (IS_ANDROID) return phoneName() || FALLBACK_ANDROID
  if (IS_IOS) return phoneName() || FALLBACK_IOS
  return FALLBACK_WEB
}
