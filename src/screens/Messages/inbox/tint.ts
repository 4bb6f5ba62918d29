import {transparentifyColor, useTheme} from '@/components/theme'

const ALPHA = {faint: 0.06, strong: 0.1}

/** A ground a little nearer to the text's colour, on whatever lies behind it. */
export function useTint(strength: keyof typeof ALPHA) {
  const {color} = useTheme().atoms.text
  return {backgroundColor: transparentifyColor(color, ALPHA[strength])}
}
