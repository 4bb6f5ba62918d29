/*
 * Puts PostThread into a dialog as high as the window without its top inset. The content is a
 * component of its own because useDialogContext has to run below Dialog.Outer. Its onBack closes
 * the dialog through the control, and giving it to PostThread also keeps the thread from adding
 * the top inset a second time.
 */
import {useLayoutEffect} from 'react'
import {useWindowDimensions, View} from 'react-native'
import * as Dialog from '@/components/Dialog'
import {atoms as a, useTheme} from '@/components/theme'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {PostThread} from './PostThread'

interface Props {
  control: Dialog.DialogControl
  /** The post whose thread it is. */
  uri: string
  onClose?: () => void
}

/** A whole thread over whatever screen is open, below the status bar. */
export function PostThreadDialog({control, uri, onClose}: Props) {
  const {backgroundColor} = useTheme().atoms.bg
  const {height: window} = useWindowDimensions()
  // A window of 800 with a top inset of 50 gives 750, both for the sheet's least height and for
  // the content.
  const height = window - useSafeAreaInsets().top
  return (
    <Dialog.Outer
      control={control}
      onClose={onClose}
      testID="postThreadDialog"
      nativeOptions={{minHeight: height, sky: 0, preventExpansion: true, backgroundColor}}
    >
      <Thread uri={uri} height={height} onBack={() => control.close()} />
    </Dialog.Outer>
  )
}

function Thread({uri, height, onBack}: {uri: string; height: number; onBack: () => void}) {
  const {setDisableDrag} = Dialog.useDialogContext()
  // The thread has a finger for itself.
  useLayoutEffect(() => setDisableDrag(true), [setDisableDrag])
  return (
    <View style={[a.overflow_hidden, {height}]}>
      <PostThread uri={uri} onPressBack={onBack} />
    </View>
  )
}
