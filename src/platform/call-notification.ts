import type {Event} from 'react-native-notify-kit'

/** Also what the notification's buttons are called by, and a tap on all else of it. */
export type CallAction = 'answer' | 'decline' | 'default'

export interface CallNotification {
  callSessionId: string
  title: string
  body: string
  answer: string
  decline: string
  data: Record<string, string>
}

const RINGS_MS = 60_000
/** A pause that is none is refused. */
const SHAKES = [1, 500, 200, 500]

const load = () => import('react-native-notify-kit')
const idOf = (callSessionId: string) => `call-${callSessionId}`

/** Over the lock screen, until somebody answers or the call can't ring any more. */
export async function showCallNotification(call: CallNotification): Promise<void> {
  const library = await load()
  const {AndroidCategory, AndroidImportance, AndroidVisibility} = library
  const phone = library.default
  const opensApp = {id: 'default', launchActivity: 'default'}
  const channelId = await phone.createChannel({
    id: 'mirvak_calls',
    name: 'Incoming Calls',
    importance: AndroidImportance.HIGH,
    vibration: true,
    sound: 'default',
  })
  await phone.displayNotification({
    id: idOf(call.callSessionId),
    title: call.title,
    body: call.body,
    data: call.data,
    android: {
      channelId,
      category: AndroidCategory.CALL,
      importance: AndroidImportance.HIGH,
      visibility: AndroidVisibility.PUBLIC,
      fullScreenAction: opensApp,
      pressAction: opensApp,
      sound: 'default',
      vibrationPattern: SHAKES,
      ongoing: true,
      autoCancel: false,
      timeoutAfter: RINGS_MS,
      actions: [
        {title: call.answer, pressAction: {...opensApp, id: 'answer'}},
        {title: call.decline, pressAction: {id: 'decline'}},
      ],
    },
  })
}

export async function removeCallNotification(callSessionId: string): Promise<void> {
  await (await load()).default.cancelNotification(idOf(callSessionId))
}

/** Heard while the app lies in the background, too: to be called as it starts. */
export async function onCallNotification(
  take: (action: CallAction, callSessionId: string) => Promise<void>,
): Promise<void> {
  const {default: phone, EventType} = await load()
  const hear = async ({type, detail}: Event) => {
    const id = detail.notification?.data?.callSessionId
    const action = detail.pressAction?.id as CallAction | undefined
    const isPress = type === EventType.PRESS || type === EventType.ACTION_PRESS
    if (isPress && action && typeof id === 'string') await take(action, id)
  }
  phone.onBackgroundEvent(hear)
  phone.onForegroundEvent(event => void hear(event))
}
