import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent} from 'react'
import {showNotice} from '@/components/NoticeSheet'
import * as Toast from '@/components/Toast'
import {kindOf} from '@/lib/errors/kinds'
import {keepComposer, leaveComposer, setComposerAside} from '@/state/composer/composer'
import {DraftNotSavedError, useSaveWritten} from '@/state/composer/queries/drafts/save-written'
import {change, getWritten, isWorthKeeping} from '@/state/composer/written'

interface Options {
  at: string
  isReply: boolean
  /** Something is being sent or saved. */
  isBusy: boolean
  /** Nothing of what was put up for sale is wanted. */
  discardSale: () => void
  onError: (error: string | undefined) => void
  /** There is no room for another draft. */
  onFull: () => void
}

/** Whoever leaves with something written says what is to become of it. */
export function useLeave({at, isReply, isBusy, discardSale, onError, onFull}: Options) {
  const {t} = useLingui()
  const {saveWritten} = useSaveWritten()

  const leave = () => {
    discardSale()
    leaveComposer(at)
  }
  const saveAndLeave = async () => {
    onError(undefined)
    try {
      await saveWritten(at)
      leave()
    } catch (failure) {
      if (kindOf((failure as Error).cause) === 'offline') {
        change(at, () => ({isLateDraft: true}))
        setComposerAside()
        Toast.show(t`It will be saved as a draft once you are online and Mirvak is open`, {
          duration: 4000,
        })
        return
      }
      onError((failure as Error).message || undefined)
      if (failure instanceof DraftNotSavedError && failure.isLimit) onFull()
    }
  }

  const askAboutReply = () =>
    showNotice({
      title: t`Discard this reply?`,
      actions: [
        {key: 'discard', label: t`Discard`, tone: 'strong'},
        {key: 'stay', label: t`Keep writing`},
      ],
    })
  const askAboutPost = () => {
    const isDraft = getWritten(at)?.state.draftId !== undefined
    return showNotice({
      title: isDraft ? t`Save the changes to the draft?` : t`Keep this as a draft?`,
      body: isDraft
        ? t`If you discard them, the draft stays as it was.`
        : t`If you discard it, what you have written will be lost.`,
      actions: [
        {key: 'save', label: isDraft ? t`Save the changes` : t`Save the draft`, tone: 'strong'},
        {key: 'discard', label: t`Discard`},
        {key: 'stay', label: t`Keep writing`},
      ],
    })
  }
  const ask = async () => {
    const answer = await (isReply ? askAboutReply() : askAboutPost())
    if (answer === 'discard') leave()
    if (answer === 'save') void saveAndLeave()
  }

  const asksFirst = useEffectEvent(() => {
    // Whatever is on its way must not be sent a second time.
    if (isBusy) return true
    const written = getWritten(at)
    if (!written || !isWorthKeeping(written)) return false
    // A draft that was opened and not changed is still there.
    if (written.state.loadedMediaMap && !written.state.isDirty) leave()
    else void ask()
    return true
  })
  useEffect(() => keepComposer(() => asksFirst()), [])
}
