import {useMemo} from 'react'
import {row, text} from '@/atproto/lexicon/read'
import {APP_VERSION} from '@/env'
import {get} from '@/state/persisted'
import {currentAccount} from '@/state/session/current-account'
import {device} from '@/storage'
import {accountToSessionMetadata, type SessionMetadata} from './account'
import {getDeviceId} from './device-id'
import {getSessionId} from './session-id'

export interface Surroundings {
  base: {deviceId: string; sessionId: string; platform: string; appVersion: string}
  geolocation: {countryCode?: string; regionCode?: string}
  session?: SessionMetadata
  preferences?: {appLanguage: string; contentLanguages: string[]}
}

let session: {of?: object; is?: SessionMetadata} = {}

/** Addresses take long to read, and each post that is seen is an event. */
function getSession() {
  const account = currentAccount.get()
  if (account !== session.of) session = {of: account, is: accountToSessionMetadata(account)}
  return session.is
}

/** What is known of the device, the visit and the account at this moment. */
export function getSurroundings(): Surroundings {
  const {appLanguage, contentLanguages} = get('languagePrefs')
  return {
    base: {
      deviceId: getDeviceId(),
      sessionId: getSessionId(),
      platform: 'android',
      appVersion: APP_VERSION,
    },
    geolocation:
      device.get(['mergedGeolocation'], row({countryCode: text, regionCode: text})) ?? {},
    session: getSession(),
    preferences: {appLanguage, contentLanguages},
  }
}

/** For views that record several events with the same fields: the same object for as long as `record` is the same. */
export const useMeta = <Fields extends object>(record?: Fields) =>
  useMemo(() => record && {...record, __meta: true as const}, [record])
