/*
 * Shows a red warning row with an icon and one sentence, and hands that same sentence to
 * useAnnounced. It takes no props and decides nothing itself: whoever renders it has already found
 * that the picture is gone.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Warning_Stroke2_Corner0_Rounded as Warning} from '@/components/icons/Warning'
import {useAnnounced} from '@/components/kit/announced'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

/** The phone has cleared a picture away: the post, or the comment, waits until its writer has decided. */
export function LostPicture() {
  const {t} = useLingui()
  const {palette} = useTheme()
  const {row, textStart} = useReading()
  // One string serves both the announcement and the visible text, so the two can't drift apart.
  const line = t`A picture is no longer on this phone. Take it out, or pick it once more.`
  useAnnounced(line)
  return (
    <View role="alert" style={[row, a.align_center, a.gap_sm, a.py_sm]}>
      <Warning size="sm" fill={palette.negative_500} />
      <Text style={[a.flex_1, textStart, a.text_sm, a.leading_snug, {color: palette.negative_500}]}>
        {line}
      </Text>
    </View>
  )
}
