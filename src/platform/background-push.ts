import {registerTaskAsync} from 'expo-notifications/build/registerTaskAsync'
import {defineTask} from 'expo-task-manager'

export interface BackgroundPush {
  data?: Record<string, unknown>
}

const TASK = 'background-push'

/** What the phone hands over: what the sender wrote stands in it as a text. */
interface Payload {
  data?: {dataString?: string}
}

/** Takes every push, whether the app runs or not. To be called as the app starts, before anything draws. */
export function takeBackgroundPushes(take: (push: BackgroundPush) => Promise<void>) {
  defineTask<Payload>(TASK, async ({data}) => take({data: read(data?.data?.dataString)}))
  registerTaskAsync(TASK).catch(() => {})
}

function read(text: string | undefined): BackgroundPush['data'] {
  try {
    return text ? JSON.parse(text) : undefined
  } catch {
    return undefined
  }
}
