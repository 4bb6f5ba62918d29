/*
 * Lets single rooms be closed on chosen dates, with one editor for each resource behind a service
 * that is not staff.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {DateOverridesEditor} from '@/components/bookings/hours/time-off-editors'
import {SHEET} from '@/components/MirvakSheet'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useResourcesForServiceQuery} from '@/state/bookings/queries/services/resources'

/** A single room can be closed while the house is open. */
export function RoomDaysOff({serviceId}: {serviceId: string}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {data = []} = useResourcesForServiceQuery(serviceId)
  // The resources of a service can include staff, who are no rooms; whatever is of another kind
  // counts as one.
  const rooms = data.filter(({kind}) => kind !== 'staff')
  // Also the case while the query is loading or has failed, as data then defaults to an empty
  // list. A single room gets no name above its editor; with two or more, the names tell them
  // apart.
  if (!rooms.length) return null
  return (
    <View style={[a.gap_sm, {paddingHorizontal: SHEET.SIDE, paddingVertical: 10}]}>
      <Text style={[a.text_sm, a.font_semi_bold]}>{t`When it can’t be booked`}</Text>
      <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
        {t`Something is broken, or somebody has booked by telephone: close this room alone.`}
      </Text>
      {rooms.map(({id, name}) => (
        <View key={id} style={[a.gap_xs, a.pt_xs]}>
          {rooms.length > 1 && <Text style={[a.text_md, a.font_semi_bold]}>{name}</Text>}
          <DateOverridesEditor resourceId={id} />
        </View>
      ))}
    </View>
  )
}
