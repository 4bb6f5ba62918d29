/*
 * Looks up places of one kind around a point and lists up to three that can be phoned. The query
 * waits for both coordinates; its result is filtered by `canCall`, and a tap on a row hands the
 * number to the system as a tel link. While nothing is found, loaded or known, it draws nothing at
 * all, not even the title.
 */
import {useLingui} from '@lingui/react/macro'
import {useQuery} from '@tanstack/react-query'
import {Fragment} from 'react'
import {View} from 'react-native'
import {Line} from '@/components/places/rows'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {telUri} from '@/lib/links/tel'
import {placesNear} from '@/lib/places/api/places'
import type {Point} from '@/lib/places/geocode'
import {openOutside} from '@/platform/links'
import {useHaptics} from '@/state/preferences/useHaptics'
import {PlaceRow} from '../pickers/PlaceRow'

interface Props {
  at?: Partial<Point>
  kind: string
  title?: string
}

/**
 * Ten minutes, in which the same kind and point are not asked for again.
 */
const FRESH_MS = 600_000
const SHOWN = 3
/** Shorter ones are no numbers that anybody answers. */
const FEWEST_DIGITS = 5

const canCall = ({phone}: {phone: string | null}) =>
  telUri(phone ?? '').replace(/\D/g, '').length >= FEWEST_DIGITS

/** Places close by that have a telephone, where nothing can be had in the app. */
export function CallRows({at: {lat, lng} = {}, kind, title}: Props) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const {data = []} = useQuery({
    queryKey: ['action', 'callable', kind, lat ?? 0, lng ?? 0],
    // `enabled` keeps this from running without coordinates, which is what makes the `!` hold. Six
    // are asked for, so three may lack a usable number and the list is still full.
    queryFn: () => placesNear({lat: lat!, lng: lng!, km: 10, kind, limit: 6}),
    enabled: lat !== undefined && lng !== undefined,
    staleTime: FRESH_MS,
  })
  // Filter first, then cut: the other way round, places without a number would use up the three
  // rows.
  const places = data.filter(canCall).slice(0, SHOWN)
  if (!places.length) return null
  const call = (phone: string) => {
    haptic('Light')
    void openOutside(telUri(phone)).catch(() => {})
  }
  return (
    <View testID="callRows">
      {!!title && <Text style={[a.text_md, a.font_semi_bold, a.leading_snug]}>{title}</Text>}
      {places.map((place, index) => (
        <Fragment key={place.id}>
          {index > 0 && <Line />}
          <PlaceRow place={place} hint={t`Calls them`} onCall={() => call(place.phone!)} />
        </Fragment>
      ))}
    </View>
  )
}
