import {type ComponentType, memo, Suspense} from 'react'
import {StyleSheet, View} from 'react-native'
import {
  type HeaderActionsSetter,
  HeaderActionsSetterProvider,
} from '@/components/forms/header-actions'
import type {IconComponent} from '@/components/icons/template'
import {EmbeddedStudioProvider} from '@/components/studio/StudioScreen/StudioScreen'
import {atoms as a} from '@/components/theme'
import type {ScreenNavigation} from '@/state/shell/navigation/params'
import {TabFocusContext} from '@/state/studio/rooms/tab-focus'

/** What the screen of a tab gets, as a navigator would give it. */
export interface TabScreenProps {
  route: {key: string; name: string; params: object}
  navigation: ScreenNavigation
}

export interface HubTab {
  /** Links open the tab by it. */
  key: string
  label: string
  icon?: IconComponent
  Component: ComponentType<TabScreenProps>
  routeParams?: object
}

interface Props {
  tab: HubTab
  isActive: boolean
  navigation: ScreenNavigation
  setter: HeaderActionsSetter
  /** It is a page of a pager. Otherwise it collapses while another tab is shown. */
  pager: boolean
}

/** The place of one tab. Its screen stays as it is while others are looked at. */
export const TabSlot = memo(function TabSlot({tab, isActive, navigation, setter, pager}: Props) {
  const {key, Component, routeParams = NO_PARAMS} = tab
  const isOpen = pager || isActive
  return (
    <View
      testID={`tabSlot-${key}`}
      aria-hidden={!isActive}
      style={isOpen ? a.flex_1 : styles.collapsed}
    >
      <TabFocusContext.Provider value={isActive}>
        <HeaderActionsSetterProvider value={setter}>
          <EmbeddedStudioProvider value={true}>
            <Suspense fallback={null}>
              <Component route={{key, name: key, params: routeParams}} navigation={navigation} />
            </Suspense>
          </EmbeddedStudioProvider>
        </HeaderActionsSetterProvider>
      </TabFocusContext.Provider>
    </View>
  )
})

const NO_PARAMS = {}

const styles = StyleSheet.create({
  collapsed: {height: 0, overflow: 'hidden', pointerEvents: 'none'},
})
