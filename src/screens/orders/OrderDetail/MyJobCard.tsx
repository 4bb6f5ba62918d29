import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {attempt} from '@/base/attempt'
import {useOnce} from '@/base/useOnce'
import {Button, ButtonText} from '@/components/Button/Button'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {textOf} from '@/lib/errors/texts'
import {jobTitle} from '@/lib/notifications/own-texts'
import {bringsCash} from '@/lib/orders/cash'
import type {Job} from '@/lib/team/api/jobs'
import {useHaptics} from '@/state/preferences/useHaptics'
import {askFirst} from '@/state/shell/ask-first'
import {
  useAcceptJobMutation,
  useCompleteJobMutation,
  useHandBackJobMutation,
} from '@/state/team/queries/jobs'

/** What stood on a button before it moved gets no second tap. */
const RESTS_MS = 700

/** What the user was given to do on the order, until it is done or handed back. */
export function MyJobCard({job}: {job: Job}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row} = useReading()
  const playHaptic = useHaptics()
  const {isBusy, once} = useOnce({rests: RESTS_MS})
  const accept = useAcceptJobMutation()
  const complete = useCompleteJobMutation()
  const handBack = useHandBackJobMutation()
  const {id, orderId, duty, status} = job
  const isNew = status === 'assigned'

  const tell = (error: unknown) =>
    Toast.showError(error, textOf(error, t`That did not work. Please try again.`))
  const say = (done: string) => Toast.show(done, {type: 'success'})

  const finish = async () => {
    const isSure = await askFirst({
      title: t`Is it done?`,
      message: bringsCash(job)
        ? t`The order is paid in cash. The owner will then say whether the money has arrived.`
        : t`The owner sees it at once.`,
      no: t`Not yet`,
      yes: t`Yes, it is done`,
    })
    if (!isSure) return
    playHaptic('Medium')
    await attempt(async () => {
      const answer = await complete.mutateAsync({jobId: id, orderId})
      say(
        (answer?.awaitingCashConfirmation ?? bringsCash(job))
          ? t`Done. The owner still has to confirm the cash.`
          : t`Done. Thank you!`,
      )
    }, tell)
  }
  const giveBack = async () => {
    const isSure = await askFirst({
      title: t`Hand the job back?`,
      message: t`The shop then has to find somebody else.`,
      no: t`Keep it`,
      yes: t`Hand back`,
      isDestructive: true,
    })
    if (!isSure) return
    await handBack.mutateAsync({jobId: id}).then(() => say(t`You handed the job back`), tell)
  }
  const take = () => accept.mutateAsync(id).then(() => say(t`The job is yours`), tell)

  return (
    <View
      testID={`myJob-${id}`}
      style={[a.p_lg, a.gap_md, atoms.bg_contrast_25, {borderRadius: 18}]}
    >
      <View style={a.gap_2xs}>
        <Text accessibilityRole="header" style={[a.text_lg, a.font_semi_bold]}>
          {jobTitle(duty, t)}
        </Text>
        <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
          {isNew ? t`It is waiting for your answer` : t`You said yes`}
        </Text>
      </View>
      <View style={[row, a.flex_wrap, a.gap_sm]}>
        <Button
          testID={isNew ? 'acceptJob' : 'completeJob'}
          label={isNew ? t`Accept` : t`It is done`}
          size="small"
          color="primary"
          disabled={isBusy}
          onPress={() => once(isNew ? take : finish)}
        >
          <ButtonText>{isNew ? t`Accept` : t`It is done`}</ButtonText>
        </Button>
        <Button
          testID="handBackJob"
          label={t`Hand back`}
          size="small"
          color="secondary"
          disabled={isBusy}
          onPress={() => once(giveBack)}
        >
          <ButtonText>{t`Hand back`}</ButtonText>
        </Button>
      </View>
    </View>
  )
}
