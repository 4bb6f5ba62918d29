import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {useOnce} from '@/base/useOnce'
import * as Toast from '@/components/Toast'
import type {Section} from '@/lib/web-store/kinds'
import {forgetForm, readKeptForm, useKeeping} from '@/state/kept-forms'
import {useHaptics} from '@/state/preferences/useHaptics'
import {
  afterSave,
  follow,
  isChanged,
  isUnsent,
  openPage,
  type PageDraft,
  type Row,
} from '@/state/web-store/page-draft'
import {
  type PagePlace,
  useProjectSectionsQuery,
  useSaveSectionsMutation,
  useThemePageQuery,
} from '@/state/web-store/queries/themes'

interface Opened extends PageDraft {
  place: PagePlace
  /** The answer that it was last compared with. */
  seen?: readonly Section[]
}

/** A half-edited page, which waits for its writer. */
interface Left {
  page?: Pick<Opened, 'place' | 'stored' | 'rows'>
}
const NOTHING: Left = {}

const leftOf = ({place, stored, rows}: Opened): Left => ({page: {place, stored, rows}})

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
  const about = `web page ${wanted && 'projectId' in wanted ? wanted.projectId : ''}`
  const [opened, setOpened] = useState((): Opened | undefined => readKeptForm(about, NOTHING).page)
  const [sentTo, setSentTo] = useState<PagePlace>()
  const isDirty = !!opened && isChanged(opened)
  useKeeping(about, NOTHING, isDirty ? leftOf(opened) : NOTHING)
  const place = isDirty ? opened.place : wanted
  const {data, isError, isFetching, refetch} = useSections(place)
  const isHere = isSamePlace(opened?.place, place)
  // Until the answer is there, the old page would be opened anew.
  const isOnItsWay = isSaving && !isHere && isSamePlace(sentTo, place)
  if (place && data && !isOnItsWay && (!isHere || (!isSaving && opened?.seen !== data))) {
    const draft = opened && isHere ? follow(opened, data) : openPage(data)
    setOpened({...draft, place, seen: data})
  }

  const send = async () => {
    if (!place || !opened) throw new Error(t`There is nothing to save to yet.`)
    const {rows, stored} = opened
    // Whoever has left the page meanwhile edits another draft, even where it is the same page again.
    const isIt = (now?: Opened) => now?.stored === stored
    setOpened({...opened, sent: rows})
    setSentTo(place)
    try {
      await mutateAsync({...place, sections: [...rows]})
    } catch (error) {
      // What was sent comes back, unless something else would be lost by that.
      setOpened(now => (now && (isIt(now) || isChanged(now)) ? {...now, sent: undefined} : opened))
      throw error
    }
    // What was changed meanwhile is still to be saved.
    setOpened(now => (now && isIt(now) ? {...now, ...afterSave(now, rows)} : now))
    playHaptic('Medium')
    Toast.show(t`The page is saved`, {type: 'success'})
  }
  return {
    rows: place && isHere ? opened?.rows : undefined,
    /** Whose sections these are. */
    place,
    isDirty,
    isSaving,
    refetch,
    /** Whoever leaves now loses something. */
    isUnsent: !!opened && isUnsent(opened),
    hasFailed: isError && !isFetching,
    change: (next: (rows: readonly Row[]) => readonly Row[]) =>
      setOpened(now => now && {...now, rows: next(now.rows)}),
    /** The page that is wanted is opened anew, as it is stored. */
    discard: () => setOpened(undefined),
    /** Whoever leaves the page leaves it as it is stored. */
    forget: () => forgetForm(about),
    save: () => once(() => send().catch(error => Toast.showError(error))),
  }
}

export type PageEditor = ReturnType<typeof usePageEditor>
