import {useContext} from 'react'
import {InSurface} from '@/components/Button/context'
import {toneColor} from '@/components/studio-kit/tones'
import {useTheme} from '@/components/theme'

/** The colours of everything that pages in islands draw themselves with. */
export interface SheetTones {
  fill: string
  line: string
  accent: string
  ink: string
  muted: string
  /** The colour of a status tone; nothing for a name that there is no tone for. */
  tone: (name?: string) => string | undefined
}

export function useSheetTones(): SheetTones {
  const theme = useTheme()
  const {atoms} = theme
  // An island in the dark is itself as light as the usual fill.
  const fill = useContext(InSurface) ? atoms.bg_contrast_100 : atoms.bg_contrast_50
  return {
    fill: fill.backgroundColor,
    line: atoms.border_contrast_low.borderColor,
    accent: toneColor(theme, 'accent')!,
    ink: atoms.text.color,
    muted: atoms.text_contrast_medium.color,
    tone: name => toneColor(theme, name),
  }
}
