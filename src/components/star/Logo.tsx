import {Text, type ViewStyle} from 'react-native'
import Svg, {Path} from 'react-native-svg'
import {createMultiPathSVG, type IconProps, useCommonSVGProps} from '@/components/icons/template'
import {usePalette} from '@/components/legacy-theme/theme'
import {applyFonts, type FlatTextStyle, useAlf} from '@/components/theme'
import {MARK_PATH, STAR_BOX} from './star'

/** The brand's star in one colour. */
export const Mark = createMultiPathSVG({paths: [MARK_PATH], viewBox: STAR_BOX})

/** For a star with a colour apart from its icon's; the app's own road is `Mark`. */
export function Full({markFill, ...props}: IconProps & {markFill?: string}) {
  const {fill, style, opacity, gradient} = useCommonSVGProps(props)
  const edge = typeof props.width === 'number' ? props.width : 20
  return (
    <Svg
      fill="none"
      viewBox={STAR_BOX}
      width={edge}
      height={edge}
      opacity={opacity}
      style={style as ViewStyle}
    >
      {gradient}
      <Path d={MARK_PATH} fill={markFill ?? fill} />
    </Svg>
  )
}

/** The product's logo: the star, as wide as asked. */
export const Logo = ({width, fill}: {width: number; fill?: string}) => (
  <Mark width={width} fill={fill} />
)

const NAME = 'Mirvak'

/** The product's name, set in a size that follows the width it may take. */
export function Logotype({width = 32, fill}: {width?: number | string; fill?: string}) {
  const {fonts} = useAlf()
  const palette = usePalette('default')
  const edge = Number.parseInt(String(width), 10) || 32
  const fontSize = Math.max(12, Math.round(edge / 3.2))
  const style: FlatTextStyle = {
    color: fill ?? palette.text.color,
    fontSize,
    lineHeight: Math.round(fontSize * 1.15),
    fontWeight: '700',
    letterSpacing: -0.5,
  }
  applyFonts(style, fonts.family)
  return (
    <Text allowFontScaling={false} style={style}>
      {NAME}
    </Text>
  )
}
