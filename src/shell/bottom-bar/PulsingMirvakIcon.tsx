import {Loader} from '@/components/Loader/Loader'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  /** It is drawn over the Watch page. */
  isWatch: boolean
  size: number
}

/** Stands in Home's seat while its feed refreshes. */
export function PulsingMirvakIcon({isWatch, size}: Props) {
  const {atoms} = useTheme()
  return <Loader size={size} fill={isWatch ? '#fff' : atoms.text.color} style={a.mx_auto} />
}
