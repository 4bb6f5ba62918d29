/*
 * Draws the steps as dots with labels, joined by lines, and colours them up to the current one. To
 * a screen reader the whole is a single progress bar.
 */
import {Fragment} from 'react'
import {View} from 'react-native'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useDir} from '@/screens/distribution/kit/dir'

interface Props {
  /** The last one that was reached. */
  index: number
  /**
   * Also used as React keys, so no two may be the same.
   */
  labels: string[]
}

/** How far one is. */
export function Stepper({index, labels}: Props) {
  const {atoms, palette} = useTheme()
  const {row} = useDir()
  // `index` counts from 0 and the spoken value from 1: index 1 of three labels is read as the
  // second label, 2 of 3.
  return (
    <View
      accessible
      role="progressbar"
      accessibilityLabel={labels[index]}
      accessibilityValue={{min: 1, max: labels.length, now: index + 1}}
      style={[row, a.align_center, a.gap_sm]}
    >
      {labels.map((label, step) => {
        const isReached = step <= index
        // A line takes the colour of the step it leads to. At index 1 the first two dots and the
        // line between them are coloured, the second line and the third dot are not.
        const backgroundColor = isReached ? palette.primary_500 : palette.contrast_100
        return (
          <Fragment key={label}>
            {step > 0 && <View style={[a.flex_1, {height: 2, backgroundColor}]} />}
            <View style={[row, a.align_center, a.gap_xs]}>
              <View style={[DOT, {backgroundColor}]} />
              <Text
                style={[
                  {fontSize: 12, fontWeight: isReached ? '700' : '500'},
                  !isReached && atoms.text_contrast_medium,
                ]}
              >
                {label}
              </Text>
            </View>
          </Fragment>
        )
      })}
    </View>
  )
}

const DOT = {width: 8, height: 8, borderRadius: 4}
