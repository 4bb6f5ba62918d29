import {View} from 'react-native'
import {BottomSheetSnapPoint} from '@/components/BottomSheet/snap'
import {Context as DialogContext} from '@/components/Dialog'
import {WatchOptionsDialogInner} from '@/components/posts/menu/WatchOptionsDialog'
import {atoms as a} from '@/components/theme'
import type {PostIslands} from '@/state/posts/island-bus'

type Share = PostIslands['share']

interface Props extends Share {
  onClose: () => void
}

/** The ways in which a post can be shared, at home in a dialog of their own elsewhere. */
export function SpineShareIsland({post, richText, onQuote, onClose}: Props) {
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
      <View style={[a.flex_shrink, a.pt_lg]}>
        <WatchOptionsDialogInner embedded post={post} richText={richText} onQuote={onQuote} />
      </View>
    </DialogContext>
  )
}
