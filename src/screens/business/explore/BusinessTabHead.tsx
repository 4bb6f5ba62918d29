import {View} from 'react-native'
import {atoms as a} from '@/components/theme'
import {useBusiness} from '@/state/business/business'
import {BusinessHead} from './BusinessHead'
import {LineField} from './create/LineField'

/** What stands above the row of the business tab. */
export function BusinessTabHead() {
  const {mode} = useBusiness()
  return (
    <View style={a.gap_md}>
      {mode === 'create' && <LineField />}
      <BusinessHead />
    </View>
  )
}
