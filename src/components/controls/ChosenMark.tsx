import {StyleSheet, View} from 'react-native'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {useTheme} from '@/components/theme'

/** The circle at the end of a row that can be chosen. The row itself tells a screen reader. */
export function ChosenMark({isChosen}: {isChosen: boolean}) {
  const {text, text_contrast_low, text_inverted} = useTheme().atoms
  const colors = isChosen
    ? {backgroundColor: text.color, borderColor: text.color}
    : {borderColor: text_contrast_low.color}
  return (
    <View style={[styles.circle, colors]}>
      {isChosen && <Check size="xs" style={text_inverted} />}
    </View>
  )
}

const styles = StyleSheet.create({
  circle: {
    width: 22,
    height: 22,
    borderRadius: 11,
    borderWidth: 1.5,
    alignItems: 'center',
    justifyContent: 'center',
  },
})
