import {View} from 'react-native'
import {useItemContext} from '@/components/forms/Toggle'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {Icon, type KitIcon} from './Icon'

interface Props {
  icon?: KitIcon
  title: string
  subtitle?: string
}

/** What a row says that is on or off, or one of a choice, as the kit's other rows do. */
export function ItemWords({icon, title, subtitle}: Props) {
  const {text_contrast_medium} = useTheme().atoms
  const faded = useItemContext().disabled && {opacity: 0.5}
  return (
    <>
      {icon && (
        <View style={faded}>
          <Icon icon={icon} size="lg" />
        </View>
      )}
      <View style={[a.flex_1, a.gap_2xs, faded]}>
        <Text style={[a.text_md, a.font_medium]}>{title}</Text>
        {!!subtitle && (
          <Text style={[a.text_sm, a.leading_snug, text_contrast_medium]}>{subtitle}</Text>
        )}
      </View>
    </>
  )
}
