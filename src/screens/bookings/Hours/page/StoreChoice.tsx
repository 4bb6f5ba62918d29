import {useLingui} from '@lingui/react/macro'
import {Pressable} from 'react-native'
import {SPINE_PRIMARY} from '@/components/kit/tokens'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {displayHandle} from '@/lib/strings/handles'
import {useProfileQuery} from '@/state/people/queries/profile/query'

interface Props {
  did: string
  own: boolean
  on: boolean
  onPress: () => void
}

/** One of the stores whose hours can be shown. */
export function StoreChoice({did, own, on, onPress}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {data} = useProfileQuery({did: own ? undefined : did})
  const name = sanitizeDisplayName(data?.displayName) || (data && displayHandle(data.handle))
  return (
    <Pressable
      role="button"
      accessibilityHint={t`Shows the hours of this shop`}
      aria-selected={on}
      hitSlop={{top: 10, bottom: 10}}
      onPress={onPress}
      style={({pressed}) => pressed && {opacity: 0.6}}
    >
      <Text
        emoji
        numberOfLines={1}
        style={[
          a.text_md,
          on ? [a.font_semi_bold, {color: SPINE_PRIMARY}] : atoms.text_contrast_medium,
        ]}
      >
        {own ? t`Your own shop` : name || t`A shop`}
      </Text>
    </Pressable>
  )
}
