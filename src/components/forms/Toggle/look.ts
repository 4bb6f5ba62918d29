import type {ViewStyle} from 'react-native'
import type {Theme} from '@/components/theme'

interface Options {
  theme: Theme
  hovered: boolean
  selected: boolean
  disabled: boolean
  isInvalid: boolean
}

type Fill = [background: string, border: string]

/** The colours that checkboxes and radios share. Later entries win. */
export function createSharedToggleStyles({theme, selected, disabled, isInvalid}: Options) {
  const {palette: p} = theme
  const base: ViewStyle[] = []
  const hover: ViewStyle[] = []
  const add = (entries: ViewStyle[], [backgroundColor, borderColor]: Fill) =>
    entries.push({backgroundColor, borderColor})

  // A lighter border would leave nothing to see of an empty one on a card.
  add(base, selected ? [p.primary_500, p.primary_500] : [p.contrast_25, p.contrast_300])
  add(hover, selected ? [p.primary_400, p.primary_400] : [p.contrast_50, p.contrast_400])
  if (isInvalid) {
    add(base, selected ? [p.negative_500, p.negative_500] : [p.negative_25, p.negative_300])
    add(hover, selected ? [p.negative_400, p.negative_400] : [p.negative_25, p.negative_600])
  }
  if (disabled) {
    add(base, [selected ? p.primary_100 : p.contrast_100, p.contrast_400])
  }
  return {baseStyles: base, baseHoverStyles: disabled ? [] : hover, indicatorStyles: []}
}
