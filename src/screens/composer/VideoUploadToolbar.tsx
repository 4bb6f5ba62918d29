/*
 * Puts the state of a film's upload into one line: a spinner with the current step, or a warning
 * and a retry button once `isStuck` says it will not go on. Nothing is stored here; the line
 * follows from `video` at each render, and the retry itself is left to the caller.
 */
import {Trans, useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {Warning_Stroke2_Corner0_Rounded as Warning} from '@/components/icons/Warning'
import {useReading} from '@/components/kit/reading'
import {Loader} from '@/components/Loader/Loader'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {isStuck} from '@/state/composer/readiness'
import type {VideoState} from '@/state/video-editor/video-upload/state'

interface Props {
  video: VideoState
  onRetry: () => void
}

/** How far the film is, or why it is no further. */
export function VideoUploadToolbar({video, onRetry}: Props) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const {row} = useReading()
  // Capped before rounding, so 0.456 reads 46 % and 1.02 reads 100 %. The no-break space keeps the
  // sign on the same line as the number.
  const percent = `${Math.round(Math.min(video.progress, 1) * 100)}\u00A0%`
  // The order matters. A film with an error of its own shows that text and not the general one
  // about an interruption, and only films that are not stuck get as far as the percentages. Any
  // status not named here falls through to the last sentence.
  const said = () => {
    if (video.status === 'error') return video.error
    if (isStuck(video)) return t`The video was interrupted.`
    if (video.status === 'compressing') return t`Preparing the video… ${percent}`
    return video.status === 'uploading'
      ? t`Sending the video… ${percent}`
      : t`The video is being processed… ${percent}`
  }
  return (
    <View style={[row, a.align_center, a.gap_sm, a.px_lg, a.py_xs, {minHeight: 40}]}>
      {isStuck(video) ? <Warning size="sm" fill={palette.negative_500} /> : <Loader size="sm" />}
      <Text
        role={isStuck(video) ? 'alert' : undefined}
        style={[a.flex_1, a.text_sm, a.leading_snug, atoms.text_contrast_high]}
      >
        {said()}
      </Text>
      {isStuck(video) && (
        <Button label={t`Try again`} size="small" color="secondary" onPress={onRetry}>
          <ButtonText>
            <Trans>Try again</Trans>
          </ButtonText>
        </Button>
      )}
    </View>
  )
}
