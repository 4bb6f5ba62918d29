/*
 * Puts three layers over each other: a button opens the dialog, the dialog's button opens the
 * sheet, and the sheet's foot opens the prompt. The three are siblings in the tree, not nested, so
 * the order in which they lie comes from the order of opening. Confirming closes the sheet and
 * leaves the dialog beneath it as it was.
 */
import {useState} from 'react'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {
  MirvakSheet,
  SheetButton,
  SheetHead,
  SheetNoteText,
  SheetScroll,
} from '@/components/MirvakSheet'
import * as Prompt from '@/components/Prompt'
import {P} from '@/components/Text/Text'
import {useSay} from './pieces'

/** A dialog that opens a sheet that opens a prompt: each lies over the one before. */
export function Stacked() {
  const say = useSay()
  // The dialog and the prompt are opened through controls, the sheet through plain state; hence
  // the two ways of opening below.
  const dialog = Dialog.useDialogControl()
  const prompt = Prompt.usePromptControl()
  const [isOpen, setOpen] = useState(false)
  // Shared by the sheet's own onClose and the prompt's confirmation, so both ways out end in the
  // same state.
  const close = () => setOpen(false)
  const name = say('One over the other', 'طبقة فوق طبقة')
  const sheet = say('Your shop', 'متجرك')
  const shut = say('Close the shop', 'إغلاق المتجر')
  return (
    <>
      <Button label={name} color="secondary" size="small" onPress={() => dialog.open()}>
        <ButtonText>{name}</ButtonText>
      </Button>
      <Dialog.Outer control={dialog} testID="stacked-dialog">
        <Dialog.Handle />
        <Dialog.ScrollableInner label={name}>
          <P>{say('The shop is in order.', 'المتجر على ما يرام.')}</P>
          <Button label={sheet} color="primary" size="large" onPress={() => setOpen(true)}>
            <ButtonText>{sheet}</ButtonText>
          </Button>
        </Dialog.ScrollableInner>
      </Dialog.Outer>
      <MirvakSheet open={isOpen} label={sheet} testID="stacked-sheet" onClose={close}>
        <SheetScroll foot={<SheetButton label={shut} onPress={() => prompt.open()} />}>
          <SheetHead title={sheet} />
          <SheetNoteText>{say('Open since Monday.', 'مفتوح منذ الاثنين.')}</SheetNoteText>
        </SheetScroll>
      </MirvakSheet>
      <Prompt.Basic
        control={prompt}
        title={say('Close the shop?', 'إغلاق المتجر؟')}
        confirmButtonCta={shut}
        onConfirm={close}
      />
    </>
  )
}
