import {STATUS_FILL} from './colors'
import {useTheme} from './context'

export const {
  danger: DANGER,
  success: SUCCESS,
  warning: WARNING,
  info: INFO,
  purple: PURPLE,
} = STATUS_FILL

/** Adds two digits of opacity to a colour. */
export const tint = (color: string, alpha = '15') => `${color}${alpha}`

/** Behind texts in a role's colour. They let the ground through, so that they hold in every theme. */
const FAINT = '14'
export const DANGER_LIGHT = tint(DANGER, FAINT)
export const SUCCESS_LIGHT = tint(SUCCESS, FAINT)
export const WARNING_LIGHT = tint(WARNING, FAINT)
export const INFO_LIGHT = tint(INFO, FAINT)
export const PURPLE_LIGHT = tint(PURPLE, FAINT)

/** What the pages of the marketplace are drawn with beside their texts. */
export function useCommerceTheme() {
  const {atoms} = useTheme()
  return {
    secondary: atoms.text_contrast_medium.color,
    separator: atoms.border_contrast_low.borderColor,
    fill: atoms.bg_contrast_25.backgroundColor,
  }
}
