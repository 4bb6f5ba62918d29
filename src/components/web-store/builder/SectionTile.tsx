/*
 * Sets a section's icon in the accent colour on a rounded square of the same colour, made faint.
 */
import {View} from 'react-native'
import {RADIUS} from '@/components/kit/tokens'
import {atoms as a, useTheme} from '@/components/theme'
import {SectionIcon} from './SectionIcon'

/** A kind's icon on a tile of its own tint. */
export function SectionTile({type}: {type: string}) {
  // Must be a colour of six hex digits: the 12 put after it is its opacity, 18 of 255 or about 7
  // percent.
  const {primary_500} = useTheme().palette
  return (
    <View
      style={[
        a.align_center,
        a.justify_center,
        a.curve_continuous,
        {width: 40, height: 40, borderRadius: RADIUS.thumb, backgroundColor: `${primary_500}12`},
      ]}
    >
      <SectionIcon type={type} size={22} fill={primary_500} />
    </View>
  )
}
