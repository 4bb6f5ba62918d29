import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {useHaptics} from '@/components/controls/useHaptics'
import {useOnce} from '@/components/controls/useOnce'
import * as Toast from '@/components/Toast'
import type {Section} from '@/lib/storefront/kinds'
import {
  type PagePlace,
  useProjectSectionsQuery,
  useSaveSectionsMutation,
  useThemePageQuery,
} from '@/state/queries/storefront/themes'
import {afterSave, follow, isChanged, openPage, type PageDraft, type Row} from './page-draft'

interface Opened extends PageDraft {
  place: PagePlace
  /** The answer that it was last compared with. */
  seen: readonly Section[]
}

const isSamePlace = (one?: PagePlace, other?: PagePlace) =>
  JSON.stringify(one) === JSON.stringify(other)

function useSections(place?: PagePlace) {
  const theme = place && 'themeId' in place ? place : undefined
  const project = place && 'projectId' in place ? place : undefined
  const page = useThemePageQuery(theme?.themeId, theme?.key)
  const ofProject = useProjectSectionsQuery(project?.projectId)
  return project ? ofProject : page
}

/**
 * The sections of one page while they are edited. As long as something is not saved they stay with the theme
 * and page that they were loaded from, whatever is `wanted` meanwhile.
 */
export function usePageEditor(wanted?: PagePlace) {
  const {t} = useLingui()
  const playHaptic = useHaptics()
  const {isBusy: isSaving, once} = useOnce()
  const {mutateAsync} = useSaveSectionsMutation()
  const [opened, setOpened] = useState<Opened>()
  const isDirty = !!opened && isChanged(opened)
  const place = isDirty ? opened.place : wanted
  const {data, isError, isFetching, refetch} = useSections(place)
  const isHere = isSamePlace(opened?.place, place)
  if (place && data && !isSaving && (!isHere || opened?.seen !== data)) {
    const draft = opened && isHere ? follow(opened, data) : openPage(data)
    setOpened({...draft, place, seen: data})
  }

  const send = async () => {
    if (!place || !opened) throw new Error(t`There is nothing to save to yet.`)
    await mutateAsync({...place, sections: [...opened.rows]})
    // What was changed meanwhile is still to be saved.
    setOpened(now =>
      now && isSamePlace(now.place, place) ? {...now, ...afterSave(now, opened.rows)} : now,
    )
    playHaptic('Medium')
    Toast.show(t`The page is saved`, {type: 'success'})
  }
  return {
    rows: place && isHere ? opened?.rows : undefined,
    /** Whose sections these are. */
    place,
    ...{isDirty, isSaving, refetch},
    hasFailed: isError && !isFetching,
    change: (next: (rows: readonly Row[]) => readonly Row[]) =>
      setOpened(now => now && {...now, rows: next(now.rows)}),
    /** Back to what is stored. */
    discard: () => setOpened(now => now && {...now, rows: now.stored}),
    save: () => once(() => send().catch(error => Toast.showError(error))),
  }
}

export type PageEditor = ReturnType<typeof usePageEditor>
