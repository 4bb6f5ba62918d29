/*
 * Builds the table of answers that stands in for Expo's native modules, keyed by module name.
 * Larger groups come from sibling helpers, which get the owner, the memory or the factory they
 * need; small modules are answered inline with fixed values. What has to last is held in the
 * caller's memory object, not here.
 */
import {randomBytes, randomUUID} from 'node:crypto'
import type {Engine} from '../engine/engine'
import type {Any} from '../engine/realm'
import type {Owner} from '../owner/owner'
import type {GivenExpo} from './expo'
import {facts} from './facts'
import {files} from './files'
import {media} from './media'
import {type Make, pictures} from './pictures'
import {type Push, pushes} from './pushes'
import {requests} from './requests'
import type {Memory} from './storage'
import {surroundings} from './surroundings'

/**
 * The language and application aren't used here by name: they stay in the rest object and go to
 * facts.
 */
interface Bearer {
  language: string
  application: string
  owner: Owner
  /** What the push carries that was pressed to open the app. */
  push?: Push
}

/** What Expo's modules answer on this phone. */
export function expoAnswers(
  engine: Engine,
  memory: Memory,
  {owner, push, ...told}: Bearer,
): Record<string, GivenExpo> {
  // Looks the class up in the app's global when called, not now, so the app's Expo modules needn't
  // exist yet while this table is built.
  const make: Make = (module, name, ...args) =>
    new engine.global.expo.modules[module][name](...args)
  // Comes first because its recording and picture helpers are handed to media and pictures below.
  const {modules, picture, recording} = files(
    (name, ...args) => make('FileSystem', name, ...args),
    memory.folder,
  )
  // With spreads a later key replaces an earlier one whole, so two groups that answer for the same
  // module would not be merged.
  return {
    ...modules,
    ...media(engine, owner, recording),
    ...pictures(make, owner, picture),
    ...surroundings(make, owner),
    ...pushes(owner, push),
    ...facts(told),
    ExpoClipboard: {
      getStringAsync: () => '',
      // Reports success but stores nothing, so a copied text can't be read back.
      setStringAsync: () => true,
      hasStringAsync: () => false,
      hasImageAsync: () => false,
    },
    ExpoWebBrowser: {
      openBrowserAsync: () => ({type: 'opened'}),
      getCustomTabsSupportingBrowsersAsync: () => ({browserPackages: [], servicePackages: []}),
    },
    ExpoTaskManager: {
      isAvailableAsync: () => true,
      getRegisteredTasksAsync: () => [],
      isTaskRegisteredAsync: () => false,
    },
    ExpoAlternateAppIcons: {
      getAppIconName: () => null,
      // Echoes the name as if the icon had changed, while getAppIconName goes on answering null.
      setAlternateAppIcon: (name: string) => name,
      supportsAlternateIcons: true,
    },
    ExpoIap: {
      // The shop connects but has no products and no earlier purchases, and a purchase request
      // comes back with an empty list.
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
    ExpoNetwork: {
      getNetworkStateAsync: () => ({type: 'WIFI', isConnected: true, isInternetReachable: true}),
    },
    ExpoCrypto: {
      // Fills the app's own array in place and returns nothing, unlike the two below, which hand
      // back a new array.
      getRandomValues: (array: Any) => void array.set(randomBytes(array.length)),
      // Copies the bytes out of Node's Buffer, so that the app gets a plain Uint8Array.
      getRandomBytes: (count: number) => new Uint8Array(randomBytes(count)),
      getRandomBytesAsync: (count: number) => new Uint8Array(randomBytes(count)),
      randomUUID: () => randomUUID(),
    },
    ExpoSpeech: {isSpeaking: () => false, getVoices: () => [], maxSpeechInputLength: 4000},
    ExpoSecureStore: secrets(memory.secrets),
    ExpoFontLoader: {getLoadedFonts: () => [], loadAsync: () => undefined},
  }
}

/**
 * The synchronous and asynchronous calls share one map, so a value set by one is seen by the
 * other. The map belongs to memory and keeps its entries when the table is built again from the
 * same memory. Setters take the value before the key, and a missing key reads as null, not
 * undefined.
 */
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
