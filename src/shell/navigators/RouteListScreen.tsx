/*
 * Lists the routes that canOpen accepts, in the order of routeNames, each with its name, its
 * translated title and its first path. A press pushes the route with the sample parameters from
 * its row of the table. Push adds a page even when one of the same name is already on top.
 */
import {useLingui} from '@lingui/react/macro'
import {StackActions} from '@react-navigation/native'
import {Pressable, View} from 'react-native'
import * as Layout from '@/components/Layout'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {routeNames, routeOf} from '@/state/shell/routes/table'
import {canOpen} from '@/state/shell/routes/v1'

/** For internal builds: opens each screen with parameters to try it with. */
export function RouteListScreen({navigation}: ScreenProps<'RouteList'>) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  return (
    <Layout.Screen testID="routeList" style={atoms.bg}>
      <Layout.ViewHeader title={t(routeOf('RouteList')!.title)} />
      <Layout.Content>
        {routeNames.filter(canOpen).map(name => {
          // `path` may be one string or a list. Wrapping and flattening treats both alike: '/a'
          // and ['/a', '/b'] both show '/a'.
          const {title, path, sample} = routeOf(name)!
          return (
            <Pressable
              key={name}
              accessibilityRole="button"
              testID={`open-${name}`}
              onPress={() => navigation.dispatch(StackActions.push(name, sample as object))}
              style={[a.px_lg, a.py_sm, a.gap_2xs]}
            >
              <Text style={[a.text_md, a.font_semi_bold]}>{name}</Text>
              <View style={[a.flex_row, a.gap_sm]}>
                <Text style={[a.text_sm, atoms.text_contrast_medium]}>{t(title)}</Text>
                <Text style={[a.text_sm, atoms.text_contrast_low]}>{[path].flat()[0]}</Text>
              </View>
            </Pressable>
          )
        })}
      </Layout.Content>
    </Layout.Screen>
  )
}
