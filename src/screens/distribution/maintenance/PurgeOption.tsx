/*
 * Draws one deletable part of the register as a pressable card: a title in the negative colour, an
 * explanation below it and, while that part is being looked at or deleted, a spinner at the end.
 */
import {View} from 'react-native'
import {Loader} from '@/components/Loader/Loader'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {Card} from '@/screens/distribution/kit/Card'
import {useDir} from '@/screens/distribution/kit/dir'

interface Props {
  title: string
  body: string
  onPress: () => void
  /**
   * Separate from isBusy, since a running action disables all the options but only the one
   * concerned shows the spinner.
   */
  disabled: boolean
  isBusy: boolean
}

/** Something large that can be deleted. */
export function PurgeOption({title, body, onPress, disabled, isBusy}: Props) {
  const {atoms, palette} = useTheme()
  const {row, text} = useDir()
  return (
    <Card label={title} disabled={disabled} style={a.p_lg} onPress={onPress}>
      <View style={[row, a.align_center, a.gap_md]}>
        <View style={[a.flex_1, a.gap_2xs]}>
          <Text style={[a.text_md, a.font_bold, text, {color: palette.negative_600}]}>{title}</Text>
          <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium, text]}>{body}</Text>
        </View>
        {isBusy && <Loader size="md" />}
      </View>
    </Card>
  )
}
