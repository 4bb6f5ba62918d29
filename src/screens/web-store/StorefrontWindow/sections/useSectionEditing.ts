import {useLingui} from '@lingui/react/macro'
import {useIsFocused} from '@react-navigation/native'
import {useEffect, useEffectEvent, useRef, useState} from 'react'
import {attempt} from '@/base/attempt'
import {useIsHere} from '@/base/useIsHere'
import {type DialogControl, useDialogControl} from '@/components/Dialog'
import * as Toast from '@/components/Toast'
import {type SectionEdits, withEdits} from '@/components/web-store/section-sheet/edits'
import type {Wire} from '@/lib/api/mirvak/wire'
import {cleanError} from '@/lib/errors/texts'
import {kindOfSection, type Section} from '@/lib/web-store/kinds'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useSaveSectionsMutation, useThemePageQuery} from '@/state/web-store/queries/themes'
import {type Change, type OpenSection, placeOf, withChange} from './place'

interface Edited extends OpenSection {
  /** What could not be saved, and why. */
  kept?: SectionEdits & {error: string}
}

interface Page {
  themeId: string
  /** Visitors see it; else it is a draft. */
  isActive: boolean
  /** Another sheet, which nothing may cover. Whoever closes it calls `openFailed`. */
  beside: DialogControl
  /** Runs after each save, with the place of the section that it was about. */
  onSaved: (index?: number) => void
  /** Runs after a save that failed: its answer may have been lost alone. */
  onFailed: () => void
}

/** Changes single sections of a theme's home page, each by itself. */
export function useSectionEditing({themeId, isActive, beside, onSaved, onFailed}: Page) {
  const {t} = useLingui()
  const playHaptic = useHaptics()
  const control = useDialogControl()
  const {mutateAsync} = useSaveSectionsMutation()
  const [edited, setEdited] = useState<Edited>()
  const isFocused = useIsFocused()
  const isInFront = useIsHere(isFocused)
  const isOpen = (sheet = control) => !!sheet.ref.current.isOpen?.()

  const page = useThemePageQuery(themeId)
  /** What is on its way to be saved. People see it, and go on from it, as if it were. */
  const [changes, setChanges] = useState<Change[]>([])
  const sections = page.data && changes.reduce(withChange, page.data)

  const edit = (section: Edited) => {
    setEdited(section)
    control.open()
  }

  /** Each comes back as soon as nothing else would be covered by it. */
  const failed = useRef<Edited[]>([])
  const openFailed = () => {
    const next = !isOpen() && !isOpen(beside) && failed.current.shift()
    if (next) edit(next)
  }
  const comeBack = useEffectEvent(openFailed)
  useEffect(() => {
    if (isFocused) comeBack()
  }, [isFocused])

  /** Gives the place where the section stood by then. */
  const save = async (open: OpenSection, next: Change['next']) => {
    let at = -1
    const change = {open, next}
    const sections = (now: Section[]) => {
      at = placeOf(now, open)
      if (at < 0) throw new Error(t`This section is no longer on the page.`)
      return withChange(now, change)
    }
    setChanges(now => [...now, change])
    await attempt(
      () => mutateAsync({themeId, key: 'home', sections}),
      error => {
        void page.refetch()
        onFailed()
        throw error
      },
      () => setChanges(now => now.filter(other => other !== change)),
    )
    return at
  }

  const applySectionEdit = async (values: Wire, blocks?: Wire[]) => {
    if (!edited || !isOpen()) return
    const isClosed = new Promise<void>(done => control.close(done))
    const opened = edited.section
    const keys = kindOfSection(opened.type)?.schema.settings.map(({key}) => key) ?? []
    const next = (now: Section) => withEdits(now, opened, {values, blocks}, keys)
    try {
      const at = await save(edited, now => [next(now)])
      playHaptic('Medium')
      Toast.show(t`The section is saved`, {type: 'success'})
      onSaved(at)
    } catch (error) {
      // A sheet that opens again while it leaves would forget that there is something to lose.
      await isClosed
      const kept = {values, blocks, error: cleanError(error)}
      failed.current.push({...edited, kept, sent: next(opened)})
      if (isInFront()) openFailed()
      else Toast.showError(error)
    }
  }

  /** As the page has it by now, whichever answer was lost. */
  const isHidden = !!edited && !!sections?.[placeOf(sections, edited)]?.hidden
  const toggleHidden = async () => {
    if (!edited) return
    const hidden = !isHidden
    await attempt(async () => {
      const at = await save(edited, section => [{...section, hidden}])
      const told = isActive
        ? [t`Visitors see it again`, t`Visitors don’t see it any more`]
        : [t`The section is shown again`, t`The section is hidden`]
      Toast.show(told[Number(hidden)])
      onSaved(at)
    }, Toast.showError)
  }

  const remove = async () => {
    if (!edited) return
    control.close()
    try {
      // The answer to an earlier try may have been lost: its neighbour stays.
      await save({...edited, exact: true}, () => [])
      Toast.show(t`The section is removed`)
      onSaved()
    } catch (error) {
      Toast.showError(error)
    }
  }

  return {
    page,
    sections,
    edit,
    openFailed,
    sheet: {
      control,
      page: {themeId, key: 'home'},
      index: edited?.index ?? 0,
      kept: edited?.kept,
      section: edited && {...edited.section, hidden: isHidden},
      def: edited && kindOfSection(edited.section.type),
      onSave: (values: Wire, blocks?: Wire[]) => void applySectionEdit(values, blocks),
      onToggleHidden: toggleHidden,
      onRemove: () => void remove(),
      onClose: openFailed,
    },
  }
}
