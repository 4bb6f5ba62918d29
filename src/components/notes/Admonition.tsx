/*
 * Draws a bordered note box from parts that can also be put together by hand. Outer picks the
 * border colour for the type and hands the type down through a context, so Icon reads it there and
 * needs no prop. Row sets the icon and the content side by side, and the Admonition component
 * assembles the usual arrangement. Border and icon share one colour lookup, but each has its own
 * fallback from the theme.
 */
import {type ComponentProps, createContext, type ReactNode, useContext} from 'react'
import {type StyleProp, View, type ViewStyle} from 'react-native'
import {Button as KitButton} from '@/components/Button/Button'
import {CircleInfo_Stroke2_Corner0_Rounded as CircleInfo} from '@/components/icons/CircleInfo'
import {CircleX_Stroke2_Corner0_Rounded as CircleX} from '@/components/icons/CircleX'
import {EmojiSad_Stroke2_Corner0_Rounded as EmojiSad} from '@/components/icons/EmojiSad'
import {Warning_Stroke2_Corner0_Rounded as Warning} from '@/components/icons/Warning'
import {useReading} from '@/components/kit/reading'
import {useRow} from '@/components/kit/row'
import {Text as KitText, type Props as TextProps} from '@/components/Text/Text'
import {atoms as a, tokens, useTheme} from '@/components/theme'

type AdmonitionType = 'info' | 'tip' | 'warning' | 'error' | 'apology'

/** The one colour here that no theme changes. */
export const colors = {warning: '#FFC404'}

/**
 * An Icon with no Outer above it reads this default and shows the info glyph.
 */
const AdmonitionContext = createContext<{type: AdmonitionType}>({type: 'info'})
AdmonitionContext.displayName = 'AdmonitionContext'

interface BoxProps {
  style?: StyleProp<ViewStyle>
  children?: ReactNode
}

const icons = {
  info: CircleInfo,
  tip: CircleInfo,
  warning: Warning,
  error: CircleX,
  apology: EmojiSad,
}

/** The colour of a type's icon and border; the quiet types have none of their own. */
function useMark(type: AdmonitionType): string | undefined {
  // Info and apology match none of the cases and end as undefined, which sends Outer to the
  // high-contrast border colour and Icon to the medium text colour.
  const {palette} = useTheme()
  if (type === 'tip') return palette.primary_500
  if (type === 'warning') return colors.warning
  return type === 'error' ? palette.negative_500 : undefined
}

/**
 * The default also covers a type passed on as undefined, which is what Admonition does when its
 * own type is left out.
 */
export function Outer({type = 'info', style, children}: BoxProps & {type?: AdmonitionType}) {
  const {atoms} = useTheme()
  const borderColor = useMark(type) ?? atoms.border_contrast_high.borderColor
  return (
    <AdmonitionContext.Provider value={{type}}>
      <View style={[a.p_md, a.rounded_sm, a.border, {borderColor}, atoms.bg, style]}>
        {children}
      </View>
    </AdmonitionContext.Provider>
  )
}

export function Row({style, children}: BoxProps) {
  const direction = useRow()
  return <View style={[a.w_full, direction, a.align_start, a.gap_sm, style]}>{children}</View>
}

export function Icon() {
  const {type} = useContext(AdmonitionContext)
  const {text_contrast_medium} = useTheme().atoms
  const Glyph = icons[type]
  return <Glyph size="md" fill={useMark(type) ?? text_contrast_medium.color} />
}

/**
 * The style is taken out of the rest so that it can be merged last; left in the spread, it would
 * be overwritten by the array. The minimum height borrows its number from a margin step of the
 * theme.
 */
export function Content({style, children, ...rest}: ComponentProps<typeof View>) {
  return (
    <View
      {...rest}
      style={[a.flex_1, a.gap_sm, a.justify_center, {minHeight: a.mt_xl.marginTop}, style]}
    >
      {children}
    </View>
  )
}

export function Text({style, ...rest}: TextProps) {
  const {typed, paddingEnd} = useReading()
  return (
    <KitText
      {...rest}
      style={[a.text_sm, a.leading_snug, typed, paddingEnd(tokens.space.md), style]}
    />
  )
}

/**
 * The size stands before the spread, so a caller's own size wins over it.
 */
export const Button = (props: ComponentProps<typeof KitButton>) => (
  <KitButton size="tiny" {...props} />
)

/** A short note in a box of its own. */
export function Admonition({type, style, children}: BoxProps & {type?: AdmonitionType}) {
  return (
    <Outer type={type} style={style}>
      <Row>
        <Icon />
        <Content>
          <Text>{children}</Text>
        </Content>
      </Row>
    </Outer>
  )
}
