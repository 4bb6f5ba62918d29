import {useLingui} from '@lingui/react/macro'
import type {DriverOffer} from '@/lib/rides/places'
import {isolated} from '@/lib/strings/text'
import {WriteTo} from '../hub/WriteTo'

/** For whoever can’t find the car, or has left something in it. */
export function WriteToDriver({driver: {did, name}}: {driver: DriverOffer}) {
  const {t} = useLingui()
  if (!did) return null
  return (
    <WriteTo did={did} label={name ? t`Write to ${isolated(name)}` : t`Write to your driver`} />
  )
}
