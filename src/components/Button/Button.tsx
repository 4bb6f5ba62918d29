import {type ComponentProps, type ComponentType, type ReactNode, useContext, useState} from 'react'
import {Pressable, type StyleProp, type ViewStyle} from 'react-native'
import type {IconComponent} from '@/components/icons/template'
import {useReading} from '@/components/kit/reading'
import {useRow} from '@/components/kit/row'
import {Loader, PlainLoader} from '@/components/Loader/Loader'
import {Text, type Props as TextProps} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useCatchesTapOnLeaving} from '@/state/shell/layers'
import {
  ButtonContext,
  type ButtonState,
  InSurface,
  useButtonContext,
  useSharedButtonTextStyles,
} from './context'
import {
  type ButtonColor,
  type ButtonShape,
  type ButtonSize,
  type ButtonVariant,
  buttonIconSize,
  buttonLook,
  hitSlopOf,
  isQuiet,
} from './look'

export {InSurface, useButtonContext, useSharedButtonTextStyles} from './context'
export {isStatusButtonColor} from './look'

type PressableProps = Omit<ComponentProps<typeof Pressable>, 'style'> & {
  style?: StyleProp<ViewStyle>
}

export interface ButtonProps extends Omit<PressableProps, 'style' | 'children' | 'disabled'> {
  /** The accessible name. */
  label: string
  color?: ButtonColor
  variant?: ButtonVariant
  size?: ButtonSize
  shape?: ButtonShape
  disabled?: boolean
  style?: StyleProp<ViewStyle>
  /** Laid over everything while a finger or a pointer is on the button. */
  hoverStyle?: StyleProp<ViewStyle>
  PressableComponent?: ComponentType<PressableProps>
  children?: ReactNode | ((state: ButtonState) => ReactNode)
}

type Touch = Pick<ButtonState, 'hovered' | 'focused' | 'pressed'>

/** What is in a button is drawn when this changes, and not with each drawing of the button. */
function useButtonState(touch: Touch, look: Omit<ButtonState, keyof Touch>): ButtonState {
  'use memo'
  return {...touch, ...look}
}

const CENTRED = [a.align_center, a.justify_center, a.curve_continuous]

/** The design system's one button. What is written in it takes its colour and size from it. */
export function Button({
  label,
  color,
  variant = color && 'solid',
  size,
  shape = 'default',
  disabled = false,
  style,
  hoverStyle,
  PressableComponent = Pressable,
  children,
  ref,
  onPressIn,
  onPressOut,
  onHoverIn,
  onHoverOut,
  onFocus,
  onBlur,
  ...rest
}: ButtonProps) {
  const [touch, setTouch] = useState({hovered: false, focused: false, pressed: false})
  const now = (change: Partial<typeof touch>) => setTouch(before => ({...before, ...change}))
  const theme = useTheme()
  const row = useRow()
  const inSurface = useContext(InSurface)
  const look = buttonLook({theme, variant, color, size, shape, disabled, inSurface})
  const state = useButtonState(touch, {variant, color, size, shape, disabled})
  const touched = touch.hovered || touch.pressed
  const noteOwnTap = useCatchesTapOnLeaving()

  return (
    <PressableComponent
      role="button"
      accessibilityHint=""
      hitSlop={hitSlopOf(size)}
      {...rest}
      ref={ref}
      aria-label={label}
      accessibilityLabel={label}
      disabled={disabled}
      style={[row, CENTRED, look.base, style, touched && [look.hover, hoverStyle]]}
      onPressIn={event => {
        noteOwnTap()
        now({pressed: true})
        onPressIn?.(event)
      }}
      onPressOut={event => {
        now({pressed: false})
        onPressOut?.(event)
      }}
      onHoverIn={event => {
        now({hovered: true})
        onHoverIn?.(event)
      }}
      onHoverOut={event => {
        now({hovered: false})
        onHoverOut?.(event)
      }}
      onFocus={event => {
        now({focused: true})
        onFocus?.(event)
      }}
      onBlur={event => {
        now({focused: false})
        onBlur?.(event)
      }}
    >
      <ButtonContext.Provider value={state}>
        {typeof children === 'function' ? children(state) : children}
      </ButtonContext.Provider>
    </PressableComponent>
  )
}
Button.displayName = 'Button'

export function ButtonText({style, ...rest}: TextProps) {
  return <Text {...rest} style={[a.text_center, useSharedButtonTextStyles(), style]} />
}

interface ButtonIconProps {
  icon: IconComponent | typeof Loader
  size?: 'sm' | 'md' | 'lg'
  /** The side of the text on which it stands, in a language that is read from left to right. */
  position?: 'left' | 'right'
}

export function ButtonIcon({icon, size, position}: ButtonIconProps) {
  const {variant, color: buttonColor, size: buttonSize, shape, disabled} = useButtonContext()
  const {color} = useSharedButtonTextStyles()
  const {marginStart, marginEnd} = useReading()
  // The star's own colours would drown on a strong fill.
  const strong = variant === 'solid' && !isQuiet(buttonColor)
  const Icon = (icon === Loader && strong ? PlainLoader : icon) as IconComponent
  const alone = shape === 'round' || shape === 'square'
  const outwards = position === 'left' ? marginStart : marginEnd
  const nudge = position && !alone ? outwards(-2) : undefined
  return (
    <Icon
      size={buttonIconSize(buttonSize, size)}
      fill={color}
      style={[nudge, disabled && {opacity: 0.8}]}
    />
  )
}

/** An icon above its label. No page of the app has one by now. */
export function StackedButton({
  icon,
  children,
  style,
  ...rest
}: ButtonProps & {icon: IconComponent; children?: ReactNode}) {
  return (
    <Button
      {...rest}
      size="tiny"
      style={[
        a.flex_col,
        {height: 72, paddingHorizontal: 16, borderRadius: 20, gap: a.gap_xs.gap},
        style,
      ]}
    >
      <StackedIcon icon={icon} />
      <ButtonText>{children}</ButtonText>
    </Button>
  )
}

function StackedIcon({icon: Icon}: {icon: IconComponent}) {
  return <Icon width={24} fill={useSharedButtonTextStyles().color} />
}
