/*
 * Lets the ordinary share content run inside an island by giving it a dialog context whose close
 * shuts the island.
 */
import {View} from 'react-native'
import {BottomSheetSnapPoint} from '@/components/BottomSheet/snap'
import {Context as DialogContext} from '@/components/Dialog'
import {SharePostDialogInner} from '@/components/post/menu/SharePostDialogInner'
import {atoms as a} from '@/components/theme'
import type {ShareSummons} from './summons'

interface Props extends Pick<ShareSummons, 'post' | 'richText'> {
  onClose: () => void
}

/** The ways in which a post can be shared, at home in a dialog of their own elsewhere. */
export function SpineShareIsland({post, onClose}: Props) {
  const dialog = {
    close(after?: () => void) {
      // The island is told to close first, then the follow-up runs at once. It is not passed on,
      // because onClose takes no argument.
      onClose()
      after?.()
    },
    IS_NATIVEDialog: false,
    nativeSnapPoint: BottomSheetSnapPoint.Full,
    disableDrag: false,
    // The drag setting stays fixed at false, whatever the content asks for.
    setDisableDrag() {},
    isWithinDialog: true,
  }
  return (
    <DialogContext value={dialog}>
      <View style={[a.px_md, a.pt_xl, a.pb_md]}>
        <SharePostDialogInner post={post} />
      </View>
    </DialogContext>
  )
}
