import {relative} from 'node:path'
import type {ExpoConfig} from 'expo/config'
import defaults from './src/env/defaults.json'

const given = (name: string) => process.env[`EXPO_PUBLIC_${name}`]

/** Two applications from one code base: `APP_EDITION=games` builds the games edition. */
const games = process.env.APP_EDITION === 'games'

/** Only a build that asks for the sandbox may leave settings out: any other would talk to no one. */
const missing = Object.keys(defaults.needed).filter(
  name => given(name) === undefined && !(games && name === 'DISTRIBUTION_API_URL'),
)
if (missing.length && !given('SANDBOX')) {
  const names = missing.map(name => `EXPO_PUBLIC_${name}`).join(', ')
  throw new Error(`This build lacks settings, see the README: ${names}`)
}

/** A purse that pays out of nothing is for the desk alone. */
if (given('PURSE_MOCK') === 'true' && process.env.NODE_ENV === 'production' && !given('IS_DEV')) {
  throw new Error('EXPO_PUBLIC_PURSE_MOCK is for development builds only')
}

/** Over-the-air updates are taken only over https and only when signed with the deployment's own key. */
const {UPDATES_URL, UPDATES_CERTIFICATE} = process.env
const updates: ExpoConfig['updates'] =
  UPDATES_URL?.startsWith('https://') && UPDATES_CERTIFICATE
    ? {
        url: UPDATES_URL,
        // The app asks by itself, once it has named its channel.
        checkAutomatically: 'ON_ERROR_RECOVERY',
        // Expo looks for it from this folder on, and finds none by a whole path.
        codeSigningCertificate: relative('', UPDATES_CERTIFICATE),
        codeSigningMetadata: {keyid: 'main', alg: 'rsa-v1_5-sha256'},
      }
    : {enabled: false}

/**
 * The first words of the site's addresses that are screens of this edition: Android hands links to them
 * to the app. All others, the front page among them, stay with the browser.
 */
const linkWords = games
  ? ['games']
  : (
      'ask basket book bookings channel explore feeds games group-messages home library lists live market ' +
      'me messages moderation notifications orders playlists product profile purchases quotes results ' +
      'saved search sell service settings shop shop-home start starter-pack starter-pack-short ' +
      'store subscriptions topic wallet watch'
    ).split(' ')
const site = {scheme: 'https', host: given('WEB_HOST') ?? defaults.needed.WEB_HOST}

const WEIGHTS = {Regular: 400, Medium: 500, SemiBold: 600, Bold: 700}

/** A face under the name that the code calls it by, which is not that of its file. */
const face = (fontFamily: string, family: string, name: string, weight: number, style: string) => ({
  fontFamily,
  fontDefinitions: [{path: `./node_modules/@expo-google-fonts/${family}/${name}`, weight, style}],
})
const faces = Object.entries(WEIGHTS).flatMap(([name, weight]) => {
  const cut = `${weight}${name}`
  const slanted = `Inter-${name === 'Regular' ? '' : name}Italic`
  return [
    face(`Inter-${name}`, 'inter', `${cut}/Inter_${cut}.ttf`, weight, 'normal'),
    face(slanted, 'inter', `${cut}_Italic/Inter_${cut}_Italic.ttf`, weight, 'italic'),
    face(`Vazirmatn-${name}`, 'vazirmatn', `${cut}/Vazirmatn_${cut}.ttf`, weight, 'normal'),
  ]
})

/** The icons that people can choose in place of the app's own, by their pictures, and what lies behind them. */
const otherIcons = {
  core_aurora: '#0F7C74',
  core_sunrise: '#FF8F6B',
  core_sunset: '#9A2F7E',
  core_midnight: '#080C1C',
  core_flat_blue: '#006FD6',
  core_flat_white: '#FFFFFF',
  core_flat_black: '#000000',
  legacy_light: '#FFFFFF',
  legacy_dark: '#0B0D11',
}
/** The phone finds an icon by a name in this form alone. */
const inPascalCase = (name: string) =>
  name.replace(/(?:^|_)([a-z])/g, (_, first: string) => first.toUpperCase())

const scheme = games ? 'mirvak-games' : 'mirvak'

/** What each edition asks of the phone, and for what: a store turns away what asks for more than it uses. */
const PERMISSIONS = {
  INTERNET: 'servers',
  ACCESS_NETWORK_STATE: 'whether there is a network',
  CAMERA: 'pictures, lives',
  RECORD_AUDIO: 'talks, voice messages',
  MODIFY_AUDIO_SETTINGS: 'the loudspeaker in talks',
  BLUETOOTH: 'headsets in talks',
  BLUETOOTH_CONNECT: 'the same since Android 12',
  ACCESS_COARSE_LOCATION: 'a place in a message; shops and rides nearby',
  ACCESS_FINE_LOCATION: 'the same, to the door',
  READ_EXTERNAL_STORAGE: 'choosing pictures up to Android 12',
  WRITE_EXTERNAL_STORAGE: 'saving pictures up to Android 12',
  POST_NOTIFICATIONS: 'pushes',
  RECEIVE_BOOT_COMPLETED: 'a push that came just before the phone was restarted',
  VIBRATE: 'pushes, presses',
  WAKE_LOCK: 'talks while the screen is dark',
  'com.android.vending.BILLING': 'coins',
}
const OF_THE_MAIN_EDITION = {
  READ_CONTACTS: 'finding friends',
  FOREGROUND_SERVICE: 'talks and the library, with the phone locked',
  FOREGROUND_SERVICE_MEDIA_PLAYBACK: 'what is heard there',
  FOREGROUND_SERVICE_MICROPHONE: 'who speaks there',
}
/** What libraries would ask for besides. */
const REFUSED = [
  'ACCESS_NOTIFICATION_POLICY',
  'ACCESS_WIFI_STATE',
  'READ_MEDIA_AUDIO',
  'READ_MEDIA_IMAGES',
  'READ_MEDIA_VIDEO',
  'READ_MEDIA_VISUAL_USER_SELECTED',
  'SCHEDULE_EXACT_ALARM',
  'SYSTEM_ALERT_WINDOW',
  'WRITE_CONTACTS',
]
/** Places are asked for while the app is open alone, and nobody shows others the phone's screen. */
const UNUSED_SERVICES = [
  'expo.modules.location.services.LocationTaskService',
  'expo.modules.location.next.locationForegroundService.LocationForegroundService',
  'com.oney.WebRTCModule.MediaProjectionService',
]
export const permissions = Object.keys(
  games ? PERMISSIONS : {...PERMISSIONS, ...OF_THE_MAIN_EDITION},
)

const config: ExpoConfig = {
  name: games ? 'Mirvak Games' : 'Mirvak',
  slug: games ? 'mirvak-games' : 'mirvak',
  scheme,
  version: '1.0.0',
  orientation: 'portrait',
  userInterfaceStyle: 'automatic',
  icon: './assets/icon.png',
  platforms: ['android', 'web'],
  android: {
    package: games ? 'com.mirvak.games' : 'com.mirvak.app',
    // A store takes a file only with a larger one than the last.
    versionCode: Number(process.env.VERSION_CODE || 1),
    // The push service's own file: without it the app runs, and gets no pushes.
    googleServicesFile: process.env.GOOGLE_SERVICES_FILE || undefined,
    allowBackup: false,
    permissions,
    blockedPermissions: games ? [...REFUSED, ...Object.keys(OF_THE_MAIN_EDITION)] : REFUSED,
    adaptiveIcon: {foregroundImage: './assets/icon-foreground.png', backgroundColor: '#FFFFFF'},
    intentFilters: [
      // Named once more for the entries of the other icons, which take over these filters alone.
      {action: 'VIEW', category: ['BROWSABLE', 'DEFAULT'], data: [{scheme}]},
      {
        action: 'VIEW',
        category: ['BROWSABLE', 'DEFAULT'],
        autoVerify: true,
        data: [
          ...linkWords.flatMap(word => [
            {...site, path: `/${word}`},
            {...site, pathPrefix: `/${word}/`},
          ]),
          {...site, pathPrefix: '/intent/'},
        ],
      },
    ],
  },
  web: {bundler: 'metro', output: 'single', favicon: './assets/favicon.png'},
  plugins: [
    [
      'expo-splash-screen',
      {
        image: './assets/icon-foreground.png',
        imageWidth: 160,
        backgroundColor: '#FFFFFF',
        dark: {backgroundColor: '#000000'},
      },
    ],
    'expo-secure-store',
    [
      'expo-notifications',
      {icon: './assets/notification.png', color: '#006FD6', defaultChannel: 'default'},
    ],
    [
      'expo-alternate-app-icons',
      // In the games edition nobody can choose one.
      Object.entries(games ? {} : otherIcons).map(([picture, backgroundColor]) => {
        const path = `./assets/app-icons/android_icon_${picture}.png`
        return {
          name: inPascalCase(picture),
          ios: path,
          android: {foregroundImage: path, backgroundColor},
        }
      }),
    ],
    // The merchant's identifier is for another platform.
    ['@stripe/stripe-react-native', {merchantIdentifier: '', enableGooglePay: true}],
    // The library is heard while the phone is locked, by a service that the games edition does without.
    ['expo-audio', {enableBackgroundPlayback: !games}],
    // So is a talk, and who speaks in it or in a live.
    [
      'react-native-notify-kit',
      games ? {} : {android: {foregroundService: {types: ['mediaPlayback', 'microphone']}}},
    ],
    ['expo-camera', {barcodeScannerEnabled: false}],
    // The words of speech; the microphone is asked for with the voice messages.
    'expo-speech-recognition',
    // The games edition has no assistant on the phone, and finds nobody in the address book.
    games ? ['./scripts/with-left-out.cjs', ['llama.rn', 'expo-contacts']] : 'llama.rn',
    '@config-plugins/react-native-webrtc',
    './scripts/with-late-talks.cjs',
    ['./scripts/with-fewer-services.cjs', UNUSED_SERVICES],
    './scripts/with-one-file-provider.cjs',
    './scripts/with-map-files.cjs',
    './scripts/with-back-button.cjs',
    './scripts/with-latest-link.cjs',
    './scripts/with-plain-pages.cjs',
    ['expo-font', {android: {fonts: faces}}],
    // Every row mirrors itself: the phone would do it once more.
    ['expo-localization', {supportsRTL: false}],
    [
      'expo-build-properties',
      {
        android: {
          minSdkVersion: 26,
          // Release builds shorten names, and the library looks for this method by its own.
          extraProguardRules: '-keep class expo.modules.gl.GLContext { void flush(); }',
          // Android hides every app whose scheme isn't named here.
          manifestQueries: {
            intent: ['whatsapp', 'tg'].map(scheme => ({action: 'VIEW', data: {scheme}})),
          },
        },
      },
    ],
  ],
  updates,
  runtimeVersion: {policy: 'appVersion'},
  experiments: {reactCompiler: true, chunking: {mode: 'granular'}},
  extra: {applicationId: games ? 'com.mirvak.games' : 'com.mirvak.app'},
}

export default config
