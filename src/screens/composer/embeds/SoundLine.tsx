/*
 * Shows one row with the title of the sound that goes with the post written at `at`, and draws
 * nothing where there is no sound. Both values are read from the written post through
 * `useWritten`, and the button writes back to it through `change`, so the row has no state of its
 * own to keep in step.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonIcon} from '@/components/Button/Button'
import {MusicNote_Stroke2_Corner0_Rounded as Note} from '@/components/icons/MusicNote'
import {TimesLarge_Stroke2_Corner0_Rounded as Close} from '@/components/icons/TimesLarge'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {soundIdOf} from '@/state/composer/sound'
import {change, useWritten} from '@/state/composer/written'

/** Names the sound that a post goes out with, and can leave it out. */
export function SoundLine({at}: {at: string}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row} = useReading()
  // Asked apart from the title, so a sound without a title still gets its row, under the words
  // “Original sound”.
  const hasSound = useWritten(at, now => soundIdOf(now) !== undefined)
  // Taking the sound out clears `soundId` alone and leaves this title in the options, so a title
  // does not prove that there is a sound.
  const title = useWritten(at, ({options}) => options?.soundTitle)
  if (!hasSound) return null
  return (
    <View testID="composerSound" style={[row, a.align_center, a.gap_sm]}>
      <Note size="sm" fill={atoms.text_contrast_medium.color} />
      <Text emoji numberOfLines={1} style={[a.flex_shrink, a.text_sm, a.font_semi_bold]}>
        {title || t`Original sound`}
      </Text>
      <Button
        label={t`Remove the sound`}
        size="tiny"
        shape="round"
        color="secondary"
        variant="ghost"
        onPress={() => change(at, ({options}) => ({options: {...options, soundId: undefined}}))}
      >
        <ButtonIcon icon={Close} size="sm" />
      </Button>
    </View>
  )
}
