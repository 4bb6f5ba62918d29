/*
 * Shows one tab at a time of a studio route, with pills to switch when there is more than one. The
 * tabs come from `tabsOf`, already filtered; which of them shows is local state, begun from the
 * route's params and changed by the pills or by new params. A route left with no tabs falls
 * through to `ComingScreen`. The chosen screen is rendered inside `EmbeddedStudioProvider`, and
 * nothing shows in its place while its code loads.
 */
import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {Suspense, useState} from 'react'
import {View} from 'react-native'
import {CalendarDays_Stroke2_Corner0_Rounded as Calendar} from '@/components/icons/CalendarDays'
import {Wallet_Stroke2_Corner0_Rounded as Wallet} from '@/components/icons/Wallet'
import {useLandingReady} from '@/components/island/landing/target'
import {PageTitle} from '@/components/kit/PageTitle'
import {useRow} from '@/components/kit/row'
import * as Layout from '@/components/Layout'
import {HeadButton} from '@/components/StudioScreen/StudioHead'
import {EmbeddedStudioProvider} from '@/components/StudioScreen/StudioScreen'
import {SiblingPills} from '@/components/studio-kit/SiblingPills'
import {atoms as a, useTheme} from '@/components/theme'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {routeOf} from '@/state/shell/routes/table'
import {ComingScreen} from '../main-navigator/ComingScreen'
import {type TabsRoute, tabsOf} from './tabs'

/** Several screens of the studio under one title. */
export function TabsScreen(props: ScreenProps<TabsRoute>) {
  const {route, navigation} = props
  const {t} = useLingui()
  const {atoms} = useTheme()
  const tabs = tabsOf(route.name)
  // Params may be missing altogether, so each read of them below is optional.
  const params = route.params as {tab?: string; islandLanding?: string} | undefined
  const [chosen, setChosen] = useState(params?.tab)
  // A link to another tab of the screen that is open already.
  const [asked, setAsked] = useState(params)
  // Compares the params object itself, not its contents. Opened with `{tab: 'calendar'}` and then
  // linked to with `{tab: 'hours'}`, the screen moves to hours within this render, without first
  // painting the old tab. `setAsked` has to come along, or the condition would stay true and the
  // render would loop. Params without a tab leave the choice alone, and so does a tap on a pill,
  // which changes only `chosen`.
  if (asked !== params) {
    setAsked(params)
    if (params?.tab) setChosen(params.tab)
  }
  useLandingReady(params?.islandLanding, true)
  // An absent, unknown or filtered-out key falls back to the first tab. On `BookingsHub`,
  // `products` matches nothing, so the calendar shows if it may be opened.
  const tab = tabs.find(({key}) => key === chosen) ?? tabs[0]
  // This return has to stay below all the hooks, as the number of tabs must not change which of
  // them run.
  if (!tab) return <ComingScreen {...(props as Parameters<typeof ComingScreen>[0])} />
  // Rendered with the tab's key, so switching tabs mounts the new screen afresh and drops the
  // state of the old one.
  const {Screen} = tab
  const title = t(routeOf(route.name)!.title)
  // Compared by key and not by name, as the same route can stand in a stack more than once. The
  // first screen gets the large title with `Doors`; one further up gets the header for pushed
  // screens.
  const isFirst = navigation.getState().routes[0]?.key === route.key
  return (
    <Layout.Screen testID={`tabs-${route.name}`} style={atoms.bg}>
      {isFirst ? (
        <PageTitle title={title} action={<Doors />} />
      ) : (
        <Layout.ViewHeader title={title} noBottomBorder />
      )}
      {tabs.length > 1 && (
        <SiblingPills
          testID="roomTabs"
          accessibilityLabel={title}
          items={tabs.map(({key, label}) => ({key, label: t(label)}))}
          selectedKey={tab.key}
          onSelect={setChosen}
        />
      )}
      <View style={a.flex_1}>
        <EmbeddedStudioProvider value={true}>
          <Suspense fallback={null}>
            <Screen key={tab.key} />
          </Suspense>
        </EmbeddedStudioProvider>
      </View>
    </Layout.Screen>
  )
}

/** Who comes today, and what came in, are looked up more often than anything else here. */
function Doors() {
  const {t} = useLingui()
  // Taken from the context, as `Doors` is given no props by the screen.
  const navigation = useNavigation()
  return (
    <View style={useRow()}>
      <HeadButton
        testID="toMoney"
        icon={Wallet}
        label={t`Money`}
        hint={t`Shows what came in, and what is owed to you`}
        onPress={() => navigation.navigate('Money')}
      />
      <HeadButton
        icon={Calendar}
        label={t`Bookings`}
        hint={t`Shows who comes, and when`}
        onPress={() => navigation.navigate('BookingsHub')}
      />
    </View>
  )
}
