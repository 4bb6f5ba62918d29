/*
 * Draws a hand in three open strokes: thumb, palm and one finger, then two fingers that meet their
 * neighbours at x 48 and 36.
 */
import {Path} from 'react-native-svg'
import {createOutlineIcon} from './outline-icon'

export const HandIcon = createOutlineIcon({
  viewBox: '0 0 76 76',
  strokeWidth: 1.5,
  strokeLinecap: 'round',
  lines: (
    <>
      <Path d="M24 46l-6.5-7.5a5.5 5.5 0 0 0-8.3 7.2L21 60c5 6 10.5 9 18 9 12.5 0 21-8 21-20.5V22a6 6 0 0 0-12 0v16" />
      <Path d="M48 36V13a6 6 0 0 0-12 0v23" />
      <Path d="M36 36V17a6 6 0 0 0-12 0v29" />
    </>
  ),
})
