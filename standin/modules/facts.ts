/*
 * Builds the answers of four Expo modules as one record keyed by module name. The caller decides
 * just the language and the application id; the rest is fixed, except sessionId, which is drawn
 * when facts is called and then stays the same for as long as the returned record is used.
 */
import {randomUUID} from 'node:crypto'
import type {GivenExpo} from './expo'

interface Facts {
  language: string
  application: string
}

/** Which phone it is, which app runs there, and how its owner writes. */
export const facts = ({language, application}: Facts): Record<string, GivenExpo> => ({
  ExponentConstants: {
    appOwnership: null,
    debugMode: false,
    deviceName: 'Phone',
    executionEnvironment: 'bare',
    isHeadless: false,
    manifest: '{}',
    sessionId: randomUUID(),
    statusBarHeight: 24,
    systemFonts: ['sans-serif'],
    platform: {android: {versionCode: 1}},
    getWebViewUserAgentAsync: () => 'phone',
  },
  ExpoApplication: {
    applicationId: application,
    applicationName: 'Mirvak',
    nativeApplicationVersion: '1.0.0',
    nativeBuildVersion: '1',
  },
  ExpoDevice: {
    isDevice: true,
    brand: 'phone',
    manufacturer: 'phone',
    modelName: 'Phone',
    osName: 'Android',
    osVersion: '15',
    platformApiLevel: 35,
    totalMemory: 6e9,
    deviceType: 1,
    supportedCpuArchitectures: ['arm64-v8a'],
  },
  ExpoLocalization: {
    // The region stays put while the language varies: 'fr' gives the tag 'fr-MA' with text from
    // left to right, and 'ar' gives 'ar-MA' with text from right to left.
    getLocales: () => [
      {
        languageTag: `${language}-MA`,
        languageCode: language,
        regionCode: 'MA',
        languageRegionCode: 'MA',
        languageCurrencyCode: 'USD',
        currencyCode: 'USD',
        currencySymbol: '$',
        decimalSeparator: '.',
        digitGroupingSeparator: ',',
        textDirection: language === 'ar' ? 'rtl' : 'ltr',
        measurementSystem: 'us',
        temperatureUnit: 'fahrenheit',
      },
    ],
    getCalendars: () => [
      {calendar: 'gregory', timeZone: 'UTC', uses24hourClock: true, firstWeekday: 1},
    ],
  },
})
