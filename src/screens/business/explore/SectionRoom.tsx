import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {View} from 'react-native'
import {type ListScrollHandlers, ScrollProvider} from '@/components/List/ScrollProvider'
import {TabSlot} from '@/components/studio/tabbed-hub/TabSlot'
import {atoms as a, useTheme} from '@/components/theme'
import {studioTab} from '@/screens/studio/StudioTabs/useStudioTabs'
import type {ScreenNavigation} from '@/state/shell/navigation/params'
import {OwnStoreOnlyProvider} from '@/state/studio/rooms/stores'
import type {TabOfRoom} from '@/state/studio/rooms/table'

/** The room has no header that a screen could change. */
const NO_HEADER = {
  setTitle() {},
  setBackHandler() {},
  setHideTabs() {},
  setBg() {},
  setGuard() {},
}

interface Props {
  tab: TabOfRoom
  isActive: boolean
  /** Where it begins in the page. */
  top: number
  /** A worklet that hears of its scrolling. */
  onScroll: ListScrollHandlers['onScroll']
}

/** A part of a business that a tab of the seller's rooms shows. Its list scrolls by itself. */
export function SectionRoom({tab: [route, key], isActive, top, onScroll}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const navigation = useNavigation<ScreenNavigation>()
  const tab = studioTab([route, key])
  if (!tab) return null
  return (
    <View style={[a.absolute, a.inset_0, atoms.bg, {top}]}>
      <ScrollProvider onScroll={onScroll}>
        <OwnStoreOnlyProvider value={true}>
          <TabSlot
            key={key}
            tab={{...tab, key, label: t(tab.label)}}
            isActive={isActive}
            navigation={navigation}
            setter={NO_HEADER}
            pager={true}
          />
        </OwnStoreOnlyProvider>
      </ScrollProvider>
    </View>
  )
}
