import {useIsDark, useTheme} from '@/components/theme'
import {READER_THEMES, readerThemeOf, useReaderSettings} from '@/state/library/reader-settings'

export type Paper = (typeof READER_THEMES)[keyof typeof READER_THEMES]

/** How this phone's readers want their texts, and the app's theme that goes with that paper. */
export function useReaderLook() {
  const isDark = useIsDark()
  const {name} = useTheme()
  const {size, lineHeight, face, theme} = useReaderSettings()
  const chosen = readerThemeOf(theme, isDark)
  const paper = READER_THEMES[chosen]
  const around = chosen !== 'dark' ? 'light' : isDark ? name : 'dark'
  return {
    paper,
    around,
    letters: {size, lineHeight, face, ink: paper.ink, muted: paper.muted},
  } as const
}

export type ReaderLook = ReturnType<typeof useReaderLook>
