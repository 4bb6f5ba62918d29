/*
 * Wraps the GIF search in a dialog that its parent opens through a ref. A choice travels from the
 * list into the close call, and the parent's callback runs from there. The error boundary sits
 * inside the dialog, so a crash while the list renders replaces the content and leaves the dialog
 * itself standing.
 */
import {useLingui} from '@lingui/react/macro'
import {type Ref, useImperativeHandle} from 'react'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {ErrorBoundary} from '@/components/ErrorBoundary/ErrorBoundary'
import {ErrorScreen} from '@/components/ErrorBoundary/ErrorScreen'
import {atoms as a} from '@/components/theme'
import type {Gif} from '@/lib/api/gifs'
import {GifList} from './GifList'

interface Props {
  controlRef: Ref<{open: () => void}>
  onClose?: () => void
  /** Runs once the dialog is gone. */
  onSelectGif: (gif: Gif) => void
}

/** Finds a GIF for what is being written. */
export function GifSelectDialog({controlRef, onClose, onSelectGif}: Props) {
  const control = Dialog.useDialogControl()
  // The parent gets nothing but open; closing stays with the dialog, which has to order it before
  // the selection callback.
  useImperativeHandle(controlRef, () => ({open: control.open}), [control])
  return (
    <Dialog.Outer control={control} onClose={onClose} nativeOptions={{bottomInset: 0}}>
      <ErrorBoundary renderError={error => <DialogError details={String(error)} />}>
        <GifList onSelectGif={gif => control.close(() => onSelectGif(gif))} />
      </ErrorBoundary>
    </Dialog.Outer>
  )
}

/**
 * Brings its own scrollable inner part, because the one in GifList is gone once the boundary has
 * caught an error.
 */
function DialogError({details}: {details?: string}) {
  const {t} = useLingui()
  // Works without a control passed in, since the boundary renders this below Dialog.Outer.
  const {close} = Dialog.useDialogContext()
  return (
    <Dialog.ScrollableInner label={t`Something went wrong here`}>
      <Dialog.Close />
      <ErrorScreen
        title={t`Something went wrong here`}
        message={t`This part of the app had a problem. Leave it and open it again; if it happens again, please send us the lines below.`}
        details={details}
      />
      <View style={a.pt_lg}>
        <Button label={t`Close`} color="primary" size="large" onPress={() => close()}>
          <ButtonText>{t`Close`}</ButtonText>
        </Button>
      </View>
    </Dialog.ScrollableInner>
  )
}
