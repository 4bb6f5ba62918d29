import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {memo} from 'react'
import {Pressable, View} from 'react-native'
import {useDialogControl} from '@/components/Dialog'
import {ChevronTopBottom_Stroke2_Corner0_Rounded as Switch} from '@/components/icons/ChevronTopBottom'
import {useReading} from '@/components/kit/reading'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {displayHandle} from '@/lib/strings/handles'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {useCurrentAccountProfile} from '@/state/people/useCurrentAccountProfile'
import {useSetDrawerOpen} from '@/state/shell/drawer/open'
import {navigate} from '@/state/shell/navigation/ref'
import {SwitchAccountDialog} from './SwitchAccountDialog'

/** Who is signed in; a press opens their profile. */
export const DrawerProfileCard = memo(function DrawerProfileCard() {
  const {t} = useLingui()
  const {row, textStart, inLine} = useReading()
  const {text_contrast_medium} = useTheme().atoms
  const setOpen = useSetDrawerOpen()
  const switcher = useDialogControl()
  const profile = useCurrentAccountProfile()
  const followers = useProfileQuery({did: profile?.did}).data?.followersCount
  if (!profile) return <View style={a.flex_1} />
  const name = sanitizeDisplayName(profile.displayName) || displayHandle(profile.handle)
  return (
    <View style={[row, a.flex_1, a.align_center]}>
      <Pressable
        testID="menuProfile"
        accessibilityRole="button"
        accessibilityLabel={name}
        accessibilityHint={t`Opens your profile`}
        onPress={() => {
          setOpen(false)
          navigate('Profile', {name: profile.did})
        }}
        style={({pressed}) => [
          row,
          a.flex_1,
          a.align_center,
          a.gap_md,
          a.p_sm,
          pressed && {opacity: 0.6},
        ]}
      >
        <UserAvatar size={44} avatar={profile.avatar} name={name} />
        <View style={a.flex_1}>
          <Text emoji numberOfLines={1} style={[a.text_md, a.font_bold, textStart]}>
            {name}
          </Text>
          <Text numberOfLines={1} style={[a.text_sm, textStart, text_contrast_medium]}>
            {inLine(
              displayHandle(profile.handle),
              followers !== undefined &&
                t`${plural(followers, {one: '# follower', other: '# followers'})}`,
            )}
          </Text>
        </View>
      </Pressable>
      <Pressable
        testID="menuSwitchAccount"
        accessibilityRole="button"
        accessibilityLabel={t`Switch account`}
        hitSlop={10}
        onPress={switcher.open}
        style={({pressed}) => [a.p_xs, pressed && {opacity: 0.6}]}
      >
        <Switch size="sm" fill={text_contrast_medium.color} />
      </Pressable>
      <SwitchAccountDialog control={switcher} />
    </View>
  )
})
