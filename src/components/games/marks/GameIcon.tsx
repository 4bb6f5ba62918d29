import Svg, {Path} from 'react-native-svg'

interface Props {
  size?: number
  color: string
}

/**
 * A gamepad: a wide body with a grip at each end, a cross and two buttons. No page of the app has
 * one by now.
 */
export const GameIcon = ({size = 24, color}: Props) => (
  <Svg width={size} height={size} viewBox="0 0 24 24">
    <Path
      fill={color}
      fillRule="evenodd"
      d="M7.6 5h8.8c2.4 0 4.2 1.5 4.8 3.9l1.4 6.3c.5 2.2-.7 4-2.6 4-1.1 0-1.9-.5-2.6-1.4l-1.5-2H8.1l-1.5 2c-.7.9-1.5 1.4-2.6 1.4-1.9 0-3.1-1.8-2.6-4l1.4-6.3C3.4 6.5 5.2 5 7.6 5ZM8 7.600a.8.8 0 0 0-.8.8v1.100H6.100a.8.8 0 0 0 0 1.600h1.100v1.100a.8.8 0 0 0 1.6 0v-1.100h1.100a.8.8 0 0 0 0-1.600H8.800V8.400a.8.8 0 0 0-.8-.8ZM15 10.900a1.1 1.1 0 1 0 0 2.200a1.1 1.1 0 0 0 0-2.200ZM17.2 7.600a1.1 1.1 0 1 0 0 2.200a1.1 1.1 0 0 0 0-2.200Z"
    />
  </Svg>
)
