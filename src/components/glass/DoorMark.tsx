/*
 * Draws one of three line marks in a box of 20 by 20, in the given colour or else the theme's text
 * colour. Where the language runs right to left, the mark is mirrored.
 */
import Svg, {Path} from 'react-native-svg'
import {useTheme} from '@/components/theme'
import {useRTL} from '@/state/language/direction'

const FACES = {
  back: 'M12.2 4.6 6.8 10l5.4 5.4',
  close: 'M5.4 5.4l9.2 9.2M14.6 5.4l-9.2 9.2',
  lines: 'M4 7h12M4 13h8',
}

interface Props {
  face: keyof typeof FACES
  color?: string
}

/** What stands on a round door button. The way back points to the reading start. */
export function DoorMark({face, color}: Props) {
  const {atoms} = useTheme()
  // The hook must come first: behind the check on face it would be skipped for some faces, which
  // breaks the rules of hooks. The cross is symmetrical and needs no mirroring.
  const mirrored = useRTL() && face !== 'close'
  return (
    <Svg
      width={20}
      height={20}
      viewBox="0 0 20 20"
      style={mirrored ? {transform: [{scaleX: -1}]} : undefined}
    >
      <Path
        d={FACES[face]}
        fill="none"
        stroke={color ?? atoms.text.color}
        strokeWidth={1.7}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </Svg>
  )
}
