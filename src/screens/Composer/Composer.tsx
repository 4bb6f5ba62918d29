import {useEffect, useState} from 'react'
import {StyleSheet} from 'react-native'
import Animated, {Easing, FadeOutDown, SlideInDown} from 'react-native-reanimated'
import {BottomSheetPortalProvider} from '@/components/BottomSheet/BottomSheet'
import {useOpenSheet} from '@/components/BottomSheet/host'
import {useTheme} from '@/components/theme'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {type ComposerOpts, composer} from '@/state/shell/composer'
import {ComposerScreen} from './ComposerScreen'

/** The composer, over every screen while it is open. Mounted once. */
export function Composer() {
  const options = composer.useValue()
  const [opening, setOpening] = useState({options, count: 0})
  if (opening.options !== options) setOpening({options, count: opening.count + 1})
  return options && <Surface key={opening.count} options={options} />
}

const rise = SlideInDown.duration(220).easing(Easing.out(Easing.cubic))
const leave = FadeOutDown.duration(140)

function Surface({options}: {options: ComposerOpts}) {
  const {atoms} = useTheme()
  // What lies under it is out of reach for a screen reader and the Tab key.
  useOpenSheet(true)
  useEffect(() => dismissKeyboard, [])
  return (
    <Animated.View
      entering={rise}
      exiting={leave}
      accessibilityViewIsModal
      style={[StyleSheet.absoluteFill, atoms.bg]}
    >
      <BottomSheetPortalProvider>
        <ComposerScreen options={options} />
      </BottomSheetPortalProvider>
    </Animated.View>
  )
}
