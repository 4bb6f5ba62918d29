/*
 * Puts the share choices for one post into a labelled, scrollable sheet that is kept from
 * expanding; the caller opens and closes it through the control it passes in.
 */
import {useLingui} from '@lingui/react/macro'
import type {PostView} from '@/atproto/lexicon/feed'
import * as Dialog from '@/components/Dialog'
import {SharePostDialogInner} from './SharePostDialogInner'

export function SharePostDialog({control, post}: {control: Dialog.DialogControl; post: PostView}) {
  const {t} = useLingui()
  return (
    <Dialog.Outer control={control} nativeOptions={{preventExpansion: true}}>
      <Dialog.Handle />
      <Dialog.ScrollableInner label={t`Share post`}>
        <SharePostDialogInner post={post} />
      </Dialog.ScrollableInner>
    </Dialog.Outer>
  )
}
