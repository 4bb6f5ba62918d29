import {useLingui} from '@lingui/react/macro'
import {MirvakSheet} from '@/components/MirvakSheet'
import {SoundPickerContent, type SoundPickerProps} from './SoundPickerContent'

/** Where a sound is chosen for a story or a video. Its caller shows and hides it. */
export function SoundPickerSheet({visible, ...props}: SoundPickerProps & {visible: boolean}) {
  const {t} = useLingui()
  return (
    <MirvakSheet
      open={visible}
      onClose={props.onClose}
      label={t`Choose a sound`}
      testID="soundPicker"
    >
      <SoundPickerContent {...props} />
    </MirvakSheet>
  )
}
