import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {IS_GAMES_APP} from '@/env'
import {showAlert} from '@/platform/alert'
import {device} from '@/storage'

/** What this phone knows of the assistant's engine. Others keep more in it. */
const ENGINE = ['aiEngine']

interface Engine {
  /** When the user allowed the cloud. */
  cloudConsentAt?: number
}

const read = () => device.get<Engine>(ENGINE)

/** Whether things of the user's may go to the backend's assistant. */
export const hasCloudConsent = () => IS_GAMES_APP || !!read()?.cloudConsentAt

let asking: Promise<boolean> | undefined

/** Asks once, before the first thing of the user's goes there. Whoever asks meanwhile waits, too. */
export function ensureCloudConsent(): Promise<boolean> {
  if (hasCloudConsent()) return Promise.resolve(true)
  asking ??= ask().finally(() => {
    asking = undefined
  })
  return asking
}

const ask = () =>
  new Promise<boolean>(answer => {
    const allow = () => {
      device.set(ENGINE, {...read(), cloudConsentAt: Date.now()})
      answer(true)
    }
    const decline = () => answer(false)
    showAlert(
      i18n._(msg`May the assistant see this?`),
      i18n._(
        msg`What you ask or show it is sent to our servers, where the answer is written. You are asked this only once.`,
      ),
      [
        {text: i18n._(msg`Not now`), style: 'cancel', onPress: decline},
        {text: i18n._(msg`Allow`), onPress: allow},
      ],
      {cancelable: true, onDismiss: decline},
    )
  })
