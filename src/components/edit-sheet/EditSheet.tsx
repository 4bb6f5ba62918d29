import {useLingui} from '@lingui/react/macro'
import {createContext, type ReactNode, useContext, useEffect, useState} from 'react'
import {useWindowDimensions, View} from 'react-native'
import {SheetBodyContext} from '@/components/BottomSheet/context'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {useAskBeforeChange} from '@/components/forms/hold'
import {Loader} from '@/components/Loader/Loader'
import * as Prompt from '@/components/Prompt'
import {atoms as a} from '@/components/theme'
import {useIsPicking} from '@/platform/picking'

const UnsavedContext = createContext<(isUnsaved: boolean) => void>(() => {})
UnsavedContext.displayName = 'EditSheetUnsaved'

/**
 * As long as something would be lost with the form, its sheet stays, and leaving it asks first. What `waits` for its
 * writer is not lost when somebody else takes the phone.
 */
export function useEditUnsaved(isUnsaved: boolean, waits = false) {
  const setUnsaved = useContext(UnsavedContext)
  useAskBeforeChange(isUnsaved, waits)
  useEffect(() => setUnsaved(isUnsaved), [isUnsaved, setUnsaved])
}

interface SheetProps {
  control: Dialog.DialogControl
  onClose?: () => void
  /** It is as high as what it holds. */
  fits?: boolean
  testID?: string
  children: ReactNode
}

/** A sheet with a form that must not be lost by a swipe. The form tells by `useEditUnsaved`. */
export function EditSheet({control, onClose, fits = false, testID, children}: SheetProps) {
  const {t} = useLingui()
  const {height} = useWindowDimensions()
  const [isUnsaved, setUnsaved] = useState(false)
  const discard = Prompt.usePromptControl()
  return (
    <Dialog.Outer
      control={control}
      testID={testID}
      onClose={() => {
        setUnsaved(false)
        onClose?.()
      }}
      nativeOptions={{
        minHeight: fits ? 0 : height,
        preventDismiss: isUnsaved,
        onDismissPrevented: discard.open,
      }}
    >
      <Dialog.Handle />
      <UnsavedContext.Provider value={setUnsaved}>{children}</UnsavedContext.Provider>
      <Prompt.Basic
        control={discard}
        title={t`Discard your changes?`}
        description={t`What you have changed will be lost.`}
        confirmButtonCta={t`Discard`}
        confirmButtonColor="negative"
        onConfirm={() => control.close()}
      />
    </Dialog.Outer>
  )
}

interface BodyProps {
  title: string
  /** The sheet's name for a screen reader, where the title alone says too little. */
  label?: string
  canSave: boolean
  isSaving: boolean
  onSave: () => void
  children: ReactNode
}

/** The form under its bar: the way out, its title and "Save". */
export function EditBody({title, label = title, canSave, isSaving, onSave, children}: BodyProps) {
  const {t} = useLingui()
  const {dismiss} = useContext(SheetBodyContext)
  const isPicking = useIsPicking()
  const look = {size: 'small', variant: 'ghost', color: 'primary'} as const
  return (
    <>
      <Dialog.Header
        style={a.pt_xl}
        renderLeft={() => (
          <Button
            {...look}
            testID="editCancelBtn"
            label={t`Cancel`}
            disabled={isSaving}
            onPress={() => dismiss?.()}
          >
            <ButtonText>{t`Cancel`}</ButtonText>
          </Button>
        )}
        renderRight={() => (
          <Button
            {...look}
            testID="editSaveBtn"
            label={t`Save`}
            disabled={!canSave || isPicking || isSaving}
            onPress={onSave}
          >
            {isSaving ? <Loader size="sm" /> : <ButtonText>{t`Save`}</ButtonText>}
          </Button>
        )}
      >
        <Dialog.HeaderText>{title}</Dialog.HeaderText>
      </Dialog.Header>
      <Dialog.ScrollableInner label={label} contentContainerStyle={[a.pt_0, a.px_0]}>
        {/* What is changed while it saves would be lost. */}
        <View style={[a.p_xl, a.gap_xl, isSaving && a.pointer_events_none]}>{children}</View>
      </Dialog.ScrollableInner>
    </>
  )
}
