import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Message_Stroke2_Corner0_Rounded as Message} from '@/components/icons/Message'
import {Person_Stroke2_Corner0_Rounded as Person} from '@/components/icons/Person'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {useReading} from '@/components/kit/reading'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {SellerProfile} from '@/lib/bookings/seller-profile'
import {storeUrl} from '@/lib/links/urls'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {displayHandle} from '@/lib/strings/handles'
import {openOutside} from '@/platform/links'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useWriteToSeller} from '@/state/shop/useWriteToSeller'
import {ProfileActionChip} from './ProfileActionChip'

/** Who can be booked, and the ways to the rest of them. */
export function HeaderCard({profile}: {profile: SellerProfile}) {
  const {t} = useLingui()
  const {row} = useReading()
  const {atoms} = useTheme()
  const navigation = useNavigationDeduped()
  const {did, handle, displayName, avatar, description} = profile
  const about = description?.replace(/\s+/g, ' ').trim()
  const shownHandle = handle ? displayHandle(handle) : ''
  const name = sanitizeDisplayName(displayName ?? '') || shownHandle || t`The seller`
  const {write} = useWriteToSeller(did)
  const onPressViewStore = () => {
    if (handle) openOutside(storeUrl(handle)).catch(() => {})
  }
  return (
    <View style={a.gap_md}>
      <View style={[row, a.align_center, a.gap_md]}>
        <UserAvatar size={56} avatar={avatar} name={name} />
        <View style={[a.flex_1, a.gap_2xs]}>
          <Text
            emoji
            accessibilityRole="header"
            numberOfLines={2}
            style={[a.text_xl, a.font_bold, a.leading_snug]}
          >
            {name}
          </Text>
          {!!shownHandle && (
            <Text numberOfLines={1} style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
              {shownHandle}
            </Text>
          )}
        </View>
      </View>
      {!!about && (
        <Text emoji numberOfLines={3} style={[a.text_md, atoms.text_contrast_high]}>
          {about}
        </Text>
      )}
      <View style={[row, a.flex_wrap, a.gap_sm]}>
        <ProfileActionChip icon={Bag} label={t`Store`} onPress={onPressViewStore} />
        <ProfileActionChip
          icon={Person}
          label={t`Profile`}
          onPress={() => navigation.push('Profile', {name: did})}
        />
        {write && <ProfileActionChip icon={Message} label={t`Write`} onPress={write} />}
      </View>
    </View>
  )
}
