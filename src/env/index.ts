import {application} from '@/platform/application'
import {BUNDLE_IDENTIFIER, IS_TESTFLIGHT, RELEASE_VERSION} from './common'
import {setting} from './settings'

export * from './common'

/**
 * This is the Android app wherever it runs, the browser preview included: the same branches run there.
 * What really differs between the phone and the browser is known to `platform/` alone.
 */
export const IS_IOS = false as boolean
export const IS_ANDROID = true as boolean
export const IS_NATIVE = true as boolean
export const IS_WEB = false as boolean

export const APP_VERSION = `${RELEASE_VERSION}.${application.buildNumber}`
export const APP_METADATA = `${BUNDLE_IDENTIFIER.slice(0, 7)} (${IS_TESTFLIGHT ? 'tf' : 'prod'})`

export const GAMES_APP_ID = 'com.mirvak.games'
const applicationId = application.id ?? setting('APPLICATION_ID', 'com.mirvak.app')
export const IS_GAMES_APP = applicationId === GAMES_APP_ID
