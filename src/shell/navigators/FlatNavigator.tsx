import type {NativeStackNavigatorProps} from '@react-navigation/native-stack'
import {unread} from '@/state/notifications/unread'
import {seatCount} from '@/state/shell/routes/v1'
import {createNativeStackNavigatorWithAuth} from '../account/gated-stack/gated-stack'
import {WebChrome} from '../web/WebChrome'
import {olderScreens} from './common-screens'
import {useStackProps} from './stack-props'

const Stack = createNativeStackNavigatorWithAuth()

/** Both kinds of notifications together, for the window's title. "30+" counts as 30. */
const unreadBadge = ({social, own}: {social: string; own: number}) =>
  seatCount((Number.parseInt(social, 10) || 0) + own)

/**
 * One stack for wide windows, where the tabs stand beside it. It is for a web site of its own: in the browser,
 * too, the editions of today are built as on a phone.
 */
export function FlatNavigator({layout}: Pick<NativeStackNavigatorProps, 'layout'>) {
  const count = unreadBadge(unread.useValue())
  return (
    <WebChrome>
      <Stack.Navigator layout={layout} {...useStackProps()}>
        {olderScreens(Stack, ['Home', 'Search', 'Messages', 'Start'], count)}
      </Stack.Navigator>
    </WebChrome>
  )
}
