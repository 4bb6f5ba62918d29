import {createStore} from '@/base/store'
import type {CallScreenEvent} from './call-screen'
import type {DeviceContact} from './contacts'
import type {PermissionAnswer} from './permission'
import type {TalkNotice} from './talk-notice'

type PermissionName =
  'location' | 'camera' | 'microphone' | 'photos' | 'contacts' | 'push' | 'headsets'

/** What this phone would tell of where it is. */
interface PreviewPlace {
  latitude: number
  longitude: number
  isoCountryCode?: string
  region?: string
  city?: string
  street?: string
  name?: string
  /** When the phone measured this, in milliseconds; just now without it. */
  at?: number
}

/** A push as its sender made it. */
export interface PreviewPush {
  data: Record<string, unknown>
  title?: string
  body?: string
}

/** Any other text is the number of a card. */
type CardSheetMood = 'ask' | 'close' | 'fail' | (string & {})

export type StoreMood =
  'ask' | 'buy' | 'close' | 'owned' | 'unavailable' | 'pending' | 'offline' | 'late'

/** A phone of its own that can run a language model: the file that it loads is not looked at. */
export interface PreviewModel {
  /** Its answer to everything; without a word it is silent. */
  says?: string
  /** What each word takes, and the loading. */
  msEach?: number
  loadMs?: number
  /** It can't be loaded. */
  isBroken?: boolean
  gigabytes?: number
  /** How often it was loaded. */
  loads?: number
}

/** A phone that can listen. While it does, these say what it hears. */
interface PreviewSpeech {
  partial?: (words: string) => void
  final?: (words: string) => void
  end?: () => void
}

/** What the lock screen shows of the sound that is heard, and its buttons. */
export interface PreviewLockScreen {
  title: string
  artist: string
  artworkUrl?: string
  press: Record<'play' | 'pause' | 'seekforward' | 'seekbackward', () => void>
}

const everyPermission = (answer: PermissionAnswer): Record<PermissionName, PermissionAnswer> => ({
  location: answer,
  camera: answer,
  microphone: answer,
  photos: answer,
  contacts: answer,
  push: answer,
  headsets: answer,
})

const contact = (id: string, firstName: string, lastName: string, ...numbers: string[]) => ({
  id,
  firstName,
  lastName,
  name: `${firstName} ${lastName}`.trim(),
  contactType: 'person' as const,
  phoneNumbers: numbers.map((number, at) => ({number, isPrimary: at === 0})),
})

/** The address book of somebody who knows a few people of the sandbox. */
const contacts: DeviceContact[] = [
  contact('1', 'Baba', '', '+212 611 22 33 44'),
  contact('2', 'Karim', 'Surf', '+212 600-000104', '05 24 47 00 00'),
  contact('3', 'Léa', 'Céramique', '+33 6 39 98 01 04'),
  contact('4', 'Tom', 'the baker', '+44 (0)20 7946 0104'),
  contact('5', 'Dr.', 'Bennani', '+212 537 77 00 00'),
  contact('6', 'Mme', 'Dupont', '01 99 00 12 34'),
  {...contact('7', 'Taxi', '', '+212 661 00 00 00'), contactType: 'company'},
  contact('8', 'Nobody', 'yet'),
]

const backListeners: (() => boolean)[] = []

/**
 * The phone that the browser stands in for. A test, or a curious person at the browser's console
 * (`__preview`), moves it: `__preview.insets.set({top: 40, ...})`, `__preview.keyboard.set(300)`,
 * `__preview.back()`. Only the browser's modules of this folder read it; at rest it is a phone that
 * lies on a table.
 */
export const preview = {
  /** "active", "inactive" or "background"; follows the page's visibility by itself. */
  appState: createStore('active'),
  insets: createStore({top: 0, right: 0, bottom: 0, left: 0}),
  /** Height of the software keyboard, 0 while it is hidden. */
  keyboard: createStore(0),
  /** Whether the keyboard moves the views over it. */
  keyboardController: createStore(false),
  reduceMotion: createStore(false),
  /** How many times its usual size text has, as the phone's settings say. */
  textSize: createStore(1),
  screenReader: createStore(false),
  /** How many ask that the screen stays on. */
  awake: 0,

  /** How the permissions stand, and what the user would answer when the system asks for one. */
  permissions: everyPermission('undetermined'),
  answers: everyPermission('granted'),
  ask(name: PermissionName): PermissionAnswer {
    const standing = preview.permissions[name]
    if (standing === 'undetermined') preview.permissions[name] = preview.answers[name]
    return preview.permissions[name]
  },
  /** How long the camera takes to start; one that never does takes `Infinity`. */
  camera: {readyAfterMs: 100},
  place: undefined as PreviewPlace | undefined,
  /** The phone has an address book, and what stands in it. */
  hasContacts: true,
  contacts,

  /** What the next share sheets answer, and what was handed to them. */
  shareAnswer: 'shared' as 'shared' | 'dismissed',
  shared: [] as {message?: string; url?: string; title?: string}[],
  /** Whether another app can be given files. */
  sharesFiles: true,
  /** Addresses that were opened outside the app. */
  opened: [] as string[],
  /** What the card processor's sheet does: it asks, or gets this card number, is closed, or fails. */
  cardSheet: 'ask' as CardSheetMood,
  /** What the app store's dialog does. With "late" the purchase only comes as an update. */
  store: 'ask' as StoreMood,
  clipboard: '',
  /** "wifi", "cellular", "none" … */
  network: createStore('wifi'),
  /** With one, even `{}`, the phone has a language model. */
  model: undefined as PreviewModel | undefined,
  /** In bytes, and how long a piece of a large file takes. */
  freeSpace: 50_000_000_000,
  downloadMs: 0,
  memoryWarnings: createStore(0),
  /** With one, even `{}`, the phone listens: `__preview.speech.final('a haircut tomorrow')`. */
  speech: undefined as PreviewSpeech | undefined,
  /** What the phone said aloud, oldest first, and how its sound was set for that. */
  spoken: [] as string[],
  audioModes: [] as object[],
  /** `__preview.lockScreen.get().press.pause()`; nothing while no sound is there. */
  lockScreen: createStore<PreviewLockScreen | undefined>(undefined),
  /** Whether the phone's sound is set as for a call, and its loudspeaker forced. */
  callAudio: {isOn: false, isLoud: false, keepsScreenOn: false, rings: false, ringsBack: false},
  /** Where a call can be heard; a headset is "WIRED_HEADSET" or "BLUETOOTH". */
  audioDevices: createStore(['EARPIECE', 'SPEAKER_PHONE']),
  /** What is done on the phone's own screen for calls: `callScreen.set({name: 'answer', callUUID})`. */
  callScreen: createStore<CallScreenEvent | undefined>(undefined, 'always'),
  /** What the phone tells of the talk that one is in. */
  talkNotice: undefined as TalkNotice | undefined,
  /** The feedback that was played, oldest first. */
  haptics: [] as string[],
  /** The game that is open, for a test that plays it. */
  openGame: undefined as object | undefined,
  /** What the screen reader was told to say, oldest first. */
  announced: [] as string[],
  installReferrer: '',
  /** What its owner calls this phone. */
  deviceName: undefined as string | undefined,
  /** The service of updates over the air: what it offers, and what it was told of the app. */
  updates: {
    isEnabled: false,
    channel: undefined as string | undefined,
    offer: false,
    params: {} as Record<string, string>,
  },
  /** The address that started the app, and those that reach it while it runs. */
  initialLink: undefined as string | undefined,
  links: createStore('', 'always'),

  /** A push reaches the phone, which draws its words when the app wants that. */
  push(data: PreviewPush['data'], words: Omit<PreviewPush, 'data'> = {}) {
    preview.pushes.set({data, ...words, isTapped: false})
  },
  /** The user taps a push that has been lying in the tray. */
  tapPush(data: PreviewPush['data']) {
    preview.pushes.set({data, isTapped: true})
  },
  pushes: createStore<(PreviewPush & {isTapped: boolean}) | undefined>(undefined, 'always'),
  /** What lies in the tray, with whether it came with a sound, and the number at the app's icon. */
  tray: [] as (PreviewPush & {hasSound: boolean})[],
  badge: 0,

  /** Presses the system's back button. Tells whether anything took the press. */
  back(): boolean {
    return [...backListeners].reverse().some(listener => listener())
  },
  onBack(listener: () => boolean) {
    backListeners.push(listener)
    return () => {
      const at = backListeners.indexOf(listener)
      if (at >= 0) backListeners.splice(at, 1)
    }
  },
}

Object.assign(globalThis, {__preview: preview})
