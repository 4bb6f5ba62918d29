import {useEffect, useEffectEvent} from 'react'
import type {Theme} from '@/lib/api/mirvak/themes'
import {useThemesQuery} from '@/state/queries/storefront/themes'
import {useVornDraft, type VornDraft} from '@/state/storefront/draft'

/** The assistant's draft, else the store's own theme, else the one that was worked on last. */
export function themeToShow(themes: readonly Theme[], draft: VornDraft | null): Theme | undefined {
  const changed = ({updatedAt}: Theme) => Date.parse(updatedAt ?? '') || 0
  return (
    themes.find(({id}) => id === draft?.themeId) ??
    themes.find(({isActive}) => isActive) ??
    themes.toSorted((one, other) => changed(other) - changed(one))[0]
  )
}

/** What the window looks at. */
export function useShownTheme(projectId?: string) {
  const {data: themes, isError, isFetching, refetch} = useThemesQuery()
  const noted = useVornDraft(projectId)
  const isUnknown = !!noted && !!themes && !themes.some(({id}) => id === noted.themeId)

  // The assistant made it after the list was asked for.
  const askAgain = useEffectEvent(() => void refetch())
  const themeId = noted?.themeId
  useEffect(() => {
    if (themeId && isUnknown) askAgain()
  }, [themeId, isUnknown])

  const theme = themes && themeToShow(themes, noted)
  return {
    isLoading: themes ? isUnknown && isFetching : !isError,
    hasFailed: !themes && isError,
    refetch,
    theme,
    /** The note that led to this theme. */
    draft: theme && theme.id === themeId ? noted : null,
  }
}
