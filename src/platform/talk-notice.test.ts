/*
 * Runs the phone's talk notice against a fake notification library, and checks when a notice is
 * displayed and when its foreground service ends. The fake collects displayed notices in
 * `phone.shown` and keeps the registered service, which the test starts by hand where the system
 * would. The steps share the module's state, so their order counts.
 */
import {expect, test, vi} from 'vitest'
import {preview} from './preview'

const phone = vi.hoisted(() => ({
  shown: [] as {title: string; android: {foregroundServiceTypes: string[]}}[],
  service: (): Promise<void> => Promise.reject(),
}))
vi.mock('react-native-notify-kit', () => ({
  AndroidImportance: {},
  AndroidForegroundServiceType: {
    FOREGROUND_SERVICE_TYPE_MEDIA_PLAYBACK: 'sound',
    FOREGROUND_SERVICE_TYPE_MICROPHONE: 'microphone',
  },
  default: {
    createChannel: async () => 'talks',
    // Puts the module's own service in place of the rejecting one, so `phone.service()` fails
    // unless a notice was shown first.
    registerForegroundService: (service: typeof phone.service) => Object.assign(phone, {service}),
    displayNotification: async (notice: (typeof phone.shown)[0]) => phone.shown.push(notice),
  },
}))
const {hideTalkNotice, showTalkNotice}: typeof import('./talk-notice') = await import(
  './talk-notice.ts' as string
)

const tea = {title: 'Tea', body: '', channel: 'Talks', hasMicrophone: false}
const types = () => phone.shown.map(({android}) => android.foregroundServiceTypes.join())

test('the phone goes on for as long as the talk does, and begins only while somebody looks', async () => {
  preview.appState.set('background')
  await showTalkNotice(tea)
  expect(phone.shown).toEqual([])
  preview.appState.set('active')
  await vi.waitFor(() => expect(types()).toEqual(['sound']))
  const over = vi.fn()
  const running = phone.service().then(over)
  // A microphone that opens in a pocket is told of once somebody looks.
  preview.appState.set('background')
  await showTalkNotice({...tea, hasMicrophone: true})
  preview.appState.set('active')
  await vi.waitFor(() => expect(types()).toEqual(['sound', 'sound,microphone']))
  await Promise.resolve()
  expect(over).not.toHaveBeenCalled()
  hideTalkNotice()
  await running

  // Who leaves at once leaves nothing running.
  const showing = showTalkNotice(tea)
  // Runs before the notice has its channel, so it is no longer the wanted one and the count stays
  // at two.
  hideTalkNotice()
  await showing
  await phone.service()
  expect(phone.shown).toHaveLength(2)
})
