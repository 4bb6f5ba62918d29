/*
 * Puts `CommentsContent` into a dialog and tells it its height, the keyboard's height and when
 * dragging must stop. The wrapper is a component of its own because `useDialogContext` has to run
 * beneath `Dialog.Outer`.
 */
import {useWindowDimensions} from 'react-native'
import type {PostView} from '@/atproto/lexicon/feed'
import {BottomSheetSnapPoint} from '@/components/BottomSheet/snap'
import * as Dialog from '@/components/Dialog'
import {useReanimatedKeyboardAnimation} from '@/platform/keyboard/views'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {CommentsContent} from './CommentsContent'

interface Props {
  postUri: string
  post: PostView
}

/** The comments of a post in the design system's own sheet. */
export function CommentsDialog({control, ...about}: Props & {control: Dialog.DialogControl}) {
  return (
    <Dialog.Outer control={control}>
      <Dialog.Handle />
      <Dialog.Inner>
        <CommentsDialogContentWrapper {...about} />
      </Dialog.Inner>
    </Dialog.Outer>
  )
}

/** As high as the sheet that it stands in. */
function CommentsDialogContentWrapper(about: Props) {
  const {height} = useWindowDimensions()
  const {top} = useSafeAreaInsets()
  const {nativeSnapPoint, disableDrag, setDisableDrag} = Dialog.useDialogContext()
  const {height: keyboardHeight} = useReanimatedKeyboardAnimation()
  // In a window 800 high with a top inset of 40, the content gets 760 at the full snap point and
  // 480 at any other.
  const isFullScreen = nativeSnapPoint === BottomSheetSnapPoint.Full
  return (
    <CommentsContent
      {...about}
      isFullScreen={isFullScreen}
      contentHeight={isFullScreen ? height - top : Math.round(height * 0.6)}
      keyboardHeight={keyboardHeight}
      onDisableDrag={disabled => {
        // Scrolling reports this again and again; setting it only on a change spares needless
        // updates of the dialog.
        if (disabled !== disableDrag) setDisableDrag(disabled)
      }}
    />
  )
}
