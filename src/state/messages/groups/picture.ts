import {useLingui} from '@lingui/react/macro'
import {useMutation, useQueryClient} from '@tanstack/react-query'
import {AbortError, isCancelledError} from '@/lib/errors/kinds'
import {openCropper} from '@/lib/media/cropper'
import {compressIfNeeded} from '@/lib/media/manip'
import {uploadGroupAvatar} from '@/lib/messages/api/uploads'
import {dropImage, type ImageFile, pickMedia} from '@/platform/photos'
import {RQKEY} from '@/state/messages/queries/group'
import * as Toast from '@/state/shell/toasts'

const MOST_BYTES = 1_000_000

const cancelled = () => new AbortError('cancelled')

/** A square of a photo from the library. */
async function pickSquare(): Promise<ImageFile> {
  const [photo] = await pickMedia({kinds: ['images'], selectionLimit: 1, quality: 0.8})
  if (!photo) throw cancelled()
  try {
    return await openCropper({imageUri: photo.path, shape: 'circle', aspectRatio: 1})
  } catch (error) {
    throw isCancelledError(error) ? cancelled() : error
  }
}

/** Gives a group a new picture. It fails with "cancelled" when none was chosen, and nobody hears of that. */
export function useGroupPicture(conversation: string) {
  const {t} = useLingui()
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: async () => {
      const photo = await compressIfNeeded(await pickSquare(), MOST_BYTES)
      await uploadGroupAvatar(conversation, photo.path, photo.mime || 'image/jpeg')
      dropImage(photo.path)
      await queryClient.invalidateQueries({queryKey: RQKEY(conversation)})
    },
    onError: error => Toast.showError(error, t`The picture could not be changed.`),
  })
}
