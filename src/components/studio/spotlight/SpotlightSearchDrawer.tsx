import {ScrollView, View} from 'react-native'
import {atoms as a} from '@/components/theme'
import type {RouteName} from '@/state/shell/routes/table'
import {Finder} from './Finder'

/** The same in the drawer, outside of the workspace. */
export const SpotlightSearchDrawer = ({onScreen}: {onScreen: (route: RouteName) => void}) => (
  <Finder onScreen={onScreen}>
    {(results, field) => (
      <View style={[a.flex_1, a.gap_lg]}>
        {field}
        <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={a.pb_xl}>
          {results}
        </ScrollView>
      </View>
    )}
  </Finder>
)
