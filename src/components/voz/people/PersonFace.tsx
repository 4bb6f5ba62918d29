import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {safePicture} from '@/lib/voz/people/picture'

interface Props {
  did?: string
  name: string
  avatar?: string | null
  size: number
  /** Without its rim. */
  noBorder?: boolean
}

/** Somebody's round face: their picture, or the first letter of their name. */
export const PersonFace = ({name, avatar, size, noBorder}: Props) => (
  <UserAvatar avatar={safePicture(avatar)} name={name || '·'} size={size} noBorder={noBorder} />
)
