import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {useReading} from '@/components/kit/reading'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {timeout} from '@/lib/async/wait'
import {
  useAcceptJobMutation,
  useHandBackJobMutation,
  useMyJobsQuery,
} from '@/state/team/queries/jobs'

const SECOND_TAP_MS = 700

interface Props {
  jobId: string
  isBusy: boolean
  once: (act: () => Promise<unknown>) => void
  onDone: () => void
}

/** What can be answered to a job, for as long as it waits for an answer or is being done. */
export function JobActions({jobId, isBusy, once, onDone}: Props) {
  const {t} = useLingui()
  const {row} = useReading()
  const {data, refetch} = useMyJobsQuery()
  const {mutateAsync: accept} = useAcceptJobMutation()
  const {mutateAsync: handBack} = useHandBackJobMutation()
  const status = data?.find(({id}) => id === jobId)?.status
  if (status !== 'assigned' && status !== 'accepted') return null

  const answer = (send: () => Promise<unknown>, done: string) =>
    once(async () => {
      try {
        await send()
        onDone()
        Toast.show(done, {type: 'success'})
      } catch (error) {
        Toast.showError(error)
      }
      // "Hand back" moves to where "Accept" was: the second of two taps must not reach it.
      await refetch({cancelRefetch: false})
      await timeout(SECOND_TAP_MS)
    })
  return (
    <View style={[row, a.gap_sm, a.pt_xs]}>
      {status === 'assigned' && (
        <Button
          label={t`Accept`}
          size="small"
          color="primary"
          disabled={isBusy}
          onPress={() => answer(() => accept(jobId), t`The job is yours`)}
        >
          <ButtonText>{t`Accept`}</ButtonText>
        </Button>
      )}
      <Button
        label={t`Hand back`}
        size="small"
        color="secondary"
        disabled={isBusy}
        onPress={() => answer(() => handBack({jobId}), t`You handed the job back`)}
      >
        <ButtonText>{t`Hand back`}</ButtonText>
      </Button>
    </View>
  )
}
