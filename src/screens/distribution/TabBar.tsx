/*
 * Draws the supervisors' tabs and turns presses into navigation actions. It is laid out as a row
 * along the bottom or as a column at the side, and both take their tabs from the navigator's
 * state, so order and selection follow `DistributionNavigator`. The measured height goes back to
 * the navigator, from where pages such as those with a `Foot` read it.
 */
import {useLingui} from '@lingui/react/macro'
import {
  BottomTabBarHeightCallbackContext,
  type BottomTabBarProps,
} from '@react-navigation/bottom-tabs'
import {CommonActions, StackActions} from '@react-navigation/native'
import {useContext} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {DotGrid_Stroke2_Corner0_Rounded as More} from '@/components/icons/DotGrid'
import {Group3_Stroke2_Corner0_Rounded as Agents} from '@/components/icons/Group3'
import {Person_Stroke2_Corner0_Rounded as People} from '@/components/icons/Person'
import {Trending2_Stroke2_Corner2_Rounded as Figures} from '@/components/icons/Trending2'
import {useRow} from '@/components/kit/row'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useSafeAreaInsets} from '@/platform/safe-area'
import type {DistributionTabs} from './routes'

/**
 * The keys are the route names of the tabs. A new tab needs an entry here and in `useLabels`, or
 * it has no icon to draw.
 */
const ICONS = {AgentsTab: Agents, PeopleTab: People, MetricsTab: Figures, MoreTab: More}

function useLabels(): Record<keyof DistributionTabs, string> {
  const {t} = useLingui()
  return {
    AgentsTab: t`Agents`,
    PeopleTab: t`People`,
    MetricsTab: t`Figures`,
    MoreTab: t`More`,
  }
}

/** Those who look after agents choose their page here: below the pages, or beside them on a wide window. */
export function TabBar({state, navigation, isAtSide}: BottomTabBarProps & {isAtSide: boolean}) {
  const {atoms} = useTheme()
  const {top, bottom} = useSafeAreaInsets()
  const row = useRow()
  const labels = useLabels()
  // Undefined when no navigator provides it, which is why it is called with `?.`.
  const tellHeight = useContext(BottomTabBarHeightCallbackContext)
  /** A press on the open tab leads back to its first page. */
  const press = ({name, state: pages}: (typeof state.routes)[number], isOpen: boolean) => {
    // The target is the tab navigator itself, so that a stack inside doesn't handle the action
    // first.
    if (!isOpen) navigation.dispatch({...CommonActions.navigate(name), target: state.key})
    else if (pages?.index) navigation.dispatch({...StackActions.popToTop(), target: pages.key})
  }
  return (
    <View
      role="tablist"
      onLayout={event => tellHeight?.(event.nativeEvent.layout.height)}
      style={[
        atoms.bg,
        isAtSide
          ? [styles.side, {paddingTop: top + 16}]
          : [row, styles.foot, atoms.border_contrast_low, {paddingBottom: bottom}],
      ]}
    >
      {state.routes.map((route, at) => {
        const name = route.name as keyof DistributionTabs
        const Icon = ICONS[name]
        const isOpen = at === state.index
        // One colour for icon and label, so the two can't differ between open and closed tabs.
        const {color} = isOpen ? atoms.text : atoms.text_contrast_medium
        return (
          <Pressable
            key={route.key}
            role="tab"
            aria-selected={isOpen}
            accessibilityLabel={labels[name]}
            onPress={() => press(route, isOpen)}
            style={({pressed}) => [
              a.align_center,
              a.justify_center,
              a.gap_2xs,
              {minHeight: 56},
              !isAtSide && a.flex_1,
              pressed && {opacity: 0.6},
            ]}
          >
            <Icon size="lg" fill={color} />
            <Text numberOfLines={1} style={[a.text_2xs, a.font_semi_bold, {color}]}>
              {labels[name]}
            </Text>
          </Pressable>
        )
      })}
    </View>
  )
}

const styles = StyleSheet.create({
  foot: {borderTopWidth: StyleSheet.hairlineWidth},
  side: {width: 96},
})
