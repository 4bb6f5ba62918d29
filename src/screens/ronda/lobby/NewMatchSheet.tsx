/*
 * Shows a sheet with two ways on for somebody whose match is kept: the button at the foot begins a
 * new one, the row goes on with the old one. It stores nothing and decides nothing; each way, and
 * closing, is a callback, and open stays in the hands of the parent.
 */
import {useLingui} from '@lingui/react/macro'
import {useWindowDimensions} from 'react-native'
import {
  MirvakSheet,
  SheetButton,
  SheetGroup,
  SheetHead,
  SheetNoteText,
  SheetRow,
  SheetScroll,
} from '@/components/MirvakSheet'

interface Props {
  open: boolean
  /** How the match stands that is kept. */
  line: string
  /**
   * Closing gives no answer: neither onNew nor onResume is called here.
   */
  onClose: () => void
  onNew: () => void
  onResume: () => void
}

/** Asks before a match is given up for a new one. */
export function NewMatchSheet({open, line, onClose, onNew, onResume}: Props) {
  const {t} = useLingui()
  // Read by a hook, so half the window is worked out anew when it turns: 800 high gives 400.
  const {height} = useWindowDimensions()
  return (
    <MirvakSheet
      open={open}
      tone="dusk"
      testID="rondaNewMatch"
      label={t`Your match is waiting`}
      rest={height / 2}
      onClose={onClose}
    >
      <SheetScroll
        head={<SheetHead title={t`Your match is waiting`} />}
        foot={
          <SheetButton
            tone="strong"
            testID="rondaNewYes"
            label={t`New match`}
            hint={t`The old one counts as lost`}
            onPress={onNew}
          />
        }
      >
        <SheetNoteText>{t`${line}. A new match gives it up, and it counts as lost.`}</SheetNoteText>
        <SheetGroup>
          <SheetRow
            testID="rondaKeep"
            label={t`Keep playing`}
            hint={t`Continues your match`}
            onPress={onResume}
          />
        </SheetGroup>
      </SheetScroll>
    </MirvakSheet>
  )
}
