import {logger} from '@/logger'
import {type DevicePushToken, getDevicePushToken} from '@/platform/push'

let hasFailed = false

/**
 * The phone's address for pushes. A build without the push service's file has none: the log says so once,
 * and everything else goes on.
 */
export async function readDeviceToken(): Promise<DevicePushToken | undefined> {
  try {
    return await getDevicePushToken()
  } catch (error) {
    if (!hasFailed) logger.error('Failed to get push token for Mirvak', {error: String(error)})
    hasFailed = true
    return undefined
  }
}
