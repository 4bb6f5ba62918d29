import {defaultAppLanguage, deviceLanguageCodes} from '@/locale/device'
import {isReducedMotion} from '@/platform/accessibility'
import {bool, listOf, oneOf, optional, recordOf, shape, text} from './validate'

export interface SessionAccount {
  /** Address of the account's hosting service. */
  service: string
  did: string
  handle: string
  email?: string
  emailConfirmed?: boolean
  emailAuthFactor?: boolean
  refreshJwt?: string
  accessJwt?: string
  signupQueued?: boolean
  active?: boolean
  /** Why the account is not active. */
  status?: string
  /** Address of the account's own data server, when it differs from `service`. */
  pdsUrl?: string
  isSelfHosted?: boolean
}

export interface LanguagePrefs {
  appLanguage: string
  primaryLanguage: string
  contentLanguages: string[]
  /** Codes joined by ",". */
  postLanguage: string
  postLanguageHistory: string[]
}

export interface PersistedState {
  session: {accounts: SessionAccount[]; currentAccount?: SessionAccount}
  languagePrefs: LanguagePrefs
  colorMode: 'system' | 'light' | 'dark'
  darkTheme: 'dim' | 'dark'
  requireAltTextEnabled: boolean
  largeAltBadgeEnabled: boolean
  disableAutoplay: boolean
  disableHaptics: boolean
  subtitlesEnabled: boolean
  kawaii: boolean
  /** Absent while the user has not chosen. */
  useInAppBrowser?: boolean
  externalEmbeds: Record<string, string | undefined>
  hiddenPosts: string[]
  hasCheckedForStarterPack: boolean
  pdsAddressHistory: string[]
  reminders: {lastEmailConfirm?: string}
  sellerOnboarding?: {
    role: 'none' | 'seller'
    deferred: boolean
    permanentlyDeferred: boolean
    deferredAt?: string
    draftId?: string
  }
  commerceAutoPost?: Record<string, boolean>
  spineBar?: {enabled: boolean}
  oneWorld?: {kit: boolean; bar: boolean; confirm: boolean; rooms: boolean}
  launchPrefs?: {openOn?: 'auto' | 'shop' | 'feed'}
  studio?: Record<string, unknown>
}

const account = shape({
  service: text,
  did: text,
  handle: text,
  email: optional(text),
  emailConfirmed: optional(bool),
  emailAuthFactor: optional(bool),
  refreshJwt: optional(text),
  accessJwt: optional(text),
  signupQueued: optional(bool),
  active: optional(bool),
  status: optional(text),
  pdsUrl: optional(text),
  isSelfHosted: optional(bool),
})

/** Only the accounts and the languages must be there; whatever else is absent gets its default. */
export const checkRecord = shape({
  session: shape({accounts: listOf(account), currentAccount: optional(account)}),
  languagePrefs: shape({
    appLanguage: text,
    primaryLanguage: optional(text),
    contentLanguages: optional(listOf(text)),
    postLanguage: optional(text),
    postLanguageHistory: optional(listOf(text)),
  }),
  colorMode: optional(oneOf('system', 'light', 'dark')),
  darkTheme: optional(oneOf('dim', 'dark')),
  requireAltTextEnabled: optional(bool),
  largeAltBadgeEnabled: optional(bool),
  disableAutoplay: optional(bool),
  disableHaptics: optional(bool),
  subtitlesEnabled: optional(bool),
  kawaii: optional(bool),
  useInAppBrowser: optional(bool),
  externalEmbeds: optional(recordOf(optional(text))),
  hiddenPosts: optional(listOf(text)),
  hasCheckedForStarterPack: optional(bool),
  pdsAddressHistory: optional(listOf(text)),
  reminders: optional(shape({lastEmailConfirm: optional(text)})),
  sellerOnboarding: optional(
    shape({
      role: oneOf('none', 'seller'),
      deferred: bool,
      permanentlyDeferred: bool,
      deferredAt: optional(text),
      draftId: optional(text),
    }),
  ),
  commerceAutoPost: optional(recordOf(bool)),
  spineBar: optional(shape({enabled: bool})),
  oneWorld: optional(
    shape({
      kit: optional(bool),
      bar: optional(bool),
      confirm: optional(bool),
      rooms: optional(bool),
    }),
  ),
  launchPrefs: optional(shape({openOn: optional(oneOf('auto', 'shop', 'feed'))})),
  studio: optional(shape({})),
})

const language = deviceLanguageCodes[0] ?? 'en'

export const defaults: PersistedState = {
  session: {accounts: []},
  languagePrefs: {
    appLanguage: defaultAppLanguage,
    primaryLanguage: language,
    contentLanguages: [],
    postLanguage: language,
    postLanguageHistory: [],
  },
  colorMode: 'system',
  darkTheme: 'dark',
  requireAltTextEnabled: false,
  largeAltBadgeEnabled: false,
  disableAutoplay: isReducedMotion(),
  disableHaptics: false,
  subtitlesEnabled: true,
  kawaii: false,
  externalEmbeds: {},
  hiddenPosts: [],
  hasCheckedForStarterPack: false,
  pdsAddressHistory: [],
  reminders: {},
}
