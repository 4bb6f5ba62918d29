import {atoms as a, useBreakpoints} from '@/components/theme'

interface Options {
  variant?: 'compact' | 'normal'
  big?: boolean
  gtPhone?: boolean
}

/** The gap between the controls at the end of the row. */
export function useSecondaryControlSpacingStyles({variant, big, gtPhone}: Options): {gap: number} {
  const {gtPhone: isWide} = useBreakpoints()
  if (big || (gtPhone ?? isWide)) return a.gap_sm
  return variant === 'compact' ? a.gap_0 : a.gap_xs
}
