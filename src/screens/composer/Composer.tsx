/*
 * Shows the composer as one surface for as long as `composer` holds a value, and spreads that
 * value into ComposerScreen as its props. A new value gets a new surface, so nothing that React
 * keeps inside carries over from one opening to the next. The surface takes a place among the
 * app's layers and is told there why it has to leave.
 */
import {useQueryClient} from '@tanstack/react-query'
import {type ComponentProps, useEffect, useState} from 'react'
import {StyleSheet} from 'react-native'
import Animated, {Easing, FadeOutDown, SlideInDown} from 'react-native-reanimated'
import {BottomSheetPortalProvider} from '@/components/BottomSheet/BottomSheet'
import {BelowDrop} from '@/components/layer/BelowDrop'
import {useTheme} from '@/components/theme'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {closeComposer, composer, setComposerAside} from '@/state/composer/composer'
import {LayerProvider, useLayerPlace} from '@/state/shell/layers'
import {clearThumbnailCache} from '@/state/video-editor/video-upload/thumbnail'
import {ComposerScreen} from './ComposerScreen'

/** The composer, over every screen while it is open. Mounted once. */
export function Composer() {
  const open = composer.useValue()
  const [opening, setOpening] = useState({open, count: 0})
  // Set while rendering, so React starts over before a surface is mounted under the old key.
  // Values are compared by identity: going from undefined to A takes the count from 0 to 1, going
  // straight from A to B takes it to 2, and B starts afresh.
  if (opening.open !== open) setOpening({open, count: opening.count + 1})
  return open && <Surface key={opening.count} {...open} />
}

const rise = SlideInDown.duration(220).easing(Easing.out(Easing.cubic))
const leave = FadeOutDown.duration(140)

function Surface(open: ComponentProps<typeof ComposerScreen>) {
  const {atoms} = useTheme()
  const {place, order} = useLayerPlace({
    fills: true,
    leave(why) {
      if (why === 'back') closeComposer()
      // What another screen interrupts comes back with the next opening.
      else if (why !== 'account') setComposerAside()
    },
  })
  // The function is handed back as the effect's cleanup, so it runs on unmount and not on mount.
  useEffect(() => dismissKeyboard, [])
  const queryClient = useQueryClient()
  useEffect(() => () => void clearThumbnailCache(queryClient), [queryClient])
  return (
    <LayerProvider value={place}>
      <Animated.View
        entering={rise}
        exiting={leave}
        accessibilityViewIsModal
        style={[StyleSheet.absoluteFill, atoms.bg, {zIndex: order}]}
      >
        <BottomSheetPortalProvider>
          <BelowDrop isWhole>
            <ComposerScreen {...open} />
          </BelowDrop>
        </BottomSheetPortalProvider>
      </Animated.View>
    </LayerProvider>
  )
}
