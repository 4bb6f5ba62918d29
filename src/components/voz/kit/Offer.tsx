import {StyleSheet, View} from 'react-native'
import {useAnnounced} from '@/components/kit/announced'
import {Plain} from './parts'

interface Props {
  testID: string
  label: string
  hint: string
  /** Where the words over the sand end. */
  top: number
  onPress: () => void
}

/** Something that the player may do now, over the sand. */
export function Offer({top, ...button}: Props) {
  useAnnounced(button.label)
  return (
    <View style={[styles.place, {top: top + 8}]}>
      <Plain strong {...button} />
    </View>
  )
}

const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    left: 0,
    right: 0,
    alignItems: 'center',
    pointerEvents: 'box-none',
  },
})
