import {BackgroundNotificationHandler} from '@/platform/background-notifications'
import {getBadgeCount, setBadgeCount} from '@/platform/push'

/** The number at the app's icon is kept twice: for the phone, and for what arrives in the background. */
async function write(count: number) {
  await BackgroundNotificationHandler.setBadgeCountAsync(count)
  await setBadgeCount(count)
}

export async function decrementBadgeCount(by: number) {
  await write(Math.max(0, (await getBadgeCount()) - by))
}

export const resetBadgeCount = () => write(0)
