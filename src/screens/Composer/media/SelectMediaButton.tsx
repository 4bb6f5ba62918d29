/*
 * Renders a toolbar button whose press runs in a fixed order: ask for permission, open the picker,
 * check what was picked, hand on what passed. Each step can end the run early. Assets that are
 * refused are explained in toasts and don't hold back the accepted ones from the same pick.
 */
import {useLingui} from '@lingui/react/macro'
import {useSheetWrapper} from '@/components/BottomSheet/useSheetWrapper'
import {Image_Stroke2_Corner0_Rounded as Picture} from '@/components/icons/Image'
import * as Toast from '@/components/Toast'
import {logger} from '@/logger'
import {pickImages, requestPhotosPermission} from '@/platform/photos'
import {MAX_IMAGES} from '@/state/composer/state'
import {ToolbarButton} from '../ToolbarButton'
import {type PickedAsset, processImagePickerAssets, type SelectedAssetError} from './picking'
import {readBytes} from './read-file'

interface Props {
  /** How many pictures the post still takes. */
  selectionCountRemaining: number
  disabled: boolean
  /**
   * Called with at least one picture; a pick that was empty or wholly refused doesn't reach it.
   */
  onSelect: (pictures: (PickedAsset & {mimeType: string})[]) => void
}

/** Adds pictures from the phone's library. */
export function SelectMediaButton({selectionCountRemaining, disabled, onSelect}: Props) {
  const {t} = useLingui()
  const wrap = useSheetWrapper()
  const explain = (error: SelectedAssetError): string => {
    switch (error) {
      case 'MaxImages':
        return t`A post takes up to ${MAX_IMAGES} pictures`
      case 'MixedTypes':
        return t`That moves: find it under GIF instead`
      case 'FileTooBig':
        return t`That file is too big`
      default:
        return t`That kind of file can't be posted`
    }
  }
  const pick = async () => {
    if ((await requestPhotosPermission()) !== 'granted') {
      Toast.show(t`Mirvak may not see your photos. You can allow it in the phone's settings.`)
      return
    }
    try {
      // The picker is asked for at least 1 even when nothing remains. With 0 left it gets 1, while
      // the check below still gets the true 0 and decides by that.
      const picked = await wrap(pickImages(Math.max(selectionCountRemaining, 1)))
      if (!picked.length) return
      const {assets, errors} = await processImagePickerAssets(
        picked.map(({path, mime, size, width, height}) => ({
          ...{uri: path, mimeType: mime, fileSize: size, width, height},
        })),
        {selectionCountRemaining, allowedAssetTypes: 'image', read: readBytes},
      )
      // Both lists can be filled by one pick, so the errors are told first and the accepted
      // pictures still go on.
      for (const error of errors) Toast.show(explain(error), {type: 'warning'})
      if (assets.length) onSelect(assets)
    } catch (error) {
      logger.error('composer: pictures could not be picked', {safeMessage: error})
      Toast.show(t`The pictures could not be opened`, {type: 'error'})
    }
  }
  return (
    <ToolbarButton
      testID="openMediaBtn"
      label={t`Add pictures`}
      icon={Picture}
      disabled={disabled}
      onPress={() => void pick()}
    />
  )
}
