import {createContext, type ReactNode, useContext} from 'react'
import {type StyleProp, View, type ViewStyle} from 'react-native'
import {Button, type ButtonProps} from '@/components/Button/Button'
import {ChevronLeft_Stroke2_Corner0_Rounded as ChevronLeft} from '@/components/icons/ChevronLeft'
import {ChevronRight_Stroke2_Corner0_Rounded as ChevronRight} from '@/components/icons/ChevronRight'
import {type IconComponent, sizes} from '@/components/icons/template'
import {HITSLOP_10} from '@/components/kit/hitslop'
import {useReading} from '@/components/kit/reading'
import {Link, type LinkProps} from '@/components/Link/Link'
import {createPortalGroup} from '@/components/Portal/Portal'
import {Text, type Props as TextProps} from '@/components/Text/Text'
import {atoms as a, tokens, useTheme} from '@/components/theme'

export const Container = ({children}: {children: ReactNode}) => (
  <View style={[a.flex_1, a.py_md]}>{children}</View>
)

export function Divider({style}: {style?: StyleProp<ViewStyle>}) {
  const {border_contrast_low} = useTheme().atoms
  return <View style={[a.w_full, a.border_t, a.my_sm, border_contrast_low, style]} />
}

// The rest is for settings that are built row by row; the app's are `SettingsRow`s.

const ItemContext = createContext({destructive: false, withinGroup: false})
ItemContext.displayName = 'SettingsListItemContext'

const inHead = createPortalGroup()

/** An icon or a text stands in the head of its group, wherever it is written. */
const Lifted = ({children}: {children: ReactNode}) =>
  useContext(ItemContext).withinGroup ? <inHead.Portal>{children}</inHead.Portal> : children

interface ItemProps {
  children?: ReactNode
  destructive?: boolean
  /** Begins where texts behind an icon do. */
  iconInset?: boolean
  style?: StyleProp<ViewStyle>
}

export function Item({children, destructive, iconInset = false, style}: ItemProps) {
  const context = useContext(ItemContext)
  const {row, paddingStart} = useReading()
  const inset = paddingStart(tokens.space.xl + sizes.lg + tokens.space.sm)
  return (
    <ItemContext value={destructive === undefined ? context : {...context, destructive}}>
      <View
        style={[
          row,
          a.w_full,
          a.align_center,
          a.gap_sm,
          a.px_xl,
          a.py_sm,
          {minHeight: 48},
          iconInset && inset,
          style,
        ]}
      >
        {children}
      </View>
    </ItemContext>
  )
}

const ICON_SIZES = {...sizes, '3xl': 40}

interface ItemIconProps {
  icon: IconComponent
  size?: keyof typeof ICON_SIZES
  color?: string
}

export function ItemIcon({icon: Icon, size = 'lg', color}: ItemIconProps) {
  const {atoms, palette} = useTheme()
  const {destructive} = useContext(ItemContext)
  const width = ICON_SIZES[size]
  const own = destructive ? palette.negative_500 : atoms.text.color
  return (
    <Lifted>
      <View style={[a.z_20, {width, height: width}]}>
        <Icon width={width} fill={color ?? own} />
      </View>
    </Lifted>
  )
}

export function ItemText({style, ...rest}: TextProps) {
  const {atoms, palette} = useTheme()
  const {destructive} = useContext(ItemContext)
  const {textStart} = useReading()
  const color = destructive ? palette.negative_500 : atoms.text.color
  return (
    <Lifted>
      <Text {...rest} style={[a.flex_1, a.text_md, textStart, {color}, style]} />
    </Lifted>
  )
}

export function Chevron({color}: {color?: string}) {
  const {palette} = useTheme()
  const {destructive} = useContext(ItemContext)
  const icon = useReading().either(ChevronRight, ChevronLeft)
  const own = destructive ? palette.negative_500 : palette.contrast_500
  return <ItemIcon icon={icon} size="md" color={color ?? own} />
}

interface TouchedProps extends Pick<ItemProps, 'destructive'> {
  contentContainerStyle?: StyleProp<ViewStyle>
}

type LinkItemProps = LinkProps & TouchedProps & {chevronColor?: string}

export function LinkItem({
  children,
  destructive = false,
  contentContainerStyle,
  chevronColor,
  ...rest
}: LinkItemProps) {
  const {bg_contrast_25} = useTheme().atoms
  return (
    <Link {...rest}>
      {state => (
        <Item
          destructive={destructive}
          style={[(state.hovered || state.pressed) && bg_contrast_25, contentContainerStyle]}
        >
          {typeof children === 'function' ? children(state) : children}
          <Chevron color={chevronColor} />
        </Item>
      )}
    </Link>
  )
}

export function PressableItem({
  children,
  destructive = false,
  contentContainerStyle,
  hoverStyle,
  ...rest
}: ButtonProps & TouchedProps) {
  const {bg_contrast_25} = useTheme().atoms
  return (
    <Button {...rest}>
      {state => (
        <Item
          destructive={destructive}
          style={[
            (state.hovered || state.pressed) && [bg_contrast_25, hoverStyle],
            contentContainerStyle,
          ]}
        >
          {typeof children === 'function' ? children(state) : children}
        </Item>
      )}
    </Button>
  )
}

interface GroupProps extends ItemProps {
  contentContainerStyle?: StyleProp<ViewStyle>
}

/** A block under a head of its icons and texts. */
export function Group({
  children,
  destructive = false,
  iconInset = true,
  style,
  contentContainerStyle,
}: GroupProps) {
  const {alignStart} = useReading()
  return (
    <View style={[a.w_full, style]}>
      <inHead.Provider>
        <ItemContext value={{destructive, withinGroup: true}}>
          <Item style={[a.pb_2xs, {minHeight: 42}]}>
            <inHead.Outlet />
          </Item>
          <Item
            iconInset={iconInset}
            style={[a.flex_col, alignStart, a.pt_2xs, {gap: 0}, contentContainerStyle]}
          >
            {children}
          </Item>
        </ItemContext>
      </inHead.Provider>
    </View>
  )
}

/** A value at the end of a row. */
export function BadgeText({children, style}: Pick<TextProps, 'children' | 'style'>) {
  const {text_contrast_low} = useTheme().atoms
  const {textEnd} = useReading()
  return (
    <Text numberOfLines={1} style={[a.text_md, a.leading_snug, textEnd, text_contrast_low, style]}>
      {children}
    </Text>
  )
}

export function BadgeButton({label, onPress}: Pick<ButtonProps, 'label' | 'onPress'>) {
  const {palette} = useTheme()
  const {textEnd} = useReading()
  return (
    <Button label={label} hitSlop={HITSLOP_10} onPress={onPress}>
      {({pressed}) => (
        <Text
          style={[
            a.text_md,
            textEnd,
            {color: pressed ? palette.contrast_300 : palette.primary_500},
          ]}
        >
          {label}
        </Text>
      )}
    </Button>
  )
}
