import {Home_Stroke2_Corner0_Rounded as Home} from '@/components/icons/Home'
import {MirvakAudioCallGlyph} from '@/components/icons/MirvakAudioCallGlyph'
import {MirvakVideoCallGlyph} from '@/components/icons/MirvakVideoCallGlyph'
import {PinLocation_Stroke2_Corner0_Rounded as Pin} from '@/components/icons/PinLocation'
import {useTheme} from '@/components/theme'

/** How a service reaches people, as a mark. */
export function FormatIcon({mode}: {mode: string | null | undefined}) {
  const {color} = useTheme().atoms.text_contrast_medium
  if (mode === 'remote') return <MirvakVideoCallGlyph size={16} color={color} />
  if (mode === 'phone') return <MirvakAudioCallGlyph size={16} color={color} />
  return mode === 'at_customer' ? <Home width={16} fill={color} /> : <Pin width={16} fill={color} />
}
