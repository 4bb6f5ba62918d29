import {BowlIcon} from '@/components/icons/BowlIcon'
import {Compass_Stroke2_Corner0_Rounded as Compass} from '@/components/icons/Compass'
import {HomeRIcon} from '@/components/icons/HomeRIcon'
import {ServicesIcon} from '@/components/icons/ServicesIcon'
import {StorefrontIcon} from '@/components/icons/StorefrontIcon'

const ICONS = {stay: HomeRIcon, shop: StorefrontIcon, food: BowlIcon, services: ServicesIcon}

interface Props {
  answer: string
  color: string
}

/** The glyph of a business answer. */
export function AnswerMark({answer, color}: Props) {
  if (answer === 'exploring') return <MirvakDiscover size={20} style={{color}} />
  if (!Object.hasOwn(ICONS, answer)) return null
  const Icon = ICONS[answer as keyof typeof ICONS]
  return <Icon size={24} style={{color}} />
}

export const MirvakDiscover = ({size, style}: {size: number; style: {color: string}}) => (
  <Compass size={size} fill={style.color} />
)
