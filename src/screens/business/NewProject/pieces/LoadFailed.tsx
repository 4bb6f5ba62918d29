import {useLingui} from '@lingui/react/macro'
import {ArrowRotateClockwise_Stroke2_Corner0_Rounded as Again} from '@/components/icons/ArrowRotateClockwise'
import {SheetGroup, SheetNoteText, SheetRow} from '@/components/MirvakSheet'

/** Something that a question needs could not be loaded. */
export function LoadFailed({words, onRetry}: {words: string; onRetry?: () => void}) {
  const {t} = useLingui()
  return (
    <>
      <SheetNoteText>{words}</SheetNoteText>
      {onRetry && (
        <SheetGroup>
          <SheetRow
            testID="wizardLoadRetry"
            icon={Again}
            label={t`Try again`}
            hint={t`Loads it once more`}
            chevron={false}
            onPress={onRetry}
          />
        </SheetGroup>
      )}
    </>
  )
}
