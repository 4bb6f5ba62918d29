/*
 * Draws the small signs of the game as vector paths, all on one grid of 34 by 34. The seat marks
 * are bare and take their size from the caller, while the marks for whole tables share a round
 * frame of fixed size.
 */
import {StyleSheet, View} from 'react-native'
import Svg, {Path} from 'react-native-svg'

interface Mark {
  size: number
  color: string
}

/** A seat that the house plays. */
export const HouseMark = ({size, color}: Mark) => (
  <Svg width={size} height={size} viewBox="0 0 34 34">
    <Path
      d="M3 27L17 7L31 27Z"
      fill="none"
      stroke={color}
      strokeWidth={3.4}
      strokeLinejoin="round"
    />
    <Path d="M17 13L13 27H21Z" fill={color} />
    <Path d="M1 29H33" stroke={color} strokeWidth={3.4} strokeLinecap="round" />
  </Svg>
)

/** A seat whose player has lost their line. */
export const OfflineMark = ({size, color}: Mark) => (
  <Svg width={size} height={size} viewBox="0 0 34 34">
    <Path d="M8 26L26 8" stroke={color} strokeWidth={5} strokeLinecap="round" />
  </Svg>
)

/**
 * The ring is twice as wide as the drawing of 18 within it, and half of this as its radius makes
 * it a circle.
 */
const FRAME = 36

/**
 * Children must be SVG elements in the coordinates of the grid, since they land directly inside
 * the Svg. The colour given here reaches only the ring, so each mark also passes it to its own
 * paths.
 */
const Framed = ({
  color,
  testID,
  children,
}: {
  color: string
  testID?: string
  children: React.ReactNode
}) => (
  <View aria-hidden testID={testID} style={[styles.frame, {borderColor: color}]}>
    <Svg width={18} height={18} viewBox="0 0 34 34">
      {children}
    </Svg>
  </View>
)

/** For the table of a quick game where nobody stands for it. */
export const QuickMark = ({color}: {color: string}) => (
  <Framed color={color}>
    <Path
      d="M19 3L7 19H16L14 31L27 14H18Z"
      fill="none"
      stroke={color}
      strokeWidth={2.6}
      strokeLinejoin="round"
    />
  </Framed>
)

/** Sticks in the sand, and nobody there. */
export const EmptyMark = ({
  color,
  testID = 'sigOpenTablesEmptyMark',
}: {
  color: string
  testID?: string
}) => (
  <Framed color={color} testID={testID}>
    <Path d="M10 28L15 6M17 28V5M24 28L19 6" stroke={color} strokeWidth={3} strokeLinecap="round" />
    <Path d="M4 30H30" stroke={color} strokeWidth={2.4} opacity={0.6} />
  </Framed>
)

/**
 * The border has a fixed width, unlike the paths, which shrink by 18/34: a stroke of 2.6 comes out
 * at about 1.4.
 */
const styles = StyleSheet.create({
  frame: {
    width: FRAME,
    height: FRAME,
    borderRadius: FRAME / 2,
    borderWidth: 1.2,
    alignItems: 'center',
    justifyContent: 'center',
  },
})
