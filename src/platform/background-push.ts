import {registerTaskAsync} from 'expo-notifications/build/registerTaskAsync'
import {defineTask} from 'expo-task-manager'

export interface BackgroundPush {
  data?: Record<string, unknown>
}

const TASK = 'background-push'

/** What the phone hands over: the sender's fields, or one text that holds them all. */
interface Payload {
  data?: {dataString?: string | null; [field: string]: unknown}
}

/** Takes every push, whether the app runs or not. To be called as the app starts, before anything draws. */
export function takeBackgroundPushes(take: (push: BackgroundPush) => Promise<void>) {
  defineTask<Payload>(TASK, async ({data}) => take({data: data?.data && read(data.data)}))
  registerTaskAsync(TASK).catch(() => {})
}

function read({dataString, ...fields}: NonNullable<Payload['data']>): BackgroundPush['data'] {
  try {
    const sent: unknown = JSON.parse(dataString ?? '')
    if (typeof sent === 'object' && sent) return sent as Record<string, unknown>
  } catch {}
  return fields
}
