import {useLingui} from '@lingui/react/macro'
import {createContext, type ReactNode, useContext, useEffect, useRef, useState} from 'react'
import {useWindowDimensions} from 'react-native'
import {SheetBodyContext} from '@/components/BottomSheet/context'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {useAskBeforeChange} from '@/components/forms/hold'
import {Still} from '@/components/forms/Still'
import {useWhileSaving} from '@/components/forms/useWhileSaving'
import {Loader} from '@/components/Loader/Loader'
import * as Prompt from '@/components/Prompt'
import {atoms as a} from '@/components/theme'
import {useIsPicking} from '@/platform/picking'

type Unsaved = false | 'written' | 'saving'

const UnsavedContext = createContext<(unsaved: Unsaved) => void>(() => {})
UnsavedContext.displayName = 'EditSheetUnsaved'

/**
 * As long as something would be lost with the form, its sheet stays, and leaving it asks first. What `waits` for its
 * writer is not lost when somebody else takes the phone.
 */
export function useEditUnsaved(isUnsaved: boolean, waits = false, isSaving = false) {
  const setUnsaved = useContext(UnsavedContext)
  useAskBeforeChange(isUnsaved, waits)
  const unsaved = isUnsaved && (isSaving ? 'saving' : 'written')
  useEffect(() => setUnsaved(unsaved), [unsaved, setUnsaved])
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
  const [unsaved, setUnsaved] = useState<Unsaved>(false)
  const discard = Prompt.usePromptControl()
  // Opens the page of a push or link, while the question stands: whoever stays with the form stays where it is.
  const next = useRef<() => void>(undefined)
  const whileSaving = useWhileSaving()
  const words = {
    title: t`Discard your changes?`,
    message: t`What you have changed will be lost.`,
    stay: t`Cancel`,
    leave: t`Discard`,
  }
  const {title, message, stay, leave} = unsaved === 'saving' ? whileSaving : words
  return (
    <Dialog.Outer
      control={control}
      testID={testID}
      onClose={() => {
        setUnsaved(false)
        onClose?.()
        // Saved meanwhile, it took the question along.
        next.current?.()
        next.current = undefined
      }}
      nativeOptions={{
        minHeight: fits ? 0 : height,
        preventDismiss: unsaved !== false,
        onDismissPrevented(then) {
          // One that stands already ends here.
          discard.open()
          next.current = then
        },
      }}
    >
      <Dialog.Handle />
      <UnsavedContext.Provider value={setUnsaved}>{children}</UnsavedContext.Provider>
      <Prompt.Basic
        control={discard}
        title={title}
        description={message}
        cancelButtonCta={stay}
        confirmButtonCta={leave}
        confirmButtonColor="negative"
        onConfirm={() => control.close(next.current)}
        onClose={() => {
          next.current = undefined
        }}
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
        <Still isOn={isSaving} style={[a.p_xl, a.gap_xl]}>
          {children}
        </Still>
      </Dialog.ScrollableInner>
    </>
  )
}
