import {useLingui} from '@lingui/react/macro'
import {useEffect, useState} from 'react'
import {whileSamePerson} from '@/base/account-scope'
import {useOnce} from '@/base/useOnce'
import * as Toast from '@/components/Toast'
import {tellBlocked} from '@/components/tell-blocked'
import type {Draft} from '@/lib/bookings/booking-draft'
import {requestForegroundLocation} from '@/lib/places/location-ask'
import {getAddress, getLastPosition, getLocationPermission, getPosition} from '@/platform/location'
import {addressText} from './place'

const YOUNG_MS = 60_000

/** Writes down where the phone is. It is offered only where that was allowed before. */
export function useMyPlace(address: string, change: (change: Partial<Draft>) => void) {
  const {t} = useLingui()
  const [isAllowed, setAllowed] = useState(false)
  const {isBusy: isLocating, once} = useOnce()
  useEffect(() => {
    getLocationPermission().then(
      status => setAllowed(status === 'granted'),
      () => {},
    )
  }, [])
  const fillFromMyLocation = () =>
    once(async () => {
      const isSame = whileSamePerson()
      try {
        const isGranted =
          (await getLocationPermission()) === 'granted' ||
          (await requestForegroundLocation()).granted
        if (!isGranted) {
          return tellBlocked(
            t`The app isn’t allowed to know where you are. You can allow it in the settings.`,
          )
        }
        const at = (await getLastPosition(YOUNG_MS)) ?? (await getPosition())
        if (!at) throw new Error('No position')
        const found = await getAddress(at).catch(() => undefined)
        // The form has somebody else's words by now.
        if (!isSame()) return
        if (address.trim()) {
          change({at})
          return Toast.show(t`Your address stays as you wrote it. The pin is sent with it.`)
        }
        change({at, address: addressText(found, at)})
      } catch {
        Toast.show(t`Your phone can’t tell where you are.`, {type: 'error'})
      }
    })
  return {isAllowed, isLocating, fillFromMyLocation}
}
