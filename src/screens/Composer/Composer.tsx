/*
 * Shows the composer while the shared composer state holds options, and nothing when it holds
 * none. Surface lays it over the full screen at the order that useLayer gives, marks it as modal
 * for screen readers, and hands its place on to layers opened inside it.
 */
import {useEffect, useState} from 'react'
import {StyleSheet} from 'react-native'
import Animated, {Easing, FadeOutDown, SlideInDown} from 'react-native-reanimated'
import {BottomSheetPortalProvider} from '@/components/BottomSheet/BottomSheet'
import {useTheme} from '@/components/theme'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {type ComposerOpts, closeComposer, composer} from '@/state/shell/composer'
import {LayerProvider, useLayer} from '@/state/shell/layers'
import {ComposerScreen} from './ComposerScreen'

/** The composer, over every screen while it is open. Mounted once. */
export function Composer() {
  const options = composer.useValue()
  // The count is Surface's key and rises whenever the options change: starting closed, opening
  // gives 1, closing 2, opening again 3. New options therefore mount a new Surface with fresh
  // state, even if the old one was still open.
  const [opening, setOpening] = useState({options, count: 0})
  if (opening.options !== options) setOpening({options, count: opening.count + 1})
  return options && <Surface key={opening.count} options={options} />
}

const rise = SlideInDown.duration(220).easing(Easing.out(Easing.cubic))
const leave = FadeOutDown.duration(140)

function Surface({options}: {options: ComposerOpts}) {
  const {atoms} = useTheme()
  const {place, order, isCovered} = useLayer({
    // What belongs to another account is not for its user to decide on.
    leave: why => why !== 'account' && closeComposer(),
  })
  // Nothing happens on mount: dismissKeyboard is the effect's cleanup and runs when Surface goes.
  useEffect(() => dismissKeyboard, [])
  return (
    <LayerProvider value={place}>
      <Animated.View
        entering={rise}
        exiting={leave}
        aria-hidden={isCovered}
        accessibilityViewIsModal
        style={[StyleSheet.absoluteFill, atoms.bg, {zIndex: order}]}
      >
        <BottomSheetPortalProvider>
          <ComposerScreen options={options} />
        </BottomSheetPortalProvider>
      </Animated.View>
    </LayerProvider>
  )
}
