/*
 * Offers a toolbar button that brings in pictures or a film from the phone's library. A press asks
 * for permission, opens a picker limited to what the post still takes, has the picked files
 * checked, and hands the result to the parent: pictures to `onSelect`, a film to `onFilm`. Files
 * that are turned down are each explained in a toast, while a failure of the whole run is logged
 * and told once. The run is passed to `picking` from the press until it ends.
 */
import {useLingui} from '@lingui/react/macro'
import {attempt} from '@/base/attempt'
import {useSheetWrapper} from '@/components/BottomSheet/useSheetWrapper'
import {MediaMirvak_Rounded as Media} from '@/components/icons/MediaMirvak'
import * as Toast from '@/components/Toast'
import {tellBlocked} from '@/components/tell-blocked'
import {
  type PickedAsset,
  processImagePickerAssets,
  type SelectedAssetError,
} from '@/lib/composer/picking'
import {MAX_IMAGES} from '@/lib/posts/limits'
import {VIDEO_MAX_DURATION_MS} from '@/lib/videos/limits'
import {logger} from '@/logger'
import {readFileBytes} from '@/platform/files'
import {pickMedia, requestPhotosPermission} from '@/platform/photos'
import {picking} from '@/platform/picking'
import {ToolbarButton} from '../ToolbarButton'

interface Props {
  /** How many pictures the post still takes. */
  selectionCountRemaining: number
  /** There are pictures already, which no film goes with. */
  picturesOnly: boolean
  disabled: boolean
  /**
   * Gets a single film, the first of the assets that came through.
   */
  onFilm: (film: PickedAsset & {mimeType: string}) => void
  /**
   * Gets all the pictures that came through; it is not called with an empty list.
   */
  onSelect: (pictures: (PickedAsset & {mimeType: string})[]) => void
}

/** Adds pictures or a film from the phone's library. */
export function SelectMediaButton({
  selectionCountRemaining,
  picturesOnly,
  disabled,
  onFilm,
  onSelect,
}: Props) {
  const {t} = useLingui()
  const wrap = useSheetWrapper()
  // Turns an error code into a sentence. Codes without a case of their own get the last one, so a
  // new code needs a case here if that sentence does not fit it.
  const explain = (error: SelectedAssetError): string => {
    switch (error) {
      case 'MaxImages':
        return t`A post takes up to ${MAX_IMAGES} pictures`
      case 'MixedTypes':
        return t`A post takes either pictures or one video`
      case 'MaxVideos':
      case 'MaxGIFs':
        return t`A post takes one video`
      case 'VideoTooLong':
        return t`A video may last up to 3 minutes`
      case 'FileTooBig':
        return t`That file is too big`
      default:
        return t`That kind of file can’t be posted`
    }
  }
  const pick = async () => {
    // Comes before the picker. Any answer but 'granted' ends the run with an explanation, and the
    // picker does not open.
    if ((await requestPhotosPermission()) !== 'granted') {
      tellBlocked(
        t`Mirvak isn’t allowed to see your photos. You can allow it in the phone’s settings.`,
      )
      return
    }
    await attempt(
      async () => {
        // An empty result is no error, so it ends without a message.
        const picked = await wrap(openUnifiedPicker({selectionCountRemaining, picturesOnly}))
        if (!picked.length) return
        // The picker's names are changed to those that the check expects, and the remaining fields
        // pass through in `measures`. The room left is given again because the picker is told at
        // least 1: with 0 places left one picture can still be chosen, and the check is what
        // learns of the 0.
        const {type, assets, errors} = await processImagePickerAssets(
          picked.map(({path, mime, size, ...measures}) => ({
            uri: path,
            mimeType: mime,
            fileSize: size,
            ...measures,
          })),
          {
            selectionCountRemaining,
            allowedAssetTypes: picturesOnly ? 'image' : undefined,
            // A file that cannot be read yields undefined instead of a rejection, which would end
            // the run for the other files too.
            read: uri => readFileBytes(uri).catch(() => undefined),
          },
        )
        // Errors and assets can come together: the refused files are explained, and the rest still
        // goes on below.
        for (const error of errors) Toast.show(explain(error), {type: 'warning'})
        const [first] = assets
        // The type holds for the whole batch. If nothing came through there is no `first`, and
        // neither callback runs.
        if (first && type === 'image') onSelect(assets)
        else if (first) onFilm(first)
      },
      error => {
        logger.error('composer: pictures could not be picked', {safeMessage: error})
        Toast.show(t`The pictures could not be opened`, {type: 'error'})
      },
    )
  }
  return (
    <ToolbarButton
      testID="openMediaBtn"
      label={picturesOnly ? t`Add pictures` : t`Add pictures or a video`}
      icon={Media}
      disabled={disabled}
      onPress={() => void picking(pick())}
    />
  )
}

/**
 * What the picker is limited by. A count below 1 is raised to 1 there, and the longest film is
 * passed in seconds, so a limit of 180,000 ms would become 180.
 */
interface Room {
  selectionCountRemaining: number
  picturesOnly: boolean
}

/** Pictures and videos together, as many as still fit in. */
const openUnifiedPicker = ({selectionCountRemaining, picturesOnly}: Room) =>
  pickMedia({
    kinds: picturesOnly ? ['images'] : ['images', 'videos'],
    selectionLimit: Math.max(selectionCountRemaining, 1),
    longest: VIDEO_MAX_DURATION_MS / 1000,
  })
