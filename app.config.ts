import type {ExpoConfig} from 'expo/config'

/** Two applications from one code base: `APP_EDITION=games` builds the games edition. */
const games = process.env.APP_EDITION === 'games'

/** Over-the-air updates are taken only over https and only when signed with the deployment's own key. */
const {UPDATES_URL, UPDATES_CERTIFICATE} = process.env
const updates: ExpoConfig['updates'] =
  UPDATES_URL?.startsWith('https://') && UPDATES_CERTIFICATE
    ? {
        url: UPDATES_URL,
        // The app asks by itself, once it has named its channel.
        checkAutomatically: 'ON_ERROR_RECOVERY',
        codeSigningCertificate: UPDATES_CERTIFICATE,
        codeSigningMetadata: {keyid: 'main', alg: 'rsa-v1_5-sha256'},
      }
    : {enabled: false}

const config: ExpoConfig = {
  name: games ? 'Mirvak Games' : 'Mirvak',
  slug: games ? 'mirvak-games' : 'mirvak',
  scheme: games ? 'mirvak-games' : 'mirvak',
  version: '1.0.0',
  orientation: 'portrait',
  userInterfaceStyle: 'automatic',
  icon: './assets/icon.png',
  platforms: ['android', 'web'],
  android: {
    package: games ? 'com.mirvak.games' : 'com.mirvak.app',
    versionCode: 1,
    allowBackup: false,
    adaptiveIcon: {foregroundImage: './assets/icon-foreground.png', backgroundColor: '#FFFFFF'},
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
    'expo-localization',
    ['expo-build-properties', {android: {minSdkVersion: 26}}],
  ],
  updates,
  runtimeVersion: {policy: 'appVersion'},
  experiments: {reactCompiler: true, chunking: {mode: 'granular'}},
  extra: {applicationId: games ? 'com.mirvak.games' : 'com.mirvak.app'},
}

export default config
