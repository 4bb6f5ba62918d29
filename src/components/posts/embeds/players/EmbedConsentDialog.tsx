/*
 * Asks for consent before the player of another site is loaded, and stores the answer as a
 * preference for each source. Accepting, for this site or for all of them, closes the dialog and
 * passes on onAccept; refusing stores 'hide' for this source alone. Closing the dialog without a
 * button stores nothing, so the earlier choice stands.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {H3, P} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {
  type EmbedPlayerSource,
  embedPlayerSources,
  externalEmbedLabels,
} from '@/lib/strings/embed-player'
import {useSetExternalEmbedPref} from '@/state/preferences'

interface Props {
  control: Dialog.DialogControl
  source: EmbedPlayerSource
  onAccept: () => void
}

/** Asks once whether another site may be loaded inside a post. */
export function EmbedConsentDialog({control, source, onAccept}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const setChoice = useSetExternalEmbedPref()
  const site = externalEmbedLabels[source]
  // Stores 'show' for each source it is given: one from the first button, the whole list from the
  // second. onAccept is handed to control.close instead of being called here, which ties the start
  // of playback to the closing of the dialog. The refusal below passes its own callback in the
  // same way, and does not touch onAccept.
  const accept = (sources: readonly EmbedPlayerSource[]) => {
    for (const each of sources) setChoice(each, 'show')
    control.close(onAccept)
  }
  return (
    <Dialog.Outer control={control} nativeOptions={{preventExpansion: true}}>
      <Dialog.Handle />
      <Dialog.ScrollableInner label={t`Media from other sites`}>
        <View style={[a.gap_sm, a.pb_xl]}>
          <H3>{t`Play it here?`}</H3>
          <P style={atoms.text_contrast_high}>
            {t`This comes from ${site}. When it plays inside the app, ${site} can learn that you are watching. Nothing is loaded before you say so.`}
          </P>
        </View>
        <View style={a.gap_sm}>
          <Button
            label={t`Play from ${site}`}
            color="primary"
            size="large"
            onPress={() => accept([source])}
          >
            <ButtonText>{t`Play from ${site}`}</ButtonText>
          </Button>
          <Button
            label={t`Play from every site`}
            color="secondary"
            size="large"
            onPress={() => accept(embedPlayerSources)}
          >
            <ButtonText>{t`Play from every site`}</ButtonText>
          </Button>
          <Button
            label={t`Don’t play it here`}
            color="secondary"
            size="large"
            onPress={() => control.close(() => setChoice(source, 'hide'))}
          >
            <ButtonText>{t`Don’t play it here`}</ButtonText>
          </Button>
        </View>
      </Dialog.ScrollableInner>
    </Dialog.Outer>
  )
}
