import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import {IS_GAMES_APP} from '@/env'
import {showAlert} from '@/platform/alert'
import {ownerNow} from '../session/current-account'
import {readEngineRecord, writeEngineRecord} from './engine-record'

/** Whether things of the user's may go to the backend's assistant. One person's yes is nobody else's. */
export function hasCloudConsent() {
  if (IS_GAMES_APP) return true
  const {cloudConsentAt, cloudConsentOf} = readEngineRecord()
  return !!cloudConsentAt && (cloudConsentOf?.includes(ownerNow()) ?? true)
}

/** Takes the user's yes back: from now on they are asked again. */
export const withdrawCloudConsent = () =>
  writeEngineRecord({
    cloudConsentOf: (readEngineRecord().cloudConsentOf ?? []).filter(did => did !== ownerNow()),
  })

/** Who said no at the search only searches there, and isn't asked again, until the cloud is allowed elsewhere. */
export const isSearchOnly = () =>
  !hasCloudConsent() && (readEngineRecord().searchOnlyOf?.includes(ownerNow()) ?? false)

export const keepToSearch = () =>
  writeEngineRecord({
    searchOnlyOf: [...new Set([...(readEngineRecord().searchOnlyOf ?? []), ownerNow()])],
  })

let asking: Promise<boolean> | undefined

/** Asks once, before the first thing of the user's goes there. Whoever asks meanwhile waits, too. */
export function ensureCloudConsent(): Promise<boolean> {
  if (hasCloudConsent()) return Promise.resolve(true)
  asking ??= ask().then(isAllowed => {
    asking = undefined
    decided.set(isAllowed)
    return isAllowed
  })
  return asking
}

const decided = createStore(false, 'always')

// Whoever waits for a word of the user that left takes nothing along.
registerAccountReset('cloud consent', () => decided.set(false))

/**
 * For what may go to the cloud, but is no reason to ask: settles with the user's next word on it, which
 * can be long in coming.
 */
export function whenCloudDecided(): Promise<boolean> {
  if (hasCloudConsent()) return Promise.resolve(true)
  return new Promise(resolve => {
    const stop = decided.subscribe(isAllowed => {
      stop()
      resolve(isAllowed)
    })
  })
}

const ask = () =>
  new Promise<boolean>(answer => {
    const allow = () => {
      const {cloudConsentOf = []} = readEngineRecord()
      writeEngineRecord({
        cloudConsentAt: Date.now(),
        cloudConsentOf: [...cloudConsentOf, ownerNow()],
      })
      answer(true)
    }
    const decline = () => answer(false)
    showAlert(
      i18n._(msg`May the assistant see this?`),
      i18n._(
        msg`What you ask or show it is sent to our servers, where the answer is written. Once you allow it, you are not asked again. You can turn it off in the settings, under “The assistant”.`,
      ),
      [
        {text: i18n._(msg`Not now`), style: 'cancel', onPress: decline},
        {text: i18n._(msg`Allow`), onPress: allow},
      ],
      {cancelable: true, onDismiss: decline},
    )
  })
