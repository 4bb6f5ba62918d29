import type {NavigatorScreenParams} from '@react-navigation/native'
import type {NativeStackNavigationProp} from '@react-navigation/native-stack'
import type {TabRoute} from '../routes/row'
import type {RouteParams} from '../routes/table'

type Tabs = {[tab in TabRoute]: NavigatorScreenParams<RouteParams> | undefined}

/** Whatever can be opened by name, with its parameters. */
export type AppParams = RouteParams & Tabs

declare global {
  namespace ReactNavigation {
    /** What `useNavigation()` knows without being told. */
    interface RootParamList extends AppParams {}
  }
}

export type ScreenNavigation = NativeStackNavigationProp<AppParams>

/** The properties that the navigator gives to the screen of a route. */
export interface ScreenProps<Name extends keyof RouteParams> {
  navigation: NativeStackNavigationProp<AppParams, Name>
  route: {key: string; name: Name; params: RouteParams[Name]}
}
