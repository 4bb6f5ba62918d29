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

/** True in a card of rows, which brings them away from its edges. A dark sheet is a surface, but no card. */
export const InCard = createContext(false)
InCard.displayName = 'KitInCard'

/** The ground of a quiet thing: it can be seen on a page, and on the lighter ground of a dark surface. */
export function useQuietGround() {
  const {bg_contrast_50, bg_contrast_100} = useTheme().atoms
  return useContext(InSurface) ? bg_contrast_100 : bg_contrast_50
}

export const useButtonContext = () => useContext(ButtonContext)

/** The text style that the button around gives what is written in it. */
export function useSharedButtonTextStyles() {
  return buttonTextStyle({
    theme: useTheme(),
    inSurface: useContext(InSurface),
    ...useButtonContext(),
  })
}
