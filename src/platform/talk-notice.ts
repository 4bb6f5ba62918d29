import {getCurrentState, onAppStateChange} from './app-state'

export interface TalkNotice {
  title: string
  body: string
  /** What the system's settings call notices like this one. */
  channel: string
  /** One is heard, too. */
  hasMicrophone: boolean
}

let wanted: TalkNotice | undefined
let shown: TalkNotice | undefined
/** There while the phone lets the app go on. */
let end: (() => void) | undefined

/** The phone lets the app go on, with its timers, until this is over. */
const goOn = () =>
  new Promise<void>(done => {
    if (wanted) end = done
    else done()
  })

/**
 * Android silences the microphone of an app that is left, and soon holds the app itself, unless a notice
 * tells what goes on in it. A second one takes the place of the first.
 */
export async function showTalkNotice(notice: TalkNotice): Promise<void> {
  wanted = notice
  // Nothing can begin to go on in a pocket: it is made up for.
  if (getCurrentState() !== 'active') return
  const library = await import('react-native-notify-kit')
  const {AndroidForegroundServiceType: Type, AndroidImportance, default: phone} = library
  const {title, body, channel, hasMicrophone} = notice
  const importance = AndroidImportance.LOW
  const channelId = await phone.createChannel({id: 'talks', name: channel, importance})
  if (wanted !== notice) return
  phone.registerForegroundService(goOn)
  await phone.displayNotification({
    id: 'talk',
    title,
    body,
    android: {
      channelId,
      smallIcon: 'notification_icon',
      asForegroundService: true,
      // The phone refuses the second to who has not opened the microphone.
      foregroundServiceTypes: [
        Type.FOREGROUND_SERVICE_TYPE_MEDIA_PLAYBACK,
        ...(hasMicrophone ? [Type.FOREGROUND_SERVICE_TYPE_MICROPHONE] : []),
      ],
    },
  })
  shown = notice
}

export function hideTalkNotice() {
  wanted = undefined
  shown = undefined
  end?.()
  end = undefined
}

onAppStateChange(state => {
  if (state === 'active' && wanted && wanted !== shown) void showTalkNotice(wanted).catch(() => {})
})
