/*
 * Draws a rail button with a back arrow, passing its props on untouched, and wraps it in the
 * mirror style of useReading, so that arrow and button turn together.
 */
import {View} from 'react-native'
import {ArrowLeft_Stroke2_Corner0_Rounded as ArrowLeft} from '@/components/icons/ArrowLeft'
import {useReading} from '@/components/kit/reading'
import {RailButton} from '@/components/voz/rail/Rail'
import {S} from '@/lib/voz/look/look'

interface Props {
  testID: string
  label: string
  onPress: () => void
}

/** Leads away from a table. */
export function WayOut(props: Props) {
  const {mirror} = useReading()
  return (
    <View style={mirror}>
      <RailButton {...props} icon={<ArrowLeft size="md" style={{color: S.text}} />} />
    </View>
  )
}
