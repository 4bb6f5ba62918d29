/*
 * Keeps the section that is being edited, drives its sheet and saves what is done to it. Saving,
 * hiding and removing go through `change`, which looks the section up again in the list as it is
 * at that moment and splices in the replacement. A content edit that fails is queued with the
 * entered values and reopens in the sheet later; a failed hiding or removal only shows a toast.
 */
import {useLingui} from '@lingui/react/macro'
import {useIsFocused} from '@react-navigation/native'
import {useEffect, useEffectEvent, useRef, useState} from 'react'
import {useHaptics} from '@/components/controls/useHaptics'
import {useDialogControl} from '@/components/Dialog'
import type {SectionEdits} from '@/components/storefront/section-sheet/edits'
import * as Toast from '@/components/Toast'
import {useIsHere} from '@/components/useIsHere'
import type {Wire} from '@/lib/api/mirvak/wire'
import {cleanError} from '@/lib/errors/texts'
import {kindOfSection, type Section} from '@/lib/storefront/kinds'
import {normalizeToSchema} from '@/lib/storefront/look/schema'
import {useSaveSectionsMutation} from '@/state/queries/storefront/themes'
import {type OpenSection, placeOf} from './place'

interface Edited extends OpenSection {
  /** What could not be saved, and why. */
  kept?: SectionEdits & {error: string}
}

interface Page {
  themeId: string
  /** Runs after each save, with the place of the section that it was about. */
  onSaved: (index?: number) => void
  /** Runs after a save that failed: its answer may have been lost alone. */
  onFailed: () => void
}

/** Changes single sections of a theme's home page, each by itself. */
export function useSectionEditing({themeId, onSaved, onFailed}: Page) {
  const {t} = useLingui()
  const playHaptic = useHaptics()
  const control = useDialogControl()
  const {mutateAsync} = useSaveSectionsMutation()
  const [edited, setEdited] = useState<Edited>()
  const isFocused = useIsFocused()
  const isInFront = useIsHere(isFocused)
  const isOpen = () => !!control.ref.current.isOpen?.()

  const edit = (section: Edited) => {
    setEdited(section)
    control.open()
  }

  /** Each comes back as soon as nothing else would be covered by it. */
  const failed = useRef<Edited[]>([])
  // Oldest first. `shift` runs only while the sheet is closed, so an edit never leaves the queue
  // without being shown.
  const openFailed = () => {
    const next = !isOpen() && failed.current.shift()
    if (next) edit(next)
  }
  // As an effect event it stays out of the dependencies, so the queue is tried when focus changes
  // and not on each render.
  const comeBack = useEffectEvent(openFailed)
  useEffect(() => {
    if (isFocused) comeBack()
  }, [isFocused])

  /** Makes something else of one section, or nothing, and leaves the others as they are by then. */
  const change = async (open: OpenSection, next: (section: Section) => Section[]) => {
    // Filled in by the callback below, which gets the current sections. If B was opened at 1 in
    // [A, B, C] and A has gone since, `placeOf` gives 0 and B is replaced there. A `next` that
    // returns an empty list removes the section.
    let at = -1
    const sections = (now: Section[]) => {
      at = placeOf(now, open)
      if (at < 0) throw new Error(t`This section is no longer on the page.`)
      return now.toSpliced(at, 1, ...next(now[at]))
    }
    try {
      await mutateAsync({themeId, key: 'home', sections})
    } catch (error) {
      // The caller is told first, then the error goes on, so that each action decides for itself
      // whether to queue or to toast.
      onFailed()
      throw error
    }
    return at
  }

  const applySectionEdit = async (values: Wire, blocks?: Wire[]) => {
    // The sheet closes before the request is sent. `edited` is the one of this call, so opening
    // another section meanwhile doesn't alter what is saved.
    if (!edited || !isOpen()) return
    control.close()
    // A type that has no kind gives no keys to normalize to.
    const keys = kindOfSection(edited.section.type)?.schema.settings.map(({key}) => key) ?? []
    const settings = normalizeToSchema(values, keys)
    try {
      // The settings are replaced whole, while the stored blocks stay unless new ones are given.
      const at = await change(edited, section => [{...section, settings, ...(blocks && {blocks})}])
      playHaptic('Medium')
      Toast.show(t`The section is saved`, {type: 'success'})
      onSaved(at)
    } catch (error) {
      // The values are kept as they were entered, not normalized, so that the sheet can be filled
      // with them again.
      failed.current.push({...edited, kept: {values, blocks, error: cleanError(error)}})
      // Behind another screen the sheet must not open, so the error is only told and the edit
      // waits for focus.
      if (isInFront()) openFailed()
      else Toast.showError(error)
    }
  }

  const toggleHidden = async () => {
    if (!edited) return
    const hidden = !edited.section.hidden
    try {
      const at = await change(edited, section => [{...section, hidden}])
      // The sheet's copy has to follow, since `placeOf` first looks for a section with the same
      // JSON.
      setEdited(now => now && {...now, section: {...now.section, hidden}})
      Toast.show(hidden ? t`Visitors don’t see it any more` : t`Visitors see it again`)
      onSaved(at)
    } catch (error) {
      Toast.showError(error)
    }
  }

  const remove = async () => {
    if (!edited) return
    control.close()
    try {
      await change(edited, () => [])
      Toast.show(t`The section is removed`)
      // A removed section has no place left to report.
      onSaved()
    } catch (error) {
      Toast.showError(error)
    }
  }

  return {
    edit,
    sheet: {
      ...{control, section: edited?.section, index: edited?.index ?? 0, kept: edited?.kept},
      def: edited && kindOfSection(edited.section.type),
      onSave: (values: Wire, blocks?: Wire[]) => void applySectionEdit(values, blocks),
      onToggleHidden: toggleHidden,
      onRemove: () => void remove(),
      onClose: openFailed,
    },
  }
}
