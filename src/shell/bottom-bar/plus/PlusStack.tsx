/*
 * Renders each entry of the plus store as a page and slides between them with one shared value,
 * `at`, which holds the depth being shown. A push adds an entry first and then slides to it. Going
 * back runs the other way round: the slide comes first, and the entry is dropped from the store
 * when it ends.
 */
import {useEffect, useEffectEvent} from 'react'
import {View} from 'react-native'
import {useSharedValue, withTiming} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {SheetPageActive, useSheetInk} from '@/components/MirvakSheet'
import {atoms as a} from '@/components/theme'
import {SlidingPage} from '@/shell/sliding/SlidingPage'
import {SLIDE_EASING} from '@/shell/sliding/slide'
import {useA11y} from '@/state/device/a11y'
import {useHaptics} from '@/state/preferences/useHaptics'
import {
  bindPlusStackBack,
  closePlusSheet,
  dropPlusPage,
  plusBack,
  pushPlusPage,
  replacePlusPage,
  usePlusEntries,
} from '@/state/shell/plus-sheet/plus-store'
import {PlusPage} from './PlusPage'

const SLIDE_MS = 300
const COVER = {backStep: 0.26, shade: 0.1}

/** The pages of the plus sheet, one sliding over the other. */
export function PlusStack({open}: {open: boolean}) {
  const haptic = useHaptics()
  const {reduceMotionEnabled} = useA11y()
  const {ground} = useSheetInk()
  const entries = usePlusEntries()
  const top = entries.length - 1
  const at = useSharedValue(top)
  // Reduced motion shortens the slide to 1 ms and does not skip it, because the drop of a page
  // hangs on the end of the animation.
  const timing = {duration: reduceMotionEnabled ? 1 : SLIDE_MS, easing: SLIDE_EASING}

  // A closed sheet jumps to its top page, so no slide is left to be seen when it opens.
  const showTop = useEffectEvent(() => at.set(open ? withTiming(top, timing) : top))
  useEffect(() => showTop(), [top, open])

  const slideBack = useEffectEvent(() => {
    // The first page has nothing beneath it, so going back from it closes the sheet.
    if (top < 1) return closePlusSheet()
    at.set(
      withTiming(top - 1, timing, finished => {
        // From depth 2 the slide ends at 1, then the entry goes and `top` becomes 1 too. An
        // interrupted slide drops nothing. The callback runs on the UI thread, hence the hop to
        // the store's own.
        if (finished) scheduleOnRN(dropPlusPage)
      }),
    )
  })
  // Bound once for the life of the stack; the effect event still reads the latest `top` and
  // timing.
  useEffect(() => bindPlusStackBack(() => slideBack()), [])

  return (
    <View style={[a.flex_1, a.overflow_hidden]}>
      {entries.map(({id, route}, depth) => (
        <SlidingPage
          key={id}
          depth={depth}
          at={at}
          isTop={depth === top}
          cover={COVER}
          ground={depth > 0 ? ground : undefined}
        >
          <SheetPageActive active={depth === top}>
            <PlusPage
              route={route}
              isTop={depth === top}
              back={() => {
                haptic('Light')
                plusBack()
              }}
              push={next => {
                haptic('Light')
                pushPlusPage(next)
              }}
              replace={replacePlusPage}
            />
          </SheetPageActive>
        </SlidingPage>
      ))}
    </View>
  )
}
