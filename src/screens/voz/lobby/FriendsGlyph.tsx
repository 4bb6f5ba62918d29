/*
 * Draws two people in the one colour it is given, the one behind smaller and fainter.
 */
import Svg, {Circle, G, Path} from 'react-native-svg'

export const FriendsGlyph = ({color}: {color: string}) => (
  <Svg width={18} height={18} viewBox="0 0 34 34">
    <G opacity={0.7} fill={color}>
      <Circle cx={24} cy={12} r={4} />
      <Path d="M19 27Q25 19 31 27Z" />
    </G>
    <Circle cx={12} cy={11} r={5} fill={color} />
    <Path d="M3 28Q12 17 21 28Z" fill={color} />
  </Svg>
)
