import {useLingui} from '@lingui/react/macro'
import {SheetSwitchRow} from '@/components/MirvakSheet'
import type {TableVoice} from '@/state/games/voice/voice'

/** Whether the others at the table are heard at all. */
export function VoicesSwitch({voice}: {voice: Pick<TableVoice, 'sound' | 'toggleSound'>}) {
  const {t} = useLingui()
  return (
    <SheetSwitchRow
      testID="tableVoices"
      label={t`Voices`}
      value={voice.sound}
      onChange={voice.toggleSound}
    />
  )
}
