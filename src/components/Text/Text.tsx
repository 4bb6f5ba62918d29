import {type ComponentProps, createContext, type ReactNode, useContext} from 'react'
import {Text as PlatformText, type StyleProp, type TextStyle} from 'react-native'
import {useKitRTL} from '@/components/kit/direction'
import {readingOf} from '@/components/kit/reading'
import {atoms as a, flatten, resolveTextStyle, tokens, useAlf} from '@/components/theme'
import {grownUpTo} from '@/platform/text-box'
import {lengthOf, onlyWords, scriptOf, shortened, sideOfMixed, splitEmoji} from './script'

type PlatformProps = ComponentProps<typeof PlatformText>

export type Props = Omit<PlatformProps, 'style' | 'children'> & {
  style?: StyleProp<TextStyle>
  children?: ReactNode
  /** The children may hold emoji, which are then drawn by the emoji face and not by the text's. */
  emoji?: boolean
}

/** What a text inside another takes over from it. */
type Inherited = Pick<
  TextStyle,
  'color' | 'fontSize' | 'fontWeight' | 'fontStyle' | 'fontVariant' | 'letterSpacing'
>
const Parent = createContext<Inherited | undefined>(undefined)
Parent.displayName = 'TextParent'

const {fontSize, lineHeight} = tokens

/** What a text has that sets nothing: the theme's colour and the body's size and line. */
function withDefaults(style: TextStyle, color: string, rtl: boolean): TextStyle {
  const {normal, snug, tight} = lineHeight
  const line = !style.fontSize ? normal : style.fontSize < fontSize._2xl ? snug : tight
  return {color, fontSize: fontSize.md, lineHeight: line, ...readingOf(rtl).textStart, ...style}
}

/** Nobody needs more to know what something is. */
const LONG_TITLE = 300
const TITLE_LINES = 6

export function Text({style, children: given, emoji, selectable, ...rest}: Props) {
  const isLongTitle = rest.accessibilityRole === 'header' && lengthOf(given) > LONG_TITLE
  const lines = rest.numberOfLines ?? (isLongTitle ? TITLE_LINES : undefined)
  const children = shortened(given, lines)
  const {theme, fonts} = useAlf()
  const rtl = useKitRTL()
  const parent = useContext(Parent)
  const own = flatten(style) ?? {}
  const full: TextStyle = parent
    ? {...parent, ...own}
    : withDefaults(own, theme.atoms.text.color, rtl)
  const script = scriptOf(children)
  const arabic = script === 'arabic' || (script === undefined && rtl)

  const look = resolveTextStyle(full, fonts, arabic)
  const side = parent || look.textAlign === 'center' ? undefined : sideOfMixed(children)
  if (side) look.textAlign = side
  const most = rest.allowFontScaling === false ? 1 : rest.maxFontSizeMultiplier
  const text = (
    <PlatformText
      selectable={selectable}
      {...rest}
      numberOfLines={lines}
      style={most ? {...look, ...grownUpTo(most)} : look}
    >
      {emoji ? withEmoji(children) : children}
    </PlatformText>
  )
  if (onlyWords(children)) return text
  const {color, fontSize, fontWeight, fontStyle, fontVariant, letterSpacing} = full
  const inherited = {color, fontSize, fontWeight, fontStyle, fontVariant, letterSpacing}
  return <Parent.Provider value={inherited}>{text}</Parent.Provider>
}

/** Inter draws some signs that people mean as emoji; those runs go to the system's face. */
export function withEmoji(children: ReactNode): ReactNode {
  if (Array.isArray(children)) return children.map(withEmoji)
  if (typeof children !== 'string') return children
  const parts = splitEmoji(children)
  if (parts.length === 1) return children
  return parts.map((part, index) =>
    index % 2 ? (
      <PlatformText key={index} style={{fontFamily: 'sans-serif'}}>
        {part}
      </PlatformText>
    ) : (
      part
    ),
  )
}

/** A paragraph of body text. */
export const P = ({style, ...rest}: Props) => (
  <Text {...rest} style={[a.text_md, a.leading_normal, style]} />
)

/** A section's heading. */
export const H3 = ({style, ...rest}: Props) => (
  <Text
    accessibilityRole="header"
    {...rest}
    style={[a.text_2xl, a.font_bold, a.leading_tight, style]}
  />
)

/** A piece of a `Text` with a style of its own. */
export const Span = Text

/**
 * The platform's own text view, for `legacy-theme`. Where a platform tells selectable text apart from other text,
 * `uiTextView` asks for it; this one doesn't.
 */
export function UITextView({uiTextView: _, ...rest}: PlatformProps & {uiTextView?: boolean}) {
  return <PlatformText {...rest} />
}
