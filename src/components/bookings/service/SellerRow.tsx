import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {RowChevron} from '@/components/studio-kit/RowChevron'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {Service} from '@/lib/bookings/api/services/record'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {displayHandle} from '@/lib/strings/handles'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useHouseOf} from '@/state/shop/house'

export interface Seller {
  handle?: string | null
  displayName?: string | null
  avatar?: string | null
}

interface Props {
  service: Service
  /** Where it is known already. */
  profile: Seller | undefined
}

/** Who offers it, and the way to everything else that they can be booked for. */
export function SellerRow({service, profile}: Props) {
  const {t} = useLingui()
  const {row} = useReading()
  const {atoms} = useTheme()
  const navigation = useNavigationDeduped()
  const {sellerDid, sellerHandle, sellerDisplayName, sellerAvatar} = service
  const handle = profile?.handle ?? sellerHandle
  const {name: house} = useHouseOf(service)
  const name =
    sanitizeDisplayName(house || profile?.displayName || sellerDisplayName || '') ||
    (handle ? displayHandle(handle) : t`The seller`)
  return (
    <Pressable
      role="button"
      accessibilityLabel={name}
      accessibilityHint={t`Opens all that can be booked there`}
      onPress={() => navigation.push('BookingProfile', {name: handle || sellerDid})}
      style={({pressed}) => [row, a.align_center, a.gap_md, pressed && {opacity: 0.6}]}
    >
      <UserAvatar size={44} avatar={profile?.avatar ?? sellerAvatar} name={name} />
      <View style={[a.flex_1, a.gap_2xs]}>
        <Text emoji numberOfLines={1} style={[a.text_md, a.font_semi_bold, a.leading_snug]}>
          {name}
        </Text>
        {!!handle && (
          <Text numberOfLines={1} style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
            {displayHandle(handle, '@')}
          </Text>
        )}
      </View>
      <RowChevron />
    </Pressable>
  )
}
