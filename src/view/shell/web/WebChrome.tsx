/*
 * Lays out a web page with its navigation: above the mobile breakpoint a centred column of at most
 * 675 with the left navigation, below it the full width with a bottom bar.
 */
import type {ReactNode} from 'react'
import {View} from 'react-native'
import {atoms as a, useBreakpoints} from '@/components/theme'
import {BottomBarWeb} from './BottomBarWeb'
import {DesktopLeftNav} from './DesktopLeftNav'
import {TopRightBar} from './TopRightBar'

const COLUMN = {maxWidth: 675}

/** What stands around the one stack of a web page. */
export function WebChrome({children}: {children: ReactNode}) {
  const {gtMobile} = useBreakpoints()
  return (
    <View style={a.flex_1}>
      <View style={[a.flex_1, a.w_full, a.self_center, gtMobile && COLUMN]}>{children}</View>
      {gtMobile ? <DesktopLeftNav /> : <BottomBarWeb />}
      <TopRightBar />
    </View>
  )
}
