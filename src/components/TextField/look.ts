import {StyleSheet, type ViewStyle} from 'react-native'
import {FOCUS_RING, RADIUS} from '@/components/kit/tokens'
import {atoms as a, paletteWithAccent, statusColors, type Theme, useTheme} from '@/components/theme'

export type Chrome = 'default' | 'kit'

const plate = (borderColor: string, backgroundColor?: string): ViewStyle =>
  backgroundColor ? {backgroundColor, borderColor} : {borderColor}

const sharedInputStyles = ({palette: p}: Theme) => ({
  chromeHover: plate(p.contrast_100),
  chromeFocus: plate(p.primary_500, p.contrast_50),
  chromeError: plate(p.negative_300, p.negative_25),
  chromeErrorHover: plate(p.negative_500, p.negative_25),
})

/** What other inputs that look like a text field take their colours from. */
export const useSharedInputStyles = () => sharedInputStyles(useTheme())

interface State {
  hovered: boolean
  focused: boolean
  invalid: boolean
  /** On a surface that is as dark as the field would be. */
  raised?: boolean
}

/** A sheet on a dark screen has the ground that a field has on a card. */
const raisedGround = ({scheme, atoms}: Theme) =>
  scheme === 'dark' ? atoms.bg_contrast_100 : atoms.bg_contrast_50

/** The ground behind the text; later entries win. */
export function chromeLook(theme: Theme, chrome: Chrome, state: State) {
  const {hovered, focused, invalid, raised} = state
  const {atoms} = theme
  if (chrome === 'kit') {
    const ring = (borderColor: string) => ({borderWidth: FOCUS_RING, borderColor})
    return [
      {borderRadius: RADIUS.surface, borderWidth: StyleSheet.hairlineWidth},
      raised ? raisedGround(theme) : atoms.bg_contrast_25,
      atoms.border_contrast_low,
      focused && ring(paletteWithAccent(theme).accent_500),
      invalid && ring(statusColors(theme).danger),
    ]
  }
  const shared = sharedInputStyles(theme)
  return [
    a.rounded_md,
    atoms.bg_contrast_50,
    {borderWidth: 2, borderColor: 'transparent'},
    hovered && shared.chromeHover,
    focused && shared.chromeFocus,
    raised && atoms.bg_contrast_100,
    invalid && shared.chromeError,
    invalid && (hovered || focused) && shared.chromeErrorHover,
  ]
}
