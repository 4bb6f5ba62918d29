import {useLingui} from '@lingui/react/macro'
import {StackActions} from '@react-navigation/native'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {H3, P} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {navigationRef} from '@/state/shell/navigation/ref'
import {type ShownCause, useModerationCauseDescription} from './cause-description'

interface Props {
  control: Dialog.DialogControl
  cause: ShownCause
}

/** Explains why something is covered or marked, and who says so. */
export function ModerationDetailsDialog(props: Props) {
  return (
    <Dialog.Outer control={props.control} nativeOptions={{preventExpansion: true}}>
      <Dialog.Handle />
      <Explanation {...props} />
    </Dialog.Outer>
  )
}

function Explanation({control, cause}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {icon: Icon, name, description, source, sourceDid} = useModerationCauseDescription(cause)

  const openLabeler = () =>
    control.close(() => navigationRef.dispatch(StackActions.push('Profile', {name: sourceDid})))
  return (
    <Dialog.ScrollableInner label={name}>
      <View style={[a.align_center, a.gap_md, a.pb_xl]}>
        <Icon size="2xl" style={atoms.text_contrast_medium} />
        <H3 style={a.text_center}>{name}</H3>
        <P style={[a.text_center, atoms.text_contrast_high]}>{description}</P>
        {source && (
          <P style={[a.text_sm, a.text_center, atoms.text_contrast_medium]}>
            {t`Labelled by ${source}`}
          </P>
        )}
      </View>
      <View style={a.gap_sm}>
        {sourceDid && (
          <Button
            label={t`About this moderation service`}
            color="secondary"
            size="large"
            onPress={openLabeler}
          >
            <ButtonText>{t`About this moderation service`}</ButtonText>
          </Button>
        )}
        <Button label={t`Done`} color="primary" size="large" onPress={() => control.close()}>
          <ButtonText>{t`Done`}</ButtonText>
        </Button>
      </View>
    </Dialog.ScrollableInner>
  )
}
