import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {PLACED, useOnce} from '@/base/useOnce'
import {Still} from '@/components/forms/Still'
import {
  SheetButton,
  SheetField,
  SheetGroup,
  SheetHead,
  SheetRow,
  SheetScroll,
  SheetSectionTitle,
} from '@/components/MirvakSheet'
import * as Toast from '@/components/Toast'
import {LONGEST_GOAL_COINS, LONGEST_GOAL_TITLE} from '@/lib/live/limits'
import {coinsOf} from '@/lib/live/polls'
import {inReadingOrder} from '@/lib/strings/reading-order'
import {
  useCreateGoalMutation,
  useGoalsQuery,
  useRemoveGoalMutation,
} from '@/state/live/queries/polls'
import type {ToolPageProps} from './pages'

export function GoalPage({streamId, onClose}: ToolPageProps) {
  const {t} = useLingui()
  const [title, setTitle] = useState('')
  const [target, setTarget] = useState('')
  const {isBusy, once} = useOnce()
  const {mutateAsync} = useCreateGoalMutation()
  const targetCoins = coinsOf(target)

  const set = async () => {
    try {
      await mutateAsync({streamId, title: title.trim(), targetCoins})
      return PLACED
    } catch (error) {
      Toast.showError(error, t`The goal could not be set.`)
    }
  }
  return (
    <SheetScroll
      foot={
        <SheetButton
          tone="strong"
          testID="goalSet"
          label={t`Set the goal`}
          disabled={!title.trim() || targetCoins <= 0 || isBusy}
          onPress={() => once(set, onClose)}
        />
      }
    >
      <SheetHead title={t`Goal`} />
      <Still isOn={isBusy}>
        <SheetField
          autoFocus
          testID="goalTitle"
          label={t`What for`}
          placeholder={t`A new microphone`}
          maxLength={LONGEST_GOAL_TITLE}
          value={title}
          onChangeText={setTitle}
        />
        <SheetField
          testID="goalCoins"
          label={t`Coins`}
          placeholder="1000"
          keyboardType="number-pad"
          maxLength={LONGEST_GOAL_COINS}
          value={target}
          onChangeText={setTarget}
        />
      </Still>
      <OpenGoals streamId={streamId} />
    </SheetScroll>
  )
}

function OpenGoals({streamId}: {streamId: string}) {
  const {t} = useLingui()
  const {data: goals = []} = useGoalsQuery(streamId)
  const {mutateAsync} = useRemoveGoalMutation()
  const {isBusy, once} = useOnce()
  const open = goals.filter(({completed}) => !completed)
  if (!open.length) return null
  const remove = async (goalId: string) => {
    try {
      await mutateAsync({streamId, goalId})
    } catch (error) {
      Toast.showError(error, t`The goal could not be removed.`)
    }
  }
  return (
    <>
      <SheetSectionTitle title={t`Running goals`} />
      <SheetGroup>
        {open.map(({id, title, currentCoins, targetCoins}) => (
          <SheetRow
            key={id}
            testID={`goal-${id}`}
            label={title}
            value={inReadingOrder(`${currentCoins} / ${targetCoins}`)}
            note={t`Tap to remove it`}
            chevron={false}
            disabled={isBusy}
            onPress={() => once(() => remove(id))}
          />
        ))}
      </SheetGroup>
    </>
  )
}
