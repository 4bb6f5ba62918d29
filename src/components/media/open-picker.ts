import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import * as Toast from '@/components/Toast'
import {type ImageFile, pickImages} from '@/platform/photos'

/** Pictures of the phone's library. Some libraries offer other files, too: those are refused in a line. */
export async function openPicker({selectionLimit = 1} = {}): Promise<ImageFile[]> {
  const picked = await pickImages(selectionLimit)
  const pictures = picked.filter(({mime}) => mime.startsWith('image/'))
  for (let left = picked.length - pictures.length; left > 0; left--) {
    Toast.show(i18n._(msg`That kind of file can’t be used here`), {type: 'warning'})
  }
  return pictures
}
