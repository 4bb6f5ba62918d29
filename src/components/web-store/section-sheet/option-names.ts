import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'

/** The values that settings are chosen from, as people read them. */
export const OPTION_NAMES: Record<string, MessageDescriptor> = {
  small: msg({message: 'Small', context: 'Height of a picture'}),
  medium: msg({message: 'Medium', context: 'Height of a picture'}),
  large: msg({message: 'Large', context: 'Height of a picture'}),
  full: msg({message: 'Whole screen', context: 'Height of a picture'}),
  cinematic: msg({message: 'Cinema', context: 'Height of a picture'}),
  left: msg({message: 'Left', context: 'Side of a page'}),
  center: msg({message: 'Centre', context: 'Side of a page'}),
  right: msg({message: 'Right', context: 'Side of a page'}),
  'bottom-left': msg`Bottom left`,
  'bottom-center': msg`Bottom centre`,
  'bottom-right': msg`Bottom right`,
  'top-left': msg`Top left`,
  portrait: msg({message: 'Upright', context: 'Shape of a picture'}),
  square: msg({message: 'Square', context: 'Shape of a picture'}),
  landscape: msg({message: 'Wide', context: 'Shape of a picture'}),
  image_first: msg`Picture first`,
  text_first: msg`Text first`,
  alternating: msg`In turns`,
  stacked: msg`One below the other`,
  editorial: msg`Editorial`,
  grid: msg({message: 'Grid', context: 'Layout of products'}),
  carousel: msg({message: 'Row to swipe', context: 'Layout of products'}),
  'fade-up': msg`Rises and fades in`,
  fade: msg`Fades in`,
  none: msg({message: 'None', context: 'Animation'}),
  line: msg({message: 'Line', context: 'What parts two texts'}),
  dots: msg({message: 'Dots', context: 'What parts two texts'}),
  space: msg({message: 'Space', context: 'What parts two texts'}),
}
