/*
 * Makes one stack for each tab of the main edition. Each holds its tab's first screen, the web
 * link screen and the common screens that this edition keeps. The stacks are separate, so each has
 * a history of its own.
 */
import {useState} from 'react'
import type {TabRoute} from '@/state/shell/routes/row'
import {V1_COMMON, V1_INTERNAL, V1_TABS} from '@/state/shell/routes/v1'
import {
  createNativeStackNavigatorWithAuth,
  type GatedStackNavigator,
} from '../account/gated-stack/gated-stack'
import {BehindCompose} from '../spine/SpineCompose'
import {commonScreens, screenFor} from './common-screens'
import {useStackProps} from './stack-props'

const kept = new Set<string>([...V1_COMMON, ...V1_INTERNAL])

/** The common screens that this edition has. */
export const keptScreens = (Stack: GatedStackNavigator) =>
  commonScreens(Stack).filter(({props}) => kept.has(props.name))

/**
 * commonScreens leaves out the tabs' first screens and WebLink, so both are added here by hand.
 * WebLink leaves by itself when its browser closes, hence no animation and no swipe.
 */
const screensOf = (Stack: GatedStackNavigator, tab: TabRoute) => [
  screenFor(Stack, V1_TABS[tab]),
  screenFor(Stack, 'WebLink', {animation: 'none', gestureEnabled: false}),
  ...keptScreens(Stack),
]

/** The stack of one seat. */
function seatStack(tab: TabRoute) {
  // Made outside SeatStack: a new navigator at each render would mount the seat afresh and lose
  // its pages.
  const Stack = createNativeStackNavigatorWithAuth()
  // biome-ignore lint/correctness/noComponentHookFactories: called once a seat, as the module loads
  return function SeatStack() {
    const [screens] = useState(() => screensOf(Stack, tab))
    return (
      <Stack.Navigator Frame={BehindCompose} initialRouteName={V1_TABS[tab]} {...useStackProps()}>
        {screens}
      </Stack.Navigator>
    )
  }
}

export const TodayNavigator = seatStack('HomeTab')
export const OrdersNavigator = seatStack('MessagesTab')
export const AskNavigator = seatStack('AITab')
export const ShopNavigator = seatStack('MarketTab')
export const YouNavigator = seatStack('MyProfileTab')
