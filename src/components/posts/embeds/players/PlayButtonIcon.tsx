import {View} from 'react-native'
import {Play_Filled_Corner0_Rounded as Play} from '@/components/icons/Play'
import {atoms as a, useTheme} from '@/components/theme'

/** A play mark on a disc, to be centred by what is around it. */
export function PlayButtonIcon({size = 32}: {size?: number}) {
  const {scheme, palette, atoms} = useTheme()
  const edge = size + size / 1.5
  // The contrast ramp ends in white on a dark theme and in black on a light one.
  const ground = scheme === 'dark' ? palette.contrast_975 : palette.white
  const ink = scheme === 'dark' ? palette.contrast_25 : palette.contrast_975
  return (
    <View style={[a.align_center, a.justify_center, {width: edge, height: edge}]}>
      {/* Android draws what has a shadow over what has none, unless a view of its own keeps it apart. */}
      <View style={[a.absolute, a.inset_0, a.pointer_events_none]}>
        <View
          style={[
            a.flex_1,
            a.rounded_full,
            atoms.shadow_sm,
            {backgroundColor: ground, opacity: 0.82},
          ]}
        />
      </View>
      <View>
        <Play width={size} fill={ink} />
      </View>
    </View>
  )
}
