import type {RefObject} from 'react'
import type {HostInstance} from 'react-native'
import type {ImageView} from '@/atproto/lexicon/embed'
import {aspectOf} from './aspect'
import {ConstrainedImage} from './ConstrainedImage'
import {Picture} from './Picture'

interface Props {
  image: ImageView
  frame?: RefObject<HostInstance | null>
  hideBadges?: boolean
  onPress?: () => void
  onPressIn?: () => void
}

/** Beyond these a picture is cut, so that it stays a picture and no strip. */
const NARROWEST = 0.5
const WIDEST = 3
/** Of a picture whose shape nobody knows. It keeps its box when it comes, so that no row jumps. */
const UNKNOWN = 4 / 3

/** A post's only picture, in its own shape. */
export function AutoSizedImage({image, ...rest}: Props) {
  const aspect = aspectOf(image)
  const shown = Math.min(Math.max(aspect ?? UNKNOWN, NARROWEST), WIDEST)
  return (
    <ConstrainedImage aspectRatio={shown}>
      <Picture {...rest} image={image} cropped={aspect !== undefined && aspect !== shown} />
    </ConstrainedImage>
  )
}

export {ConstrainedImage} from './ConstrainedImage'
