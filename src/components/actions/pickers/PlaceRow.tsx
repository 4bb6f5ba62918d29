import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {Bed_Stroke2_Corner2_Rounded as Bed} from '@/components/icons/Bed'
import {BowlIcon as Bowl} from '@/components/icons/BowlIcon'
import {Briefcase_Stroke2_Corner2_Rounded as Work} from '@/components/icons/Briefcase'
import {Car_Stroke2_Corner2_Rounded as Car} from '@/components/icons/Car'
import {Home_Stroke2_Corner2_Rounded as Home} from '@/components/icons/Home'
import {PinLocation_Stroke2_Corner0_Rounded as Pin} from '@/components/icons/PinLocation'
import {Star_Stroke2_Corner0_Rounded as Star} from '@/components/icons/Star'
import {DropRow} from '@/components/places/rows'
import type {NearPlace} from '@/lib/places/api/places'
import {shownKm} from '@/lib/places/label'
import {isolated} from '@/lib/strings/text'

const ICONS = {stay: Bed, restaurant: Bowl, taxi: Car, home: Home, work: Work} as const

interface Props {
  place: NearPlace
  /** Letters of its name that somebody has typed. */
  typed?: string
  /** One of the user's own places: what it is to them. */
  saved?: string
  hint: string
  onPress?: () => void
  /** The whole row calls the place. */
  onCall?: () => void
}

/** A place of a list: what it is called, where it lies, how far that is and what people think of it. */
export function PlaceRow({place, typed, saved, hint, onPress, onCall}: Props) {
  const {t, i18n} = useLingui()
  const {id, name, address, phone, km, rating, ratingsCount} = place
  const known = Object.hasOwn(ICONS, saved ?? place.kind)
  const Icon = known ? ICONS[(saved ?? place.kind) as keyof typeof ICONS] : saved ? Star : Pin
  const number = (value: number) => i18n.number(value, {maximumFractionDigits: 1})
  const distance = km === null ? '' : number(shownKm(km))
  const stars = rating ? number(rating) : ''
  const facts = [
    distance && t`${distance} km`,
    stars && t`${stars} of 5`,
    stars && ratingsCount && t`${plural(ratingsCount, {one: '# rating', other: '# ratings'})}`,
  ]
  return (
    <DropRow
      testID={`place-${id}`}
      icon={Icon}
      title={name}
      typed={typed}
      sub={(onCall && phone ? isolated(phone) : address) ?? undefined}
      note={facts.filter(Boolean).join(' · ')}
      hint={hint}
      onPress={onCall ?? onPress ?? (() => {})}
    />
  )
}
