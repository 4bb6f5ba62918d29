import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {CircleCheck_Stroke2_Corner0_Rounded as CircleCheck} from '@/components/icons/CircleCheck'
import {useReading} from '@/components/kit/reading'
import {AppealWords} from '@/components/moderation/AppealWords'
import {AskMirvakStill} from '@/components/star/drawing'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useStatusColors, useTheme} from '@/components/theme'
import {logger} from '@/logger'
import {useAppealAccount} from '@/state/moderation/account-appeal'
import {useSessionApi} from '@/state/session'
import {Frame} from './Frame'

/** What an account sees that the moderators took down. It can ask them to look again. */
export function Takendown() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {success} = useStatusColors()
  const reading = useReading()
  const {logoutCurrentAccount} = useSessionApi()
  const {mutateAsync: appeal, isSuccess: isSent} = useAppealAccount()
  const dialog = Dialog.useDialogControl()
  const title = t`Appeal this decision`
  return (
    <Frame
      testID="takendown"
      footer={
        <>
          {!isSent && (
            <Button label={title} size="large" color="primary" onPress={dialog.open}>
              <ButtonText>{title}</ButtonText>
            </Button>
          )}
          <Button
            label={t`Sign out`}
            size="large"
            color="secondary"
            onPress={() => logoutCurrentAccount('Takendown')}
          >
            <ButtonText>{t`Sign out`}</ButtonText>
          </Button>
        </>
      }
    >
      <View style={a.align_center}>
        <AskMirvakStill size={72} />
      </View>
      <View style={a.gap_sm}>
        <Text accessibilityRole="header" style={[a.text_3xl, a.font_bold, a.text_center]}>
          {t`Your account was taken down`}
        </Text>
        <Text style={[a.text_md, a.text_center, atoms.text_contrast_medium]}>
          {t`The moderators decided that it breaks the rules. Nobody can see it, and it can’t be used for now.`}
        </Text>
      </View>
      {isSent && (
        <View
          accessibilityLiveRegion="polite"
          style={[reading.row, a.align_center, a.justify_center, a.gap_sm]}
        >
          <CircleCheck size="md" style={{color: success}} />
          <Text style={[a.text_md, a.font_semi_bold]}>{t`The moderators have your appeal.`}</Text>
        </View>
      )}
      <Dialog.Outer control={dialog} nativeOptions={{preventExpansion: true}}>
        <Dialog.Handle />
        <Dialog.ScrollableInner label={title}>
          <AppealWords
            about="account"
            title={title}
            note={t`The moderators will read what you write.`}
            label={t`Why this decision is wrong`}
            placeholder={t`Why is this decision wrong?`}
            send={reason => appeal(reason.trim())}
            onFailed={error => {
              logger.error('Failed to appeal a takedown', {safeMessage: error.message})
              Toast.showError(error, t`Your appeal could not be sent. Please try again.`)
            }}
          />
        </Dialog.ScrollableInner>
      </Dialog.Outer>
    </Frame>
  )
}
