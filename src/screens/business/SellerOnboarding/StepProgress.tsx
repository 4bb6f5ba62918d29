/*
 * Draws a row of small bars, filled up to the current step, and offers them to assistive
 * technology as a single progress bar. Steps count from 1 while the bars count from 0: at step 3
 * of 6 the bars 0, 1 and 2 are filled. The default total matches the six pages in
 * SellerOnboardingScreen and has to change with them.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useRow} from '@/components/kit/row'
import {atoms as a, useTheme} from '@/components/theme'

/**
 * The radius is half the height, which makes the ends fully round.
 */
const BAR = {width: 18, height: 3, borderRadius: 1.5}

/** How far one is. */
export function StepProgress({current, total = 6}: {current: number; total?: number}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const row = useRow()
  return (
    <View
      accessible
      role="progressbar"
      accessibilityLabel={t`Step ${current} of ${total}`}
      accessibilityValue={{min: 0, max: total, now: current}}
      style={[row, a.justify_center, {gap: 6}]}
    >
      {Array.from({length: total}, (_, index) => (
        <View
          key={index}
          style={[
            BAR,
            {
              backgroundColor:
                index < current ? atoms.text.color : atoms.border_contrast_low.borderColor,
            },
          ]}
        />
      ))}
    </View>
  )
}
