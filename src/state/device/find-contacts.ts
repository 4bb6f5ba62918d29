import {isFindContactsFeatureEnabled} from '@/lib/find-contacts'
import {useGeolocation} from './geolocation'

/** Whether address books can be matched where the phone is. */
export const useIsFindContactsFeatureEnabledBasedOnGeolocation = () =>
  isFindContactsFeatureEnabled(useGeolocation().countryCode)
