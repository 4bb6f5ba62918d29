/*
 * Draws a round close button over the top corner of an attachment, at the end side of the reading
 * direction, and calls `onRemove` when it is pressed. What gets removed is up to the caller.
 */
import {useLingui} from '@lingui/react/macro'
import type {StyleProp, ViewStyle} from 'react-native'
import {Button, ButtonIcon} from '@/components/Button/Button'
import {TimesLarge_Stroke2_Corner0_Rounded as Close} from '@/components/icons/TimesLarge'
import {useReading} from '@/components/kit/reading'
import {atoms as a} from '@/components/theme'

interface Props {
  onRemove: () => void
  /**
   * Comes last in the style list and so wins over the button's own place: `{top: 16}` replaces the
   * usual top of 8.
   */
  style?: StyleProp<ViewStyle>
}

/** Lies over what the post carries, and takes it away. */
export function ExternalEmbedRemoveBtn({onRemove, style}: Props) {
  const {t} = useLingui()
  const reading = useReading()
  return (
    <Button
      testID="removeEmbed"
      label={t`Remove`}
      size="small"
      shape="round"
      color="secondary"
      variant="solid"
      hitSlop={8}
      onPress={onRemove}
      style={[a.absolute, a.z_10, {top: 8}, reading.atEnd(8), style]}
    >
      <ButtonIcon icon={Close} size="sm" />
    </Button>
  )
}
