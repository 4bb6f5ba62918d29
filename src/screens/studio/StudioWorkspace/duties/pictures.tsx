/*
 * Draws the small round pictures of the duties, for buyers and for products alike. Both go through
 * one component, which puts a placeholder chosen by name where no picture is given.
 */
import {Image} from 'expo-image'
import {ArrowsDiagonalOut_Stroke2_Corner0_Rounded as Expand} from '@/components/icons/ArrowsDiagonalOut'
import {getPlaceholder} from './placeholders'

interface Props {
  picture?: string | null
  /** Whose or what it is: a shape stands for a picture that is missing. */
  name?: string
  size?: number
}

/**
 * An empty address counts as missing too. The recycling key changes with the picture, so a reused
 * view drops the old image before the new one has loaded.
 */
const Round = ({picture, name, size = 22}: Props) => (
  <Image
    aria-hidden
    accessibilityIgnoresInvertColors
    source={picture || getPlaceholder(name)}
    recyclingKey={picture || name}
    contentFit="cover"
    style={{width: size, height: size, borderRadius: size / 2, backgroundColor: '#E3E6EB'}}
  />
)

interface AvatarProps {
  avatar?: string | null
  name?: string
  size?: number
}

export const BuyerAvatar = ({avatar, ...rest}: AvatarProps) => <Round picture={avatar} {...rest} />

interface ThumbProps {
  image?: string | null
  title?: string
  size?: number
}

export const ProductThumb = ({image, title, size}: ThumbProps) => (
  <Round picture={image} name={title} size={size} />
)

export const ExpandIcon = ({color}: {color: string}) => <Expand size={14} fill={color} />
