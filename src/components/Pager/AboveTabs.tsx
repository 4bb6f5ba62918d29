import {type ReactNode, useState} from 'react'
import {type SharedValue, useAnimatedReaction} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'

/** For a round button over the page's corner, with the free ground around it. */
export const BUTTON_ROOM = 88

interface Props {
  scrollY: SharedValue<number>
  headerHeight: number
  pageHeight: number
  children: ReactNode
}

/** What floats over the pages comes once the tabs are out of its way: it covers none of them. */
export function AboveTabs({scrollY, headerHeight, pageHeight, children}: Props) {
  const room = pageHeight - useBottomBarOffset(BUTTON_ROOM)
  const [isClear, setIsClear] = useState(false)
  useAnimatedReaction(
    () => headerHeight > 0 && headerHeight - scrollY.get() <= room,
    (now, before) => {
      if (now !== before) scheduleOnRN(setIsClear, now)
    },
  )
  return isClear && children
}
