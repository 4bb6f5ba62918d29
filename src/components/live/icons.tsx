import type {ComponentProps} from 'react'
import Svg, {Path} from 'react-native-svg'
import {type IconComponent, type IconProps, useCommonSVGProps} from '@/components/icons/template'

interface Drawing {
  viewBox: string
  d: string
  /** Shapes inside of others are holes. */
  isCutOut?: boolean
}

const ring = (x: number, y: number, outer: number, inner: number) =>
  `${disc(x, y, outer)}M${x + inner} ${y}a${inner} ${inner} 0 1 0 ${-2 * inner} 0a${inner} ${inner} 0 1 0 ${2 * inner} 0Z`

const disc = (x: number, y: number, r: number) =>
  `M${x - r} ${y}a${r} ${r} 0 1 1 ${2 * r} 0a${r} ${r} 0 1 1 ${-2 * r} 0Z`

function Glyph({drawing, ...props}: IconProps & {drawing: Drawing}) {
  const {fill, style, gradient, ref, width: _, height: __, ...rest} = useCommonSVGProps(props)
  const {viewBox, d, isCutOut} = drawing
  const {width, height} = props
  const rule = isCutOut ? 'evenodd' : 'nonzero'
  return (
    <Svg
      fill="none"
      {...rest}
      ref={ref}
      viewBox={viewBox}
      width={width}
      height={height}
      style={style as ComponentProps<typeof Svg>['style']}
    >
      {gradient}
      <Path d={d} fill={fill} fillRule={rule} clipRule={rule} />
    </Svg>
  )
}

/** A glyph of the live features, as large as its caller says. */
const createLiveIcon =
  (drawing: Drawing): IconComponent =>
  props => <Glyph {...props} drawing={drawing} />

/** For a live's button to call a second host; the app's live has none. */
export const LiveCoHostIcon = createLiveIcon({
  viewBox: '0 0 20 20',
  d: `${ring(13, 7, 5.25, 3.65)}M7.6 9.5L10.5 12.4L4.7 17.6C3.9 18.3 2.8 18.2 2.1 17.6C1.7 17 1.7 16 2.4 15.3Z`,
  isCutOut: true,
})

export const LiveEmojiIcon = createLiveIcon({
  viewBox: '0 0 20 20',
  d: `${ring(10, 10, 8.5, 6.9)}${disc(7.3, 8.3, 1.1)}${disc(12.7, 8.3, 1.1)}M6.3 11.5C6 11.1 6.1 10.6 6.5 10.4C6.9 10.1 7.4 10.2 7.6 10.6C8.7 12.3 11.3 12.3 12.4 10.6C12.6 10.2 13.1 10.1 13.5 10.4C13.9 10.6 14 11.1 13.7 11.5C12 14.2 8 14.2 6.3 11.5Z`,
})

export const LiveMusicIcon = createLiveIcon({
  viewBox: '0 0 16 18',
  d: `${disc(3.4, 14.4, 2.6)}${disc(12.4, 12.6, 2.6)}M4.4 14.4V4.2C4.4 3.4 5 2.7 5.8 2.5L13.4 1C14.3 .8 15 1.4 15 2.3V12.6H13.4V6.1L6 7.6V14.4Z`,
})

export const LiveGiftIcon = createLiveIcon({
  viewBox: '0 0 24 24',
  d: 'M12 5.7C11.2 3.9 9.9 2.6 8.3 2.6C6.7 2.6 5.5 3.8 5.5 5.3C5.5 6 5.7 6.6 6.1 7H4.5C3.4 7 2.5 7.9 2.5 9V10.5C2.5 11.3 3 12 3.7 12.3V18.5C3.7 20.2 5 21.5 6.7 21.5H17.3C19 21.5 20.3 20.2 20.3 18.5V12.3C21 12 21.5 11.3 21.5 10.5V9C21.5 7.9 20.6 7 19.5 7H17.9C18.3 6.6 18.5 6 18.5 5.3C18.5 3.8 17.3 2.6 15.7 2.6C14.1 2.6 12.8 3.9 12 5.7ZM8.3 4.2C9.3 4.2 10.2 5.3 10.8 6.8H8.5C7.7 6.8 7.1 6.2 7.1 5.4C7.1 4.7 7.6 4.2 8.3 4.2ZM15.7 4.2C14.7 4.2 13.8 5.3 13.2 6.8H15.5C16.3 6.8 16.9 6.2 16.9 5.4C16.9 4.7 16.4 4.2 15.7 4.2ZM4.5 8.6H11.2V10.8H4.5C4.3 10.8 4.1 10.6 4.1 10.4V9C4.1 8.8 4.3 8.6 4.5 8.6ZM12.8 8.6H19.5C19.7 8.6 19.9 8.8 19.9 9V10.4C19.9 10.6 19.7 10.8 19.5 10.8H12.8ZM5.3 12.4H11.2V19.9H6.7C5.9 19.9 5.3 19.3 5.3 18.5ZM12.8 12.4H18.7V18.5C18.7 19.3 18.1 19.9 17.3 19.9H12.8Z',
  isCutOut: true,
})

/** Two sides that meet at a spark. */
export const LiveBattleIcon = createLiveIcon({
  viewBox: '0 0 24 24',
  d: 'M13.6 2.4C14.1 2.6 14.3 3.1 14.2 3.6L13.1 9.4H17.6C18.5 9.4 19 10.4 18.4 11.1L11.2 21.2C10.6 22 9.4 21.5 9.6 20.5L10.7 14.2H6.4C5.5 14.2 5 13.2 5.6 12.5L12.4 2.8C12.7 2.4 13.2 2.2 13.6 2.4ZM2.8 5.2C3.2 4.9 3.7 5 3.9 5.3L5.8 7.6C6.1 7.9 6 8.4 5.7 8.7C5.4 9 4.9 8.9 4.6 8.6L2.7 6.3C2.4 6 2.5 5.5 2.8 5.2ZM21.2 18.8C20.8 19.1 20.3 19 20.1 18.7L18.2 16.4C17.9 16.1 18 15.6 18.3 15.3C18.6 15 19.1 15.1 19.4 15.4L21.3 17.7C21.6 18 21.5 18.5 21.2 18.8Z',
})

/** For live shows that can be boosted; the app's can't. */
export const LiveBoostIcon = createLiveIcon({
  viewBox: '0 0 24 24',
  d: 'M11.4 3.3C11.7 3 12.3 3 12.6 3.3L19.7 10.4C20 10.7 20 11.3 19.7 11.6C19.4 11.9 18.8 11.9 18.5 11.6L12 5.1L5.5 11.6C5.2 11.9 4.6 11.9 4.3 11.6C4 11.3 4 10.7 4.3 10.4ZM11.4 11.3C11.7 11 12.3 11 12.6 11.3L19.7 18.4C20 18.7 20 19.3 19.7 19.6C19.4 19.9 18.8 19.9 18.5 19.6L12 13.1L5.5 19.6C5.2 19.9 4.6 19.9 4.3 19.6C4 19.3 4 18.7 4.3 18.4Z',
})

export const LiveGoalIcon = createLiveIcon({
  viewBox: '0 0 24 24',
  d: `${ring(12, 12, 9.6, 7.9)}${ring(12, 12, 5.6, 3.9)}${disc(12, 12, 1.6)}`,
  isCutOut: true,
})

export const LivePollIcon = createLiveIcon({
  viewBox: '0 0 24 24',
  d: 'M4.6 10.5H5.9C6.7 10.5 7.3 11.1 7.3 11.9V18.6C7.3 19.4 6.7 20 5.9 20H4.6C3.8 20 3.2 19.4 3.2 18.6V11.9C3.2 11.1 3.8 10.5 4.6 10.5ZM11.3 4H12.7C13.5 4 14.1 4.6 14.1 5.4V18.6C14.1 19.4 13.5 20 12.7 20H11.3C10.5 20 9.9 19.4 9.9 18.6V5.4C9.9 4.6 10.5 4 11.3 4ZM18.1 7.5H19.4C20.2 7.5 20.8 8.1 20.8 8.9V18.6C20.8 19.4 20.2 20 19.4 20H18.1C17.3 20 16.7 19.4 16.7 18.6V8.9C16.7 8.1 17.3 7.5 18.1 7.5Z',
})

/** For paid lines in a live's chat; the app's own road is gifts. */
export const LiveSuperChatIcon = createLiveIcon({
  viewBox: '0 0 24 24',
  d: 'M6.5 3H17.5C19.7 3 21.5 4.8 21.5 7V13.5C21.5 15.7 19.7 17.5 17.5 17.5H13L8.4 21.1C7.7 21.6 6.8 21.1 6.8 20.3V17.5H6.5C4.3 17.5 2.5 15.7 2.5 13.5V7C2.5 4.8 4.3 3 6.5 3ZM12 5.9L10.7 8.6L7.8 9L9.9 11.1L9.4 14L12 12.6L14.6 14L14.1 11.1L16.2 9L13.3 8.6Z',
  isCutOut: true,
})
