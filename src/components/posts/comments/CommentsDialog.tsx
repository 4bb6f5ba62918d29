/*
 * Puts the comments into a bottom sheet and works out how tall they are. The content is a
 * component of its own because useDialogContext has to be called below Dialog.Outer. The snap
 * point read there sets the height, and setDisableDrag goes down to the list, which calls it as it
 * is scrolled.
 */
import {useWindowDimensions, View} from 'react-native'
import type {PostView} from '@/atproto/lexicon/feed'
import {BottomSheetSnapPoint} from '@/components/BottomSheet/snap'
import * as Dialog from '@/components/Dialog'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {CommentsContent} from './CommentsContent'

interface Props {
  postUri: string
  post: PostView
}

/** For where no island opens; the app's own comments are `CommentsIsland`. */
export const CommentsDialog = ({control, ...rest}: Props & {control: Dialog.DialogControl}) => (
  <Dialog.Outer control={control}>
    <Dialog.Handle />
    <CommentsDialogContentWrapper {...rest} />
  </Dialog.Outer>
)

function CommentsDialogContentWrapper(props: Props) {
  const {height} = useWindowDimensions()
  const {top} = useSafeAreaInsets()
  const {nativeSnapPoint, setDisableDrag} = Dialog.useDialogContext()
  const isFullScreen = nativeSnapPoint === BottomSheetSnapPoint.Full
  // In a window 800 high with a top inset of 50, this gives 750 at the full snap point and 480 at
  // others.
  const contentHeight = isFullScreen ? height - top : Math.round(height * 0.6)
  return (
    <View style={{height: contentHeight}}>
      <CommentsContent
        {...props}
        contentHeight={contentHeight}
        isFullScreen={isFullScreen}
        onDisableDrag={setDisableDrag}
      />
    </View>
  )
}
