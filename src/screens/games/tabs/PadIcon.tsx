/*
 * Draws a one-colour icon from a single path, scaled from a box of 28 by 28 to the size asked for.
 */
import Svg, {Path} from 'react-native-svg'

/**
 * The strings join into one path. Filled by the even-odd rule, the shapes inside the outline
 * become holes, which separate paths would not give.
 */
const PAD =
  'M9 6.5h10c4 0 6.6 2.7 7.3 7.2l.6 4.2c.4 3-1.1 5-3.4 5-1.6 0-2.8-.8-3.9-2.4l-1.1-1.6c-.4-.6-.9-.9-1.6-.9' +
  'h-5.8c-.7 0-1.2.3-1.6.9l-1.1 1.6c-1.1 1.6-2.3 2.4-3.9 2.4-2.3 0-3.8-2-3.4-5l.6-4.2C2.4 9.2 5 6.5 9 6.5Z' +
  'M9 10.2c-.6 0-1 .4-1 1v1.3H6.7a1 1 0 0 0 0 2H8v1.3a1 1 0 0 0 2 0v-1.3h1.3a1 1 0 0 0 0-2H10v-1.3c0-.6-.4-1-1-1Z' +
  'M20.8 10.6a1.2 1.2 0 1 0 0 2.4 1.2 1.2 0 0 0 0-2.4ZM17.6 13.9a1.2 1.2 0 1 0 0 2.4 1.2 1.2 0 0 0 0-2.4Z'

/** A game pad. */
export function PadIcon({size, color}: {size: number; color: string}) {
  return (
    <Svg width={size} height={size} viewBox="0 0 28 28">
      <Path d={PAD} fill={color} fillRule="evenodd" />
    </Svg>
  )
}
