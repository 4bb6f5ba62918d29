import type {ViewStyle} from 'react-native'
import {ACCENT, transparentifyColor, useTheme} from '@/components/theme'

const BUBBLE_RADIUS = 18
/** Of a corner where two bubbles of one run meet. */
const JOINED_RADIUS = 6
/** Of boxes inside a bubble. */
export const NESTED_RADIUS = 10
export const REPLY_MAX_WIDTH = 260
/** Between the parts of one message that stand above one another. */
export const BUBBLE_STACK_GAP = 2
/** The widest that a bubble gets, as a part of the window. */
export const BUBBLE_SHARE = 0.78

export const REACTION_PILL_HEIGHT = 26
export const REACTION_PILL_MIN_WIDTH = 36
export const REACTION_PILL_RADIUS = 13
export const REACTION_PILL_BG = '#FFFFFF'
export const REACTION_EMOJI_SIZE = 15
/** How far the reactions ride up over the bubble. */
export const REACTION_OVERLAP = 8
export const REACTION_INSET = 10

export type BubbleCorners = Required<
  Pick<
    ViewStyle,
    | 'borderTopLeftRadius'
    | 'borderTopRightRadius'
    | 'borderBottomLeftRadius'
    | 'borderBottomRightRadius'
  >
>

interface Place {
  onPhysicalRight: boolean
  joinsAbove: boolean
  joinsBelow: boolean
}

/** Round, but where the bubble meets another one of its run on its own side. */
export function bubbleCorners({onPhysicalRight, joinsAbove, joinsBelow}: Place): BubbleCorners {
  const top = joinsAbove ? JOINED_RADIUS : BUBBLE_RADIUS
  const bottom = joinsBelow ? JOINED_RADIUS : BUBBLE_RADIUS
  return {
    borderTopLeftRadius: onPhysicalRight ? BUBBLE_RADIUS : top,
    borderTopRightRadius: onPhysicalRight ? top : BUBBLE_RADIUS,
    borderBottomLeftRadius: onPhysicalRight ? BUBBLE_RADIUS : bottom,
    borderBottomRightRadius: onPhysicalRight ? bottom : BUBBLE_RADIUS,
  }
}

export function useChatBubbleColors() {
  const {name, palette, atoms} = useTheme()
  const isDark = name !== 'light'
  const soft = (alpha: number) => transparentifyColor(isDark ? palette.white : palette.black, alpha)
  return {
    isDark,
    accent: ACCENT,
    ownBubbleBg: palette.contrast_25,
    pendingBubbleBg: palette.contrast_25,
    otherBubbleBg: palette.contrast_25,
    /** Keeps a bubble visible on a ground that is nearly its own. */
    bubbleLine: palette.contrast_50,
    ownBubbleText: atoms.text.color,
    otherBubbleText: atoms.text.color,
    ownBubbleTextSoft: soft,
    accentSoft: soft,
    otherReplyText: palette.contrast_700,
    threadBg: atoms.bg.backgroundColor,
  }
}
