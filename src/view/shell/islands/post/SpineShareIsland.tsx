import {BottomSheetSnapPoint} from '@/components/BottomSheet/snap'
import {Context as DialogContext} from '@/components/Dialog'
import {SharePostDialogInner} from '@/components/post/menu/SharePostDialogInner'
import type {ShareSummons} from './summons'

interface Props extends Pick<ShareSummons, 'post' | 'richText'> {
  onClose: () => void
}

/** The ways in which a post can be shared, at home in a dialog of their own elsewhere. */
export function SpineShareIsland({post, onClose}: Props) {
  const dialog = {
    close(after?: () => void) {
      onClose()
      after?.()
    },
    IS_NATIVEDialog: false,
    nativeSnapPoint: BottomSheetSnapPoint.Full,
    disableDrag: false,
    setDisableDrag() {},
    isWithinDialog: true,
  }
  return (
    <DialogContext value={dialog}>
      <SharePostDialogInner post={post} />
    </DialogContext>
  )
}
