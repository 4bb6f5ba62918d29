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
  const {atoms, palette} = theme
  // An island in the dark is itself as light as the usual fill.
  const raised = useContext(InSurface)
  return {
    fill: raised ? palette.contrast_100 : palette.contrast_50,
    // A line on the fill is seen only if it is a step stronger.
    line: raised ? palette.contrast_200 : palette.contrast_100,
    accent: toneColor(theme, 'accent')!,
    ink: atoms.text.color,
    muted: atoms.text_contrast_medium.color,
    tone: name => toneColor(theme, name),
  }
}
