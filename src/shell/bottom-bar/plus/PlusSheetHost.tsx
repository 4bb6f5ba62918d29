/*
 * Ties the plus sheet to its store: whether it is open, whether it can go back, and how it closes.
 * The pages themselves are left to PlusStack, and the resting height is half the window.
 */
import {useLingui} from '@lingui/react/macro'
import {useWindowDimensions} from 'react-native'
import {MirvakSheet} from '@/components/MirvakSheet'
import {useHaptics} from '@/state/preferences/useHaptics'
import {
  closePlusSheet,
  plusBack,
  usePlusGoesBack,
  usePlusSheetOpen,
} from '@/state/shell/plus-sheet/plus-store'
import {PlusStack} from './PlusStack'

/** The sheet in which the user's business is run: its projects, their rooms, the assistant's work. */
export function PlusSheetHost() {
  const {t} = useLingui()
  const haptic = useHaptics()
  const open = usePlusSheetOpen()
  const goesBack = usePlusGoesBack()
  const {height} = useWindowDimensions()
  // Handed to the sheet only while there is a page to go back to; otherwise onBack is undefined.
  const back = () => {
    haptic('Light')
    plusBack()
  }
  return (
    <MirvakSheet
      open={open}
      testID="plusSheet"
      label={t`Your business`}
      hint={t`Your projects and what is going on in them`}
      rest={Math.round(height / 2)}
      onBack={goesBack ? back : undefined}
      onClose={closePlusSheet}
    >
      <PlusStack open={open} />
    </MirvakSheet>
  )
}
