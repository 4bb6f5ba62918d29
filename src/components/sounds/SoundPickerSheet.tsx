import {useLingui} from '@lingui/react/macro'
import {InSurface} from '@/components/Button/Button'
import {MirvakSheet} from '@/components/MirvakSheet'
import {useTheme} from '@/components/theme'
import {SoundPickerContent, type SoundPickerProps} from './SoundPickerContent'

/** Where a sound is chosen for a story or a video. Its caller shows and hides it. */
export function SoundPickerSheet({visible, ...props}: SoundPickerProps & {visible: boolean}) {
  const {t} = useLingui()
  const {scheme} = useTheme()
  return (
    <MirvakSheet
      open={visible}
      onClose={props.onClose}
      label={t`Choose a sound`}
      testID="soundPicker"
    >
      <InSurface value={scheme === 'dark'}>
        <SoundPickerContent {...props} />
      </InSurface>
    </MirvakSheet>
  )
}
