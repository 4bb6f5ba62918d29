import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {View} from 'react-native'
import {WeeklyAvailabilityEditor} from '@/components/bookings/hours/editors'
import {DateOverridesEditor} from '@/components/bookings/hours/time-off-editors'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {StaffStoreServices} from '@/lib/bookings/api/services/storefront'
import {displayHandle} from '@/lib/strings/handles'
import {useProjectsQuery} from '@/state/business/queries/projects'
import {relationLabel} from '@/state/studio/rooms/roles'

interface Props {
  store: StaffStoreServices
  /** Nothing until it is known. */
  relation?: string
  isOwn: boolean
}

/** Whoever has several businesses is booked in each by itself. */
function useBusinessOf({services}: StaffStoreServices, isOwn: boolean) {
  const {data = []} = useProjectsQuery(isOwn)
  const [id, ...others] = new Set(services.map(({projectId}) => projectId))
  return others.length || data.length < 2
    ? undefined
    : data.find(project => project.id === id)?.title
}

/** Somebody's own hours in one store. */
export function StoreAvailabilityCard({store, relation, isOwn}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {storeName, storeHandle, resourceId} = store
  const business = useBusinessOf(store, isOwn)
  const sellerDid = isOwn ? undefined : store.storeDid
  const name = business || storeName || (storeHandle ? displayHandle(storeHandle) : t`A shop`)
  const what = isOwn ? t`Your own shop` : relation && relationLabel(relation, t)
  return (
    <View style={a.gap_xl}>
      <View style={a.gap_2xs}>
        <Text emoji accessibilityRole="header" style={[a.text_2xl, a.font_bold]}>
          {name}
        </Text>
        {what && <Text style={[a.text_sm, atoms.text_contrast_medium]}>{what}</Text>}
      </View>
      <Section
        label={t`Your week`}
        hint={t`Until you set hours of your own, you can be booked whenever the shop is open.`}
      >
        <WeeklyAvailabilityEditor resourceId={resourceId} sellerDid={sellerDid} />
      </Section>
      <Section label={t`Your days off`}>
        <DateOverridesEditor
          resourceId={resourceId}
          sellerDid={sellerDid}
          mine={!isOwn || undefined}
        />
      </Section>
    </View>
  )
}

function Section({label, hint, children}: {label: string; hint?: string; children: ReactNode}) {
  const {atoms} = useTheme()
  const {textStart} = useReading()
  return (
    <View style={a.gap_sm}>
      <Text
        accessibilityRole="header"
        style={[a.text_sm, a.font_semi_bold, textStart, atoms.text_contrast_medium]}
      >
        {label}
      </Text>
      {hint && (
        <Text style={[a.text_sm, a.leading_snug, textStart, atoms.text_contrast_medium]}>
          {hint}
        </Text>
      )}
      {children}
    </View>
  )
}
