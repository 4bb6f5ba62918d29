/*
 * Shows a title and, where there is one, a detail about the shop's figures in a dialog that the
 * caller opens through its control. The figures are read inside the dialog, whose contents pass
 * from a loading row to either an error with a retry or the words. The close button stands below
 * them in each of these states.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {useReading} from '@/components/kit/reading'
import {LoadError} from '@/components/List/LoadError'
import {Loading} from '@/components/studio-kit/Loading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {getBriefing} from '@/lib/studio/briefing'
import {useBriefingFigures} from '@/state/studio/briefing'

/** How the shop stands, in short. */
export const BriefingSheet = ({control}: {control: Dialog.DialogControl}) => (
  <Dialog.Outer control={control} testID="briefingSheet" nativeOptions={{preventExpansion: true}}>
    <Dialog.Handle />
    <Briefing />
  </Dialog.Outer>
)

/**
 * The dialog context is read in a component of its own, below the outer dialog, because the one
 * that draws the outer dialog is not yet inside that context.
 */
function Briefing() {
  const {t} = useLingui()
  const {close} = Dialog.useDialogContext()
  return (
    <Dialog.ScrollableInner label={t`In short`}>
      <View style={a.gap_xl}>
        <Words />
        <Button label={t`Close`} color="secondary" size="large" onPress={() => close()}>
          <ButtonText>{t`Close`}</ButtonText>
        </Button>
      </View>
    </Dialog.ScrollableInner>
  )
}

function Words() {
  const {t, i18n} = useLingui()
  const {textStart} = useReading()
  const {text_contrast_medium} = useTheme().atoms
  const {isKnown, isError, refetch, summary, currency} = useBriefingFigures()
  // Both early returns come before the briefing is built, so it is made only from figures that are
  // known and did not fail.
  if (!isKnown) return <Loading rows={1} subtitle />
  if (isError) {
    return (
      <LoadError
        variant="row"
        sentence={t`Your figures could not be loaded.`}
        onRetry={() => void refetch()}
      />
    )
  }
  // The translating function is passed on by itself, and without the bind it would lose the object
  // it is called on.
  const {title, detail} = getBriefing(summary, i18n._.bind(i18n), currency)
  return (
    <View style={a.gap_xs}>
      <Text accessibilityRole="header" style={[a.text_xl, a.font_bold, textStart]}>
        {title}
      </Text>
      {detail && <Text style={[a.text_md, textStart, text_contrast_medium]}>{detail}</Text>}
    </View>
  )
}
