import {View} from 'react-native'
import {Loader} from '@/components/Loader/Loader'
import {atoms as a} from '@/components/theme'

export const StepLoader = () => (
  <View style={[a.align_center, a.py_5xl]}>
    <Loader size="xl" />
  </View>
)
