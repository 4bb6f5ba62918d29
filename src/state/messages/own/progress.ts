import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'

/** How far each upload is, from 0 to 1, by the id that its message has while it is sent. */
const progress = createStore<Readonly<Record<string, number>>>({})

export function setChatUploadProgress(tempId: string, fraction: number | null) {
  progress.set(now => {
    const {[tempId]: before, ...others} = now
    if (fraction === null) return before === undefined ? now : others
    return before === fraction ? now : {...now, [tempId]: fraction}
  })
}

export const useChatUploadProgress = (tempId: string): number | undefined =>
  progress.useValue(now => now[tempId])

registerAccountReset('chat uploads', () => progress.set({}))
