import {ArrowBoxLeft_Stroke2_Corner0_Rounded as ArrowOut} from '@/components/icons/ArrowBoxLeft'
import type {IconComponent} from '@/components/icons/template'
import {useReading} from '@/components/kit/reading'

/** The arrow points where reading goes on. */
export const LeaveIcon: IconComponent = props => {
  const {mirror} = useReading()
  return <ArrowOut {...props} style={[props.style, mirror]} />
}
