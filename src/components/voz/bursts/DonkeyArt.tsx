/*
 * Draws a donkey's head as vector shapes on a 64 by 64 grid that is scaled to the wanted size.
 * Later shapes cover earlier ones, so the order of the elements is part of the picture: ears,
 * head, forelock, muzzle, and then the features of the face.
 */
import Svg, {Circle, Ellipse, G, Path} from 'react-native-svg'

/**
 * Fills the outer ears and the head.
 */
const COAT = '#8D7F75'
/**
 * Used for the forelock and for the fine features: lids, nostrils and mouth.
 */
const DARK = '#5F544D'
/**
 * The muzzle and the patches that the pupils lie on.
 */
const PALE = '#E9DCCB'
const PINK = '#D9A79A'
const EYE = '#2A1F1A'

/** The donkey of the table: long ears, and no wish to move. */
export function DonkeyArt({size}: {size: number}) {
  // The shapes mirror around x = 32, so a point at 22 has its twin at 42. The glints in the eyes
  // are the exception: both sit 0.8 to the right of their pupil, as from one light.
  return (
    <Svg width={size} height={size} viewBox="0 0 64 64">
      <G>
        <Path d="M22 24C14 18 9 8 12 3C19 4 27 13 28 22Z" fill={COAT} />
        <Path d="M42 24C50 18 55 8 52 3C45 4 37 13 36 22Z" fill={COAT} />
        <Path d="M22 20C17 15 14 9 14.5 6C19 8 24 14 25 19Z" fill={PINK} />
        <Path d="M42 20C47 15 50 9 49.5 6C45 8 40 14 39 19Z" fill={PINK} />
      </G>
      <Path d="M26 19C28 11 30 9 32 8C34 9 36 11 38 19C36 23 28 23 26 19Z" fill={DARK} />
      <Path
        d="M32 15C44 15 48 24 46 34C45 42 43 45 43 50C43 57 38 61 32 61C26 61 21 57 21 50C21 45 19 42 18 34C16 24 20 15 32 15Z"
        fill={COAT}
      />
      <Path d="M26 19C28 13 30 11 32 10C34 11 36 13 38 19L35 27C34 29 30 29 29 27Z" fill={DARK} />
      <Ellipse cx={32} cy={50} rx={12.5} ry={10} fill={PALE} />
      <Ellipse cx={24.5} cy={34} rx={4.6} ry={4.2} fill={PALE} />
      <Ellipse cx={39.5} cy={34} rx={4.6} ry={4.2} fill={PALE} />
      <Circle cx={25.2} cy={34.6} r={2.6} fill={EYE} />
      <Circle cx={38.8} cy={34.6} r={2.6} fill={EYE} />
      <Circle cx={26} cy={33.8} r={0.9} fill="#FFFFFF" />
      <Circle cx={39.6} cy={33.8} r={0.9} fill="#FFFFFF" />
      <Path
        d="M20 32.500C22 30.5 27 30.5 29 32.5"
        stroke={DARK}
        strokeWidth={1.8}
        strokeLinecap="round"
        fill="none"
      />
      <Path
        d="M35 32.500C37 30.5 42 30.5 44 32.5"
        stroke={DARK}
        strokeWidth={1.8}
        strokeLinecap="round"
        fill="none"
      />
      <Ellipse cx={27.5} cy={47} rx={1.6} ry={2.3} fill={DARK} />
      <Ellipse cx={36.5} cy={47} rx={1.6} ry={2.3} fill={DARK} />
      <Path
        d="M26 54C29 56.5 35 56.5 38 54"
        stroke={DARK}
        strokeWidth={1.8}
        strokeLinecap="round"
        fill="none"
      />
    </Svg>
  )
}
