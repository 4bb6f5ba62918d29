/*
 * Draws a bordered box in place of a card: a spinner as long as `error` is null, and after that
 * the address with a readable form of the error under it.
 */
import {type StyleProp, View, type ViewStyle} from 'react-native'
import {Loader} from '@/components/Loader/Loader'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {cleanError} from '@/lib/errors/texts'

interface Props {
  address: string
  error: Error | null
  style?: StyleProp<ViewStyle>
}

/** Stands for a card while its subject is looked up, and says so when it could not be. */
export function Waiting({address, error, style}: Props) {
  const {atoms, palette} = useTheme()
  // Shared by both states, so width, border and background stay the same when the spinner gives
  // way to the error.
  const box = [a.w_full, a.rounded_sm, a.border, atoms.border_contrast_medium, atoms.bg_contrast_25]
  if (!error) {
    return (
      <View style={[box, a.align_center, a.justify_center, {paddingVertical: 40}, style]}>
        <Loader size="xl" />
      </View>
    )
  }
  // The padding of 48 on both sides leaves an equal free strip at either end, whichever way the
  // text reads.
  return (
    <View style={[box, a.align_start, a.p_md, a.gap_xs, {paddingRight: 48, paddingLeft: 48}]}>
      <Text numberOfLines={1} style={atoms.text_contrast_high}>
        {address}
      </Text>
      <Text numberOfLines={2} style={{color: palette.negative_400}}>
        {cleanError(error)}
      </Text>
    </View>
  )
}
