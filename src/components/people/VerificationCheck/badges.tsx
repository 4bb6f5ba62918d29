import type {StyleProp, ViewStyle} from 'react-native'
import Svg, {Circle, G, Path} from 'react-native-svg'
import {type IconProps, useCommonSVGProps} from '@/components/icons/template'
import {MARK_PATH} from '@/components/star/star'

const TICK =
  'M17.3 8.1a1.15 1.15 0 0 1 .05 1.63l-5.9 6.3a1.15 1.15 0 0 1-1.66.02l-2.9-2.9a1.15 1.15 0 1 1 1.63-1.63l2.05 2.05 5.1-5.42a1.15 1.15 0 0 1 1.63-.05Z'

function useBadge({fill = '#0285FE', ...props}: IconProps) {
  const {gradient, style, ...rest} = useCommonSVGProps({...props, fill})
  return {...rest, style: [{flexShrink: 0}, style] as StyleProp<ViewStyle>, viewBox: '0 0 24 24'}
}

/** Says that somebody vouches for an account. */
export function VerifiedCheck(props: IconProps) {
  const {fill, ...svg} = useBadge(props)
  return (
    <Svg {...svg} fill="none">
      <Circle cx={12} cy={12} r={11.5} fill={fill} />
      <Path d={TICK} fill="#FFFFFF" fillRule="evenodd" clipRule="evenodd" />
    </Svg>
  )
}

/** Says that an account vouches for others: the tick on the brand's star. */
export function VerifierCheck(props: IconProps) {
  const {fill, ...svg} = useBadge(props)
  return (
    <Svg {...svg} fill="none">
      <G transform="scale(0.24)">
        <Path d={MARK_PATH} fill={fill} />
      </G>
      <Path d={TICK} fill="#FFFFFF" fillRule="evenodd" clipRule="evenodd" />
    </Svg>
  )
}

export const VerificationCheck = ({verifier, ...rest}: IconProps & {verifier: boolean}) =>
  verifier ? <VerifierCheck {...rest} /> : <VerifiedCheck {...rest} />
