/*
 * Turns names of corners into styles that set their radius to zero; they must come after the
 * rounded style they are to override.
 */
import type {ViewStyle} from 'react-native'

const squared = {
  topLeft: {borderTopLeftRadius: 0},
  topRight: {borderTopRightRadius: 0},
  bottomLeft: {borderBottomLeftRadius: 0},
  bottomRight: {borderBottomRightRadius: 0},
} satisfies Record<string, ViewStyle>

export type Corner = keyof typeof squared

/** The styles that square these corners. */
export const noCorners = (corners: readonly Corner[]): ViewStyle[] =>
  corners.map(corner => squared[corner])
