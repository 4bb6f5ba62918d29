import type {ExpoConfig} from 'expo/config'

/** Two applications from one code base: `APP_EDITION=games` builds the games edition. */
const games = process.env.APP_EDITION === 'games'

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
        dark: {image: './assets/icon-foreground.png', backgroundColor: '#000000'},
      },
    ],
    'expo-secure-store',
    'expo-localization',
    ['expo-build-properties', {android: {minSdkVersion: 26}}],
  ],
  experiments: {reactCompiler: true},
  extra: {applicationId: games ? 'com.mirvak.games' : 'com.mirvak.app'},
}

export default config
