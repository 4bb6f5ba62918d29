import {LAYOUT} from '@/lib/notifications/push/layout'
import {logger} from '@/logger'
import {openFastStore} from '@/platform/fast-store'
import {getPushPermission, requestPushPermission} from '@/platform/push'
import {readDeviceToken} from '@/state/notifications/push/token'
import {showNotice} from '@/state/shell/notices'

const offered = openFastStore('mirvak_v1_push_pre_prompt')
let isUnderWay = false

export const wasOffered = (did: string) => offered.get(did) === 'true'

/** For tests, which begin anew within one run. */
export function resetPushPrePrompt() {
  offered.removeAll()
  isUnderWay = false
}

interface Offer {
  did: string | undefined
  register: (token: string) => void
  words: {title: string; body: string; turnOn: string; notNow: string}
}

/**
 * Explains notifications before the system asks for them, once to each account. Whether they are on in the
 * end.
 */
export async function offerPushPrePrompt(offer: Offer, layout = LAYOUT): Promise<boolean> {
  const {did} = offer
  if (layout !== 'v1' || !did || isUnderWay || wasOffered(did)) return false
  isUnderWay = true
  try {
    return await ask({...offer, did})
  } catch (error) {
    logger.warn('Mirvak: the notifications sheet failed', {safeMessage: String(error)})
    return false
  } finally {
    isUnderWay = false
  }
}

async function ask({did, register, words}: Offer & {did: string}) {
  const {granted, canAskAgain} = await getPushPermission()
  if (granted || !canAskAgain) return granted
  offered.set(did, 'true')
  const {title, body, turnOn, notNow} = words
  const answer = await showNotice({
    title,
    body,
    actions: [
      {key: 'on', label: turnOn, tone: 'strong'},
      {key: 'later', label: notNow},
    ],
  })
  if (answer !== 'on' || !(await requestPushPermission()).granted) return false
  const token = await readDeviceToken()
  if (token?.data) register(token.data)
  return true
}
