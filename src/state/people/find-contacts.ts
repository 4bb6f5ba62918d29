import {isFindContactsFeatureEnabled} from '@/lib/people/find-contacts'
import {useGeolocation} from '../device/geolocation'

/** Whether address books can be matched where the phone is. */
export const useIsFindContactsFeatureEnabledBasedOnGeolocation = () =>
  isFindContactsFeatureEnabled(useGeolocation().countryCode)
