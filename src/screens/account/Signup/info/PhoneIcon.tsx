import {MirvakAudioCallGlyph} from '@/components/icons/MirvakAudioCallGlyph'
import type {IconProps} from '@/components/icons/template'

export const PhoneIcon = ({fill}: IconProps) => <MirvakAudioCallGlyph size={20} color={fill} />
