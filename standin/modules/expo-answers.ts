import {randomBytes, randomUUID} from 'node:crypto'
import type {Engine} from '../engine/engine'
import type {Any} from '../engine/realm'
import {type Owner, permissionOf} from '../owner/owner'
import type {GivenExpo} from './expo'
import {files} from './files'
import {media} from './media'
import type {Memory} from './storage'

interface Bearer {
  language: string
  application: string
  owner: Owner
  /** What the push carries that was pressed to open the app. */
  push?: Record<string, string>
}

/** What Expo's modules answer on this phone. */
export function expoAnswers(
  engine: Engine,
  memory: Memory,
  {language, application, owner, push}: Bearer,
): Record<string, GivenExpo> {
  const make = (module: string, name: string, ...args: Any[]) =>
    new engine.global.expo.modules[module][name](...args)
  const {modules, picture, recording} = files((name, ...args) => make('FileSystem', name, ...args))
  const allowed = () => permissionOf(owner)
  const cancelled = {canceled: true, assets: null}
  const photo = () => ({
    ...picture(),
    type: 'image',
    fileName: 'picture.jpg',
    mimeType: 'image/jpeg',
    fileSize: 160,
    assetId: null,
  })
  const picked = () => (owner.chooses ? {canceled: false, assets: [photo()]} : cancelled)
  const place = () => ({
    coords: {
      latitude: 33.57,
      longitude: -7.59,
      altitude: 0,
      accuracy: 20,
      altitudeAccuracy: 1,
      heading: 0,
      speed: 0,
    },
    timestamp: Date.now(),
    mocked: false,
  })
  const paper = () => ({
    ...picture(),
    name: 'paper.txt',
    size: 160,
    mimeType: 'text/plain',
    lastModified: 0,
  })
  const document = () => (owner.chooses ? {canceled: false, assets: [paper()]} : cancelled)
  const bitmap = {
    begin: (self: Any) => Object.assign(self, {width: 800, height: 600}),
    saveAsync: () => picture(),
  }
  const expo: Record<string, GivenExpo> = {
    ...modules,
    ...media(engine, owner, recording),
    ExponentImagePicker: {
      getCameraPermissionsAsync: allowed,
      requestCameraPermissionsAsync: allowed,
      getMediaLibraryPermissionsAsync: allowed,
      requestMediaLibraryPermissionsAsync: allowed,
      launchCameraAsync: picked,
      launchImageLibraryAsync: picked,
    },
    ExpoImageManipulator: {
      manipulate: () => make('ExpoImageManipulator', 'Context'),
      classes: {
        Context: {
          ...Object.fromEntries(
            ['resize', 'rotate', 'flip', 'crop', 'reset'].map(name => [
              name,
              (_: Any, object: Any) => object,
            ]),
          ),
          renderAsync: async () => make('ExpoImageManipulator', 'Image'),
        },
        Image: bitmap,
      },
    },
    ExpoImage: {
      loadAsync: async () => make('ExpoImage', 'Image'),
      prefetch: () => true,
      clearMemoryCache: () => true,
      clearDiskCache: () => true,
      classes: {Image: bitmap},
    },
    ExpoCamera: {
      getCameraPermissionsAsync: allowed,
      requestCameraPermissionsAsync: allowed,
      getMicrophonePermissionsAsync: allowed,
      requestMicrophonePermissionsAsync: allowed,
      takePicture: () => picture(),
      record: async () => picture(),
      getAvailablePictureSizes: () => ['1920x1080'],
    },
    ExpoLocation: {
      getForegroundPermissionsAsync: allowed,
      requestForegroundPermissionsAsync: allowed,
      hasServicesEnabledAsync: () => true,
      getProviderStatusAsync: () => ({locationServicesEnabled: true, backgroundModeEnabled: false}),
      getCurrentPositionAsync: place,
      getLastKnownPositionAsync: place,
      reverseGeocodeAsync: () => [
        {city: 'Casablanca', country: 'Morocco', isoCountryCode: 'MA', name: 'Casablanca'},
      ],
    },
    ExpoMediaLibraryNext: {
      getPermissionsAsync: allowed,
      requestPermissionsAsync: allowed,
      classes: {
        Asset: {
          create: () => make('ExpoMediaLibraryNext', 'Asset', '1'),
          begin: (self, _object, id) => Object.assign(self, {id}),
        },
      },
    },
    ExpoMediaLibrary: {getPermissionsAsync: allowed, requestPermissionsAsync: allowed},
    ExpoContacts: {
      getPermissionsAsync: allowed,
      requestPermissionsAsync: allowed,
      getContactsAsync: () => ({data: [], hasNextPage: false, hasPreviousPage: false, total: 0}),
    },
    ExpoDocumentPicker: {getDocumentAsync: document},
    ExpoClipboard: {
      getStringAsync: () => '',
      setStringAsync: () => true,
      hasStringAsync: () => false,
      hasImageAsync: () => false,
    },
    ExpoNotificationPermissionsModule: {
      getPermissionsAsync: allowed,
      requestPermissionsAsync: allowed,
    },
    ExpoNotificationsEmitter: pressedPush(push),
    ExpoPushTokenManager: {getDevicePushTokenAsync: () => 'token'},
    ExpoBadgeModule: {getBadgeCountAsync: () => 0, setBadgeCountAsync: () => true},
    ExpoWebBrowser: {
      openBrowserAsync: () => ({type: 'opened'}),
      getCustomTabsSupportingBrowsersAsync: () => ({browserPackages: [], servicePackages: []}),
    },
    ExpoSpeechRecognition: {
      getPermissionsAsync: allowed,
      requestPermissionsAsync: allowed,
      isRecognitionAvailable: () => true,
      getSpeechRecognitionServices: () => ['com.google.android.tts'],
      getSupportedLocales: () => ({locales: ['en-US'], installedLocales: ['en-US']}),
    },
    ExpoTaskManager: {
      isAvailableAsync: () => true,
      getRegisteredTasksAsync: () => [],
      isTaskRegisteredAsync: () => false,
    },
    ExpoAlternateAppIcons: {
      getAppIconName: () => null,
      setAlternateAppIcon: (name: string) => name,
      supportsAlternateIcons: true,
    },
    ExpoIap: {
      initConnection: () => true,
      endConnection: () => true,
      fetchProducts: () => [],
      getAvailableItems: () => [],
      requestPurchase: () => [],
      consumePurchaseAndroid: () => true,
      acknowledgePurchaseAndroid: () => true,
    },
    ExpoUpdates: {
      isEnabled: false,
      checkForUpdateAsync: () => ({isAvailable: false}),
      fetchUpdateAsync: () => ({isNew: false}),
    },
    ExpoFetchModule: {classes: requests()},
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
    ExpoLocalization: {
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
    ExpoNetwork: {
      getNetworkStateAsync: () => ({type: 'WIFI', isConnected: true, isInternetReachable: true}),
    },
    ExpoCrypto: {
      getRandomValues: (array: Any) => void array.set(randomBytes(array.length)),
      getRandomBytes: (count: number) => new Uint8Array(randomBytes(count)),
      getRandomBytesAsync: (count: number) => new Uint8Array(randomBytes(count)),
      randomUUID: () => randomUUID(),
    },
    ExpoSpeech: {isSpeaking: () => false, getVoices: () => [], maxSpeechInputLength: 4000},
    ExpoSecureStore: secrets(memory.secrets),
    ExpoFontLoader: {getLoadedFonts: () => [], loadAsync: () => undefined},
  }
  return expo
}

/** Told until the app says that it has seen to it. */
function pressedPush(data?: Record<string, string>): GivenExpo {
  const request = {
    identifier: 'push',
    content: {title: '', body: '', data},
    trigger: {type: 'push'},
  }
  const actionIdentifier = 'expo.modules.notifications.actions.DEFAULT'
  let response = data ? {actionIdentifier, notification: {date: Date.now(), request}} : null
  return {
    getLastNotificationResponse: () => response,
    clearLastNotificationResponse: () => {
      response = null
    },
  }
}

function secrets(kept: Memory['secrets']): GivenExpo {
  return {
    setValueWithKeyAsync: (value: string, key: string) => void kept.set(key, value),
    getValueWithKeyAsync: (key: string) => kept.get(key) ?? null,
    deleteValueWithKeyAsync: (key: string) => void kept.delete(key),
    setValueWithKeySync: (value: string, key: string) => void kept.set(key, value),
    getValueWithKeySync: (key: string) => kept.get(key) ?? null,
    canUseBiometricAuthentication: () => false,
  }
}

/** Requests as Expo's own `fetch` makes them. */
function requests(): GivenExpo['classes'] {
  return {
    NativeResponse: {
      begin: self =>
        Object.assign(self, {
          status: -1,
          statusText: '',
          url: '',
          redirected: false,
          _rawHeaders: [],
        }),
      bodyUsed: self => !!self.isRead,
      async startStreaming(self) {
        self.isRead = true
        return new Uint8Array(await self.answer.arrayBuffer())
      },
      cancelStreaming: () => undefined,
      arrayBuffer: self => self.answer.arrayBuffer(),
      text: self => self.answer.text(),
    },
    NativeRequest: {
      begin(self, _object, response) {
        self.response = response
        self.abort = new AbortController()
      },
      async start(self, _object, url, init, body) {
        const {method, headers, redirect} = init
        const answer = await fetch(String(url), {
          method,
          headers: [...headers].map(
            ([name, value]: Any) => [String(name), String(value)] as [string, string],
          ),
          redirect,
          body: body ? new Uint8Array(body) : undefined,
          signal: self.abort.signal,
        })
        const {status, statusText, redirected} = answer
        self.tell(self.response, {
          ...{answer, status, statusText, redirected, url: answer.url},
          _rawHeaders: [...answer.headers],
        })
      },
      cancel: self => self.abort.abort(),
    },
  }
}
