import {createContext, useContext} from 'react'
import {useTheme} from '@/components/theme'
import {
  type ButtonColor,
  type ButtonShape,
  type ButtonSize,
  type ButtonVariant,
  buttonTextStyle,
} from './look'

export interface ButtonState {
  hovered: boolean
  focused: boolean
  pressed: boolean
  disabled: boolean
  variant?: ButtonVariant
  color?: ButtonColor
  size?: ButtonSize
  shape?: ButtonShape
}

export const ButtonContext = createContext<ButtonState>({
  hovered: false,
  focused: false,
  pressed: false,
  disabled: false,
})
ButtonContext.displayName = 'ButtonContext'

/** True inside a kit surface, where quiet buttons must stand out from the surface. */
export const InSurface = createContext(false)
InSurface.displayName = 'KitInSurface'

export const useButtonContext = () => useContext(ButtonContext)

/** The text style that the button around gives what is written in it. */
export function useSharedButtonTextStyles() {
  return buttonTextStyle({
    theme: useTheme(),
    inSurface: useContext(InSurface),
    ...useButtonContext(),
  })
}
