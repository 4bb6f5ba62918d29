import {useLingui} from '@lingui/react/macro'
import {useOnce} from '@/base/useOnce'
import {Image_Stroke2_Corner0_Rounded as Picture} from '@/components/icons/Image'
import * as Toast from '@/components/Toast'
import {MAX_VIDEO_DURATION_S} from '@/lib/stories/limits'
import type {Serves} from '@/state/stories/camera/serving'
import type {Shot} from '@/state/stories/publish/aside'
import {Disc} from './Disc'
import {openGallery} from './library'

interface Props {
  serves?: Serves
  onlyVideos: boolean
  onShot: (shot: Shot) => void
  /** What was picked is with whoever waited for it. */
  onDelivered: () => void
}

/** Takes something that the phone has already, in place of a new shot. */
export function LibraryButton({serves, onlyVideos, onShot, onDelivered}: Props) {
  const {t} = useLingui()
  const {once} = useOnce()
  const pick = async () => {
    const picked = await openGallery(serves, onlyVideos).catch(() => undefined)
    if (picked?.isTooLong) {
      Toast.show(t`Videos can be ${MAX_VIDEO_DURATION_S} seconds long at most.`, {
        type: 'warning',
      })
    }
    if (picked?.isDelivered) onDelivered()
    if (picked?.shot) onShot(picked.shot)
  }
  return (
    <Disc
      testID="cameraLibrary"
      label={t`Choose from your library`}
      icon={Picture}
      tint="rgba(255, 255, 255, 0.16)"
      onPress={() => once(pick)}
    />
  )
}
