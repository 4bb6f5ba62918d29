import {BottomTabBarHeightContext} from '@react-navigation/bottom-tabs'
import {type ReactNode, useContext} from 'react'
import {View} from 'react-native'
import {atoms as a, useTheme} from '@/components/theme'
import {KeyboardStickyView} from '@/platform/keyboard/views'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useContentWidth} from '@/screens/distribution/kit/dir'
import {useOutboxCounts} from '@/state/distribution/useOutboxCounts'
import {BADGE_TOP} from './PendingSyncBadge'

/** What one presses on a page, within reach of a thumb. It stays above the keyboard. */
export function Foot({children}: {children: ReactNode}) {
  const {bg} = useTheme().atoms
  const {bottom} = useSafeAreaInsets()
  const tabs = useContext(BottomTabBarHeightContext) ?? 0
  const {pending, dead} = useOutboxCounts()
  // Above the tabs it would lie under the badge.
  const raised = tabs && (pending || dead) ? BADGE_TOP + bottom - tabs : 0
  const free = Math.max(tabs ? 0 : bottom, 16, raised)
  const width = useContentWidth()
  return (
    <KeyboardStickyView offset={{opened: tabs + free - 10}}>
      <View style={bg}>
        <View style={[a.px_lg, a.pt_sm, a.gap_sm, width, {paddingBottom: free}]}>{children}</View>
      </View>
    </KeyboardStickyView>
  )
}
