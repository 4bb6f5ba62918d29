import {type ComponentProps, createContext, type ReactNode, useContext} from 'react'
import {type StyleProp, type TextStyle, View, type ViewStyle} from 'react-native'
import {Button, type ButtonProps, ButtonText} from '@/components/Button/Button'
import type {ButtonState} from '@/components/Button/context'
import {ChevronLeft_Stroke2_Corner0_Rounded as ChevronLeft} from '@/components/icons/ChevronLeft'
import {ChevronRight_Stroke2_Corner0_Rounded as ChevronRight} from '@/components/icons/ChevronRight'
import type {IconComponent} from '@/components/icons/template'
import {useReading} from '@/components/kit/reading'
import {Link, type LinkProps} from '@/components/Link/Link'
import {createPortalGroup} from '@/components/Portal/Portal'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {HITSLOP_10} from '@/lib/constants'

const SettingsListItemContext = createContext({destructive: false, withinGroup: false})
SettingsListItemContext.displayName = 'SettingsListItemContext'

/** Lifts the icon and the title of a group into its first row. */
const Head = createPortalGroup()

const ICON_SIZE = {
  '2xs': 8,
  xs: 12,
  sm: 16,
  md: 20,
  lg: 24,
  xl: 28,
  '2xl': 32,
  '3xl': 40,
} as const

/** Where words begin that follow an icon. */
const AFTER_ICON = a.px_xl.paddingLeft + ICON_SIZE.lg + a.gap_sm.gap

/** What is given, or the colour that the row's purpose asks for. */
function useItemColor(own?: string, calm?: string) {
  const {palette, atoms} = useTheme()
  const {destructive} = useContext(SettingsListItemContext)
  return own ?? (destructive ? palette.negative_500 : (calm ?? atoms.text.color))
}

/** Draws its children here, or in the head of the group around them. */
const Lifted = ({children}: {children: ReactNode}) =>
  useContext(SettingsListItemContext).withinGroup ? <Head.Portal>{children}</Head.Portal> : children

export const Container = ({children}: {children: ReactNode}) => (
  <View style={[a.flex_1, a.py_md]}>{children}</View>
)

interface ItemProps {
  children?: ReactNode
  /** The row belongs to something that can't be undone. */
  destructive?: boolean
  /** Begins where words begin that follow an icon. */
  iconInset?: boolean
  style?: StyleProp<ViewStyle>
}

export function Item({children, destructive, iconInset = false, style}: ItemProps) {
  const reading = useReading()
  const around = useContext(SettingsListItemContext)
  const own = destructive === undefined ? around : {...around, destructive}
  return (
    <SettingsListItemContext.Provider value={own}>
      <View
        style={[
          a.w_full,
          reading.row,
          a.align_center,
          a.px_xl,
          a.py_sm,
          a.gap_sm,
          {minHeight: 48},
          iconInset && reading.paddingStart(AFTER_ICON),
          style,
        ]}
      >
        {children}
      </View>
    </SettingsListItemContext.Provider>
  )
}

interface IconProps {
  icon: IconComponent
  size?: keyof typeof ICON_SIZE
  color?: string
}

export function ItemIcon({icon: Icon, size = 'lg', color}: IconProps) {
  const width = ICON_SIZE[size]
  const style = {color: useItemColor(color)}
  return (
    <Lifted>
      <View style={[a.z_20, {width, height: width}]}>
        <Icon width={width} style={style} />
      </View>
    </Lifted>
  )
}

export function ItemText({style, ...rest}: ComponentProps<typeof ButtonText>) {
  const reading = useReading()
  const color = useItemColor()
  return (
    <Lifted>
      <ButtonText
        {...rest}
        style={[a.text_md, a.font_normal, a.flex_1, reading.typed, {color}, style]}
      />
    </Lifted>
  )
}

export function Chevron({color}: Pick<IconProps, 'color'>) {
  const reading = useReading()
  const quiet = useTheme().palette.contrast_500
  return (
    <ItemIcon
      icon={reading.either(ChevronRight, ChevronLeft)}
      size="md"
      color={useItemColor(color, quiet)}
    />
  )
}

type Content = ReactNode | ((state: ButtonState) => ReactNode)

interface RowProps {
  children?: Content
  destructive?: boolean
  contentContainerStyle?: StyleProp<ViewStyle>
}

const contentOf = (children: Content, state: ButtonState) =>
  typeof children === 'function' ? children(state) : children

export function LinkItem({
  children,
  destructive = false,
  contentContainerStyle,
  chevronColor,
  ...rest
}: Omit<LinkProps, 'children'> & RowProps & {chevronColor?: string}) {
  const {bg_contrast_25} = useTheme().atoms
  return (
    <Link {...rest}>
      {state => (
        <Item
          destructive={destructive}
          style={[(state.hovered || state.pressed) && bg_contrast_25, contentContainerStyle]}
        >
          {contentOf(children, state)}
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
}: Omit<ButtonProps, 'children'> & RowProps) {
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
          {contentOf(children, state)}
        </Item>
      )}
    </Button>
  )
}

interface GroupProps extends Omit<ItemProps, 'iconInset'> {
  iconInset?: boolean
  contentContainerStyle?: StyleProp<ViewStyle>
}

/** A titled block: icon and title in its first row, its controls below them. */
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
      <Head.Provider>
        <SettingsListItemContext.Provider value={{destructive, withinGroup: true}}>
          <Item style={[a.pb_2xs, {minHeight: 42}]}>
            <Head.Outlet />
          </Item>
          <Item
            iconInset={iconInset}
            style={[a.flex_col, alignStart, a.pt_2xs, {gap: 0}, contentContainerStyle]}
          >
            {children}
          </Item>
        </SettingsListItemContext.Provider>
      </Head.Provider>
    </View>
  )
}

export function Divider({style}: {style?: StyleProp<ViewStyle>}) {
  const {border_contrast_low} = useTheme().atoms
  return <View style={[a.w_full, a.border_t, a.my_sm, border_contrast_low, style]} />
}

interface BadgeTextProps {
  children?: ReactNode
  style?: StyleProp<TextStyle>
}

/** A short value at the end of a row. */
export function BadgeText({children, style}: BadgeTextProps) {
  const {text_contrast_low} = useTheme().atoms
  return (
    <Text numberOfLines={1} style={[useTrailing(), a.leading_snug, text_contrast_low, style]}>
      {children}
    </Text>
  )
}

export function BadgeButton({label, onPress}: Pick<ButtonProps, 'label' | 'onPress'>) {
  const {palette} = useTheme()
  const trailing = useTrailing()
  return (
    <Button label={label} onPress={onPress} hitSlop={HITSLOP_10}>
      {({pressed}) => (
        <ButtonText
          style={[
            trailing,
            a.font_normal,
            {color: pressed ? palette.contrast_300 : palette.primary_500},
          ]}
        >
          {label}
        </ButtonText>
      )}
    </Button>
  )
}

function useTrailing(): TextStyle {
  const reading = useReading()
  return {...a.text_md, ...reading.typed, ...reading.textEnd}
}
