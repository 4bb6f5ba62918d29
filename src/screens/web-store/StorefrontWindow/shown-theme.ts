import {useEffect, useEffectEvent, useState} from 'react'
import type {Theme} from '@/lib/web-store/api/themes'
import {clearVornDraft, getVornDraft, useVornDraft, type VornDraft} from '@/state/web-store/draft'
import {useThemesQuery} from '@/state/web-store/queries/themes'

/** The assistant's draft, else the store's own theme, else the one that was worked on last. */
function themeToShow(themes: readonly Theme[], draft: VornDraft | null): Theme | undefined {
  const changed = ({updatedAt}: Theme) => Date.parse(updatedAt ?? '') || 0
  return (
    themes.find(({id}) => id === draft?.themeId) ??
    themes.find(({isActive}) => isActive) ??
    themes.toSorted((one, other) => changed(other) - changed(one))[0]
  )
}

/** What the window looks at. */
export function useShownTheme(projectId?: string) {
  const {data: themes, isError, refetch} = useThemesQuery()
  const noted = useVornDraft(projectId)
  const has = (id: string, list = themes) => !!list?.some(theme => theme.id === id)
  const isUnknown = !!noted && !!themes && !has(noted.themeId)
  /** The note that the list was asked for anew about. */
  const [asked, setAsked] = useState<VornDraft>()

  // The assistant made it after the list was asked for, or it was deleted meanwhile.
  const askAgain = useEffectEvent(async (draft: VornDraft) => {
    const since = Date.now()
    const {data, dataUpdatedAt} = await refetch()
    const isGone = dataUpdatedAt >= since && !has(draft.themeId, data)
    if (isGone && getVornDraft(projectId) === draft) clearVornDraft(projectId)
    setAsked(draft)
  })
  useEffect(() => {
    if (noted && isUnknown) void askAgain(noted)
  }, [noted, isUnknown])

  const theme = themes && themeToShow(themes, noted)
  return {
    isLoading: themes ? isUnknown && asked !== noted : !isError,
    hasFailed: !themes && isError,
    refetch,
    theme,
    /** The note that led to this theme. */
    draft: theme && theme.id === noted?.themeId ? noted : null,
  }
}
