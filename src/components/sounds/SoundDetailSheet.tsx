import {useLingui} from '@lingui/react/macro'
import * as Dialog from '@/components/Dialog'
import {SoundDetailContent, type SoundDetailProps} from './SoundDetailContent'

/** The sound of a post: who else uses it, and the way into the camera with it. */
export function SoundDetailSheet(props: SoundDetailProps) {
  const {t} = useLingui()
  return (
    <Dialog.Outer control={props.control} testID="soundDetailSheet">
      <Dialog.Handle />
      <Dialog.ScrollableInner
        label={t`Sound details`}
        contentContainerStyle={{paddingLeft: 0, paddingRight: 0, paddingTop: 0, paddingBottom: 0}}
      >
        <SoundDetailContent {...props} />
      </Dialog.ScrollableInner>
    </Dialog.Outer>
  )
}
