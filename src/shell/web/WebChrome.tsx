import type {ReactNode} from 'react'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {DesktopSearch} from '@/components/search/DesktopSearch'
import {atoms as a, useBreakpoints, useLayoutBreakpoints} from '@/components/theme'
import {useSession} from '@/state/session'
import {BottomBarWeb} from './BottomBarWeb'
import {CommentsSidePanelHost} from './CommentsSidePanelHost'
import {DesktopLeftNav} from './DesktopLeftNav'
import {TopRightBar} from './TopRightBar'

const COLUMN = {maxWidth: 675}

/**
 * What stands around the one stack of a web page. All of this folder is for `FlatNavigator`, which no edition
 * of today has; their own chrome is `BottomBar`.
 */
export function WebChrome({children}: {children: ReactNode}) {
  const {gtMobile} = useBreakpoints()
  const {rightNavVisible} = useLayoutBreakpoints()
  const {hasSession} = useSession()
  return (
    <View style={a.flex_1}>
      <View style={[a.flex_1, a.w_full, a.self_center, gtMobile && COLUMN]}>{children}</View>
      {gtMobile ? <DesktopLeftNav /> : <BottomBarWeb />}
      {rightNavVisible && hasSession && <SearchAtEnd />}
      <CommentsSidePanelHost />
      <TopRightBar />
    </View>
  )
}

/** Beside the column in the middle, where reading ends. */
function SearchAtEnd() {
  const {atStart, marginStart} = useReading()
  return (
    <View style={[a.fixed, a.z_50, {top: 16, width: 280}, atStart('50%'), marginStart(354)]}>
      <DesktopSearch />
    </View>
  )
}
