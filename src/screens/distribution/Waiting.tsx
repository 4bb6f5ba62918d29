/*
 * Fills the room it is given with the theme's background and a centred loader.
 */
import {View} from 'react-native'
import {Loader} from '@/components/Loader/Loader'
import {atoms as a, useTheme} from '@/components/theme'

/** A whole page that waits. */
export function Waiting() {
  const {bg} = useTheme().atoms
  return (
    <View style={[a.flex_1, a.align_center, a.justify_center, bg]}>
      <Loader size="xl" />
    </View>
  )
}
