/*
 * Builds the pages of the distribution area according to the role. A supervisor gets four tabs,
 * each with a stack of its own that holds every page; anybody else gets a single stack with the
 * people pages and no tabs. Both kinds of stack come from `Pages`, which differs only in its first
 * page and in whether the supervisors' pages are registered.
 */
import {createBottomTabNavigator} from '@react-navigation/bottom-tabs'
import {createNativeStackNavigator} from '@react-navigation/native-stack'
import {type ComponentType, Suspense} from 'react'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {late} from '@/components/late'
import {atoms as a, useBreakpoints, useTheme} from '@/components/theme'
import {isSupervisor} from '@/lib/distribution/rights'
import {CLIPPED} from '@/platform/clipped'
import '@/platform/screens'
import {ExportScreen} from './people/ExportScreen'
import {PeopleScreen} from './people/PeopleScreen'
import {PersonDetailScreen} from './people/PersonDetailScreen'
import {PersonEditScreen} from './people/PersonEditScreen'
import type {DistributionRoutes, DistributionTabs} from './routes'
import {SettingsScreen} from './settings/SettingsScreen'
import {TabBar} from './TabBar'
import {Waiting} from './Waiting'

const Stack = createNativeStackNavigator<DistributionRoutes>()
const Tab = createBottomTabNavigator<DistributionTabs>()

/**
 * Loaded on demand, unlike the other people pages, which are imported together with this
 * navigator.
 */
const Import = late(() => import('./import/ImportScreen'), 'ImportScreen')

/** What field agents use all day: it is there as soon as the area is. */
const peoplePages = (
  <>
    <Stack.Screen name="People" component={PeopleScreen} />
    <Stack.Screen name="PersonDetail" component={PersonDetailScreen} />
    <Stack.Screen name="PersonEdit" component={PersonEditScreen} />
    <Stack.Screen name="Import" component={Import} />
    <Stack.Screen name="Export" component={ExportScreen} />
    <Stack.Screen name="Settings" component={SettingsScreen} />
  </>
)

/** Each of them loads when it is first opened. */
const SUPERVISORS = {
  Agents: late(() => import('./agents/AgentsScreen'), 'AgentsScreen'),
  AgentDetail: late(() => import('./agents/AgentDetailScreen'), 'AgentDetailScreen'),
  AgentEdit: late(() => import('./agents/AgentEditScreen'), 'AgentEditScreen'),
  Metrics: late(() => import('./metrics/MetricsScreen'), 'MetricsScreen'),
  More: late(() => import('./more/MoreScreen'), 'MoreScreen'),
  Issues: late(() => import('./issues/IssuesScreen'), 'IssuesScreen'),
  IssueDetail: late(() => import('./issues/IssueDetailScreen'), 'IssueDetailScreen'),
  Offices: late(() => import('./offices/OfficesScreen'), 'OfficesScreen'),
  Neighborhoods: late(() => import('./zones/NeighborhoodsScreen'), 'NeighborhoodsScreen'),
  ZoneMap: late(() => import('./zones/ZoneMapScreen'), 'ZoneMapScreen'),
  Rehearsal: late(() => import('./rehearsal/RehearsalScreen'), 'RehearsalScreen'),
  Maintenance: late(() => import('./maintenance/MaintenanceScreen'), 'MaintenanceScreen'),
}
/**
 * `Object.entries` widens the keys to plain strings, hence the cast back to route names. The
 * elements are made once and shared by all four supervisor stacks.
 */
const supervisorPages = Object.entries(SUPERVISORS).map(([name, Screen]) => (
  <Stack.Screen
    key={name}
    name={name as keyof typeof SUPERVISORS}
    component={Screen as ComponentType}
  />
))

/**
 * `first` must be among the registered pages: without `all` only the six people pages exist, so
 * starting at "Metrics" would need `all` as well. While a late page loads, `Suspense` in the
 * screen layout shows `Waiting` for that page alone, and the rest of the stack stays as it is.
 */
function Pages({first, all}: {first: keyof DistributionRoutes; all?: boolean}) {
  const {bg} = useTheme().atoms
  return (
    // Screens below another keep their room in it, and their lists what they have drawn.
    <View testID="screens" style={[a.flex_1, CLIPPED]}>
      <Stack.Navigator
        initialRouteName={first}
        screenOptions={{
          headerShown: false,
          fullScreenGestureEnabled: true,
          contentStyle: bg,
          animation: 'fade_from_bottom',
          animationDuration: 190,
        }}
        screenLayout={({children}) => <Suspense fallback={<Waiting />}>{children}</Suspense>}
      >
        {peoplePages}
        {all && supervisorPages}
      </Stack.Navigator>
    </View>
  )
}

/**
 * These wrappers are defined at module level so that their identity stays the same between
 * renders; a component made inline would remount its stack, and its history would be lost.
 */
const PeopleStack = () => <Pages first="People" />

/** What a tab opens stays in it: an agent, for example, out of the figures. */
const AgentsStack = () => <Pages all first="Agents" />
/**
 * Starts at the same page as `PeopleStack`, but can also open the supervisors' pages without
 * changing the tab.
 */
const AllPeopleStack = () => <Pages all first="People" />
const MetricsStack = () => <Pages all first="Metrics" />
const MoreStack = () => <Pages all first="More" />

export function DistributionNavigator({role}: {role: string}) {
  const reading = useReading()
  const {gtTablet} = useBreakpoints()
  // Without a tab navigator there is no tab bar height either, so `Foot` counts it as zero and
  // keeps clear of the phone's bottom edge by itself.
  if (!isSupervisor(role)) return <PeopleStack />
  // With `initialRoute`, going back from the first page of another tab leads to AgentsTab,
  // whatever tabs were open in between. Above the `gtTablet` width the bar moves to the side that
  // `useReading` gives, and `TabBar` is told so to lay itself out as a column.
  return (
    <Tab.Navigator
      initialRouteName="AgentsTab"
      backBehavior="initialRoute"
      screenOptions={{
        headerShown: false,
        tabBarPosition: gtTablet ? reading.either('left', 'right') : 'bottom',
      }}
      tabBar={props => <TabBar {...props} isAtSide={gtTablet} />}
    >
      <Tab.Screen name="AgentsTab" component={AgentsStack} />
      <Tab.Screen name="PeopleTab" component={AllPeopleStack} />
      <Tab.Screen name="MetricsTab" component={MetricsStack} />
      <Tab.Screen name="MoreTab" component={MoreStack} />
    </Tab.Navigator>
  )
}
