import {useTheme} from '@/components/theme'

/** The colours of the cards in which something is picked. */
export function useActionCard() {
  const {name, atoms} = useTheme()
  const isLight = name === 'light'
  return {
    edge: isLight ? 'rgba(15,23,42,0.07)' : 'rgba(255,255,255,0.08)',
    ink: atoms.text.color,
    quiet: atoms.text_contrast_medium.color,
    /** Between the first and the last day of a span. */
    between: isLight ? 'rgba(2,133,254,0.12)' : 'rgba(2,133,254,0.26)',
  }
}
