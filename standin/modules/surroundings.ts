/*
 * Answers the location, media library, contacts and speech recognition modules. The owner affects
 * the permission methods alone, which share one function; the data methods give their fixed
 * answers without asking about permission.
 */
import {type Owner, permissionOf} from '../owner/owner'
import type {GivenExpo} from './expo'
import type {Make} from './pictures'

/** What is around the phone and in it, as far as its owner lets the app know. */
export function surroundings(make: Make, owner: Owner): Record<string, GivenExpo> {
  const allowed = () => permissionOf(owner)
  // Built at each call so that the timestamp is current. The current and the last known position
  // both come from here and differ in nothing else.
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
  return {
    ExpoLocation: {
      getForegroundPermissionsAsync: allowed,
      requestForegroundPermissionsAsync: allowed,
      hasServicesEnabledAsync: () => true,
      getProviderStatusAsync: () => ({locationServicesEnabled: true, backgroundModeEnabled: false}),
      getCurrentPositionAsync: place,
      getLastKnownPositionAsync: place,
      // The coordinates passed in are not looked at: each place has this one address.
      reverseGeocodeAsync: () => [
        {city: 'Casablanca', country: 'Morocco', isoCountryCode: 'MA', name: 'Casablanca'},
      ],
    },
    ExpoMediaLibraryNext: {
      getPermissionsAsync: allowed,
      requestPermissionsAsync: allowed,
      classes: {
        Asset: {
          // The arguments are ignored. The '1' reaches begin as its third argument and becomes the
          // id of the asset.
          create: () => make('ExpoMediaLibraryNext', 'Asset', '1'),
          begin: (self, _object, id) => Object.assign(self, {id}),
        },
      },
    },
    ExpoMediaLibrary: {getPermissionsAsync: allowed, requestPermissionsAsync: allowed},
    ExpoContacts: {
      getPermissionsAsync: allowed,
      requestPermissionsAsync: allowed,
      // With both page flags false, a caller that loads page after page stops after this one.
      getContactsAsync: () => ({data: [], hasNextPage: false, hasPreviousPage: false, total: 0}),
    },
    ExpoSpeechRecognition: {
      getPermissionsAsync: allowed,
      requestPermissionsAsync: allowed,
      isRecognitionAvailable: () => true,
      getSpeechRecognitionServices: () => ['com.google.android.tts'],
      getSupportedLocales: () => ({locales: ['en-US'], installedLocales: ['en-US']}),
    },
  }
}
