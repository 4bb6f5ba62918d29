import {useEffect, useEffectEvent, useState} from 'react'
import {IS_NATIVE} from '@/env'
import {messageOf} from '@/lib/errors/log'
import {logger} from '@/logger'
import {useAppState} from '@/platform/app-state'
import {openNotificationSettings} from '@/platform/notification-settings'
import {getPushPermission, type PushPermission, requestPushPermission} from '@/platform/push'
import {useMirvakPushTokenRegistration} from '@/state/notifications/push/registration'
import {readDeviceToken} from '@/state/notifications/push/token'

/** "ask": the phone can still put its question. "off": it was refused for good. */
type PushState = 'on' | 'ask' | 'off'

type Register = (token: string) => void

const pushStateOf = ({granted, canAskAgain}: PushPermission): PushState =>
  granted ? 'on' : canAskAgain ? 'ask' : 'off'

async function sendPushToken(register: Register) {
  const token = await readDeviceToken()
  if (token?.data) register(String(token.data))
}

const questionFailed = (error: unknown) =>
  logger.warn('Dud: the notifications question failed', {error: messageOf(error)})

/** Whether this phone lets the app notify, as long as somebody looks. */
export function usePushState(enabled: boolean) {
  const [state, setState] = useState<PushState | null>(null)
  const [asked, setAsked] = useState(0)
  const isInFront = useAppState() === 'active'
  const register = useMirvakPushTokenRegistration()
  const take = useEffectEvent((now: PushState) => {
    // The player has just allowed it: pushes have to know the way here.
    if (now === 'on' && state && state !== 'on') void sendPushToken(register)
    setState(now)
  })
  useEffect(() => {
    if (!enabled || !isInFront) return
    let isOver = false
    getPushPermission().then(
      permission => !isOver && take(pushStateOf(permission)),
      () => {},
    )
    return () => {
      isOver = true
    }
  }, [enabled, isInFront, asked])
  const ask = async () => {
    await requestPushPermission().catch(questionFailed)
    setAsked(count => count + 1)
  }
  return {state: enabled ? state : null, ask}
}

export const openPhoneSettings = () =>
  openNotificationSettings().catch(error =>
    logger.warn('Dud: the phone’s settings did not open', {error: messageOf(error)}),
  )

let wasAsked = false

/** For tests, which begin anew within one run. */
export function resetPushAsk() {
  wasAsked = false
}

/** Puts the phone's question, at most once while the app runs. */
export async function askForPush(register: Register) {
  if (!IS_NATIVE || wasAsked) return
  wasAsked = true
  try {
    const {granted, canAskAgain} = await getPushPermission()
    if (granted || !canAskAgain) return
    if ((await requestPushPermission()).granted) await sendPushToken(register)
  } catch (error) {
    questionFailed(error)
  }
}

/** For when the player waits for somebody's answer. */
export function usePushAsk() {
  const register = useMirvakPushTokenRegistration()
  return () => askForPush(register)
}
