import {type Theme, useTheme} from '@/components/theme'

import type {ToastType} from '@/state/shell/toasts'

interface Plate {
  backgroundColor: string
  textColor: string
}

interface Look {
  backgroundColor: string
  borderColor: string
  iconColor: string
  textColor: string
  action: {base: Plate; interacted: Plate}
}

/** A card for a theme and type: a ground that is barely coloured, and an icon that tells the kind. */
function toastLook({palette, atoms, scheme}: Theme, type: ToastType): Look {
  const dark = scheme === 'dark'
  const textColor = atoms.text.color
  const plates = (base: string, interacted: string) => ({
    base: {backgroundColor: base, textColor},
    interacted: {backgroundColor: interacted, textColor},
  })
  const quiet = plates(palette.contrast_100, palette.contrast_200)
  const card = (name: 'positive' | 'negative' | 'primary', iconColor: string): Look => ({
    backgroundColor: palette[`${name}_25`],
    borderColor: palette[`${name}_100`],
    iconColor,
    textColor,
    action: plates(palette[`${name}_100`], palette[`${name}_200`]),
  })
  switch (type) {
    case 'success':
      return card('positive', palette.positive_600)
    case 'error':
      return card('negative', palette.negative_600)
    case 'info':
      return card('primary', palette.primary_600)
    case 'warning':
      return dark
        ? {
            backgroundColor: '#211706',
            borderColor: '#4A330C',
            iconColor: '#F0A43A',
            textColor,
            action: plates('#4A330C', '#6B4A12'),
          }
        : {
            backgroundColor: '#FFF9EE',
            borderColor: '#F7E3BC',
            iconColor: '#B45309',
            textColor,
            action: plates('#F7E3BC', '#F0D193'),
          }
    default:
      return {
        backgroundColor: dark ? palette.contrast_50 : palette.white,
        borderColor: palette.contrast_100,
        iconColor: atoms.text.color,
        textColor,
        action: quiet,
      }
  }
}

export const useToastStyles = ({type}: {type: ToastType}) => toastLook(useTheme(), type)
