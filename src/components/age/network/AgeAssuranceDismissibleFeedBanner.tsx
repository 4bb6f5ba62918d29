/*
 * Puts a strip into the feed that says something is hidden and offers to begin an age check.
 * Whether it shows, and what sending it away does, is decided by the shared banner state, while
 * the strip itself only draws and reports presses. The dialog is held one level above the strip,
 * so the two can come and go independently.
 */
import {Trans, useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonIcon} from '@/components/Button/Button'
import {ShieldCheck_Stroke2_Corner0_Rounded as ShieldCheck} from '@/components/icons/ShieldCheck'
import {TimesLarge_Stroke2_Corner0_Rounded as Times} from '@/components/icons/TimesLarge'
import {useRow} from '@/components/kit/row'
import {createStaticClick, InlineLinkText} from '@/components/Link/Link'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {MIRVAK_AGE_POLICY} from '@/lib/age/policy'
import {useInternalState} from '@/state/age/feed-banner'
import {AgeAssuranceInitDialog, useDialogControl} from './AgeAssuranceInitDialog'
import {useAgeAssuranceCopy} from './copy'

/** Tells in the feed that something is hidden there, until it is sent away. */
export const AgeAssuranceDismissibleFeedBanner = () => (MIRVAK_AGE_POLICY ? null : <Banner />)

function Banner() {
  const {visible, close} = useInternalState()
  // The control belongs here and not in the strip: were it there, hiding the strip would take the
  // open dialog along, and with it the message that the e-mail is on its way.
  const control = useDialogControl()
  return (
    <>
      {visible && <Strip onStart={() => control.open()} onClose={close} />}
      {/* It outlives the banner, which goes as soon as a check has begun. */}
      <AgeAssuranceInitDialog control={control} />
    </>
  )
}

/**
 * Keeps no state of its own. The link in the text calls `onStart` and the round button calls
 * `onClose`, so beginning a check and sending the strip away remain separate acts.
 */
function Strip({onStart, onClose}: {onStart: () => void; onClose: () => void}) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const row = useRow()
  const {banner} = useAgeAssuranceCopy()
  return (
    <View
      style={[
        row,
        a.align_center,
        a.gap_md,
        a.px_lg,
        a.py_sm,
        {backgroundColor: palette.primary_50},
      ]}
    >
      <ShieldCheck size="md" fill={palette.primary_600} />
      <Text style={[a.flex_1, a.text_sm, a.leading_snug, atoms.text]}>
        {banner}{' '}
        <InlineLinkText
          {...createStaticClick(onStart)}
          label={t`Confirm your age`}
          style={[a.text_sm, a.font_semi_bold, {color: palette.primary_600}]}
        >
          <Trans>Confirm now</Trans>
        </InlineLinkText>
      </Text>
      <Button
        label={t`Don’t show this again`}
        size="small"
        variant="ghost"
        color="secondary"
        shape="round"
        onPress={onClose}
      >
        <ButtonIcon icon={Times} />
      </Button>
    </View>
  )
}
