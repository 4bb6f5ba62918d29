/*
 * Asks the platform for caption files and hands a choice that is not empty to `onSelect`. Whether
 * the files really are captions is not judged here but by the dialog that receives them.
 */
import {Trans, useLingui} from '@lingui/react/macro'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Toast from '@/components/Toast'
import {MAX_CAPTION_SIZE} from '@/lib/composer/limits'
import {pickTextFiles, type TextFile} from '@/platform/documents'

interface Props {
  disabled: boolean
  onSelect: (files: TextFile[]) => void
}

/** Opens the phone's files for captions. */
export function SubtitleFilePicker({disabled, onSelect}: Props) {
  const {t} = useLingui()
  const pick = async () => {
    // After a failure the handler returns nothing, so `files` is undefined and the check below
    // ends the matter. It covers the picking alone: an error thrown in `onSelect` would not be
    // told as a file that could not be opened.
    const files = await pickTextFiles(MAX_CAPTION_SIZE).catch(() => {
      Toast.show(t`Your files could not be opened.`, {type: 'error'})
    })
    if (files?.length) onSelect(files)
  }
  return (
    <Button
      testID="addCaptionsBtn"
      label={t`Add a caption file`}
      size="large"
      color="secondary"
      disabled={disabled}
      onPress={() => void pick()}
    >
      <ButtonText>
        <Trans>Add a caption file</Trans>
      </ButtonText>
    </Button>
  )
}
