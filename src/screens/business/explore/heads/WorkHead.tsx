/*
 * Looks up one store among the user's workplaces and turns it into a sentence; while the
 * invitation is pending, two answer buttons stand under it. The name, the jobs and the pending
 * state are read from that one entry, so the head draws nothing when the list has no such store.
 * Both answers share one path: a haptic, the gate of useOnce, the mutation, and a toast for
 * success or failure.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {Button, ButtonText} from '@/components/Button/Button'
import {useReading} from '@/components/kit/reading'
import * as Toast from '@/components/Toast'
import {isolated} from '@/lib/strings/text'
import {useAcceptStaffMutation, useDeclineStaffMutation} from '@/state/bookings/queries/staff'
import {openBusinessSwitch} from '@/state/business/business'
import {useWorkplaces, type Workplace} from '@/state/business/pill/workplaces'
import {getExploreTab, leaveBusinessTab} from '@/state/home/explore/tab'
import {BUSINESS} from '@/state/home/explore/tabs'
import {useHaptics} from '@/state/preferences/useHaptics'
import {navigate} from '@/state/shell/navigation/ref'
import {type BusinessModel, BusinessSentence} from '../BusinessSentence'
import {useHasSeveral} from './several'

/** A store where the user helps out, or is asked to. */
export function WorkHead({storeDid}: {storeDid: string}) {
  const {t} = useLingui()
  const hasSeveral = useHasSeveral()
  const place = useWorkplaces().places.find(one => one.storeDid === storeDid)
  // The hooks stand above this return, so their order stays the same when the store appears in the
  // list or drops out of it.
  if (!place) return null
  const {name, avatar, pending, jobs} = place
  const openIt = () => navigate('Store', {sellerDid: storeDid})
  // With another business to go to, a press on the name opens the switch; with this one alone it
  // goes straight to the store.
  const named = {
    label: name || t`a shop`,
    onPress: hasSeveral ? openBusinessSwitch : openIt,
  }
  const count = t`${plural(jobs.length, {one: '# job', other: '# jobs'})}`
  // A pending invitation wins over the jobs: with 3 jobs it is still 'invited' and carries no jobs
  // part. Once it is not pending, 3 jobs give 'jobs' with the label "3 jobs", and an empty list
  // gives 'quiet' with the place alone.
  const model: BusinessModel = {
    shape: pending ? 'invited' : jobs.length ? 'jobs' : 'quiet',
    parts: {place: named, ...(!pending && jobs.length > 0 && {jobs: {label: count}})},
    face: {avatar, name: name.trim()},
  }
  return (
    <View style={styles.head}>
      <BusinessSentence keep model={model} />
      {pending && <Answers place={place} />}
    </View>
  )
}

function Answers({place: {member, name}}: {place: Workplace}) {
  const {t} = useLingui()
  const {row} = useReading()
  const haptic = useHaptics()
  const {isBusy, once} = useOnce()
  const {mutateAsync: accept} = useAcceptStaffMutation()
  const {mutateAsync: decline} = useDeclineStaffMutation()
  const store = name ? isolated(name) : t`the shop`
  // Builds a press handler from a send. A send has to reject for the error toast to show; the
  // lines after its await, such as the success toast, are then skipped.
  const answer = (send: () => Promise<void>) => () => {
    haptic('Light')
    once(() =>
      send().catch(error => Toast.showError(error, t`That did not work. Please try again.`)),
    )
  }
  const onYes = answer(async () => {
    await accept(member.id)
    Toast.show(t`You are on the team of ${store}`, {type: 'success'})
  })
  const onNo = answer(async () => {
    await decline(member.id)
    Toast.show(t`You declined the invitation from ${store}`)
    // Whoever has gone to another tab stays there.
    if (getExploreTab() === BUSINESS) leaveBusinessTab()
  })
  return (
    <View style={[row, styles.answers]}>
      <Button
        testID="workAccept"
        label={t`Accept`}
        color="primary"
        size="small"
        disabled={isBusy}
        onPress={onYes}
      >
        <ButtonText>{t`Accept`}</ButtonText>
      </Button>
      <Button
        testID="workDecline"
        label={t`Decline`}
        color="secondary"
        size="small"
        disabled={isBusy}
        onPress={onNo}
      >
        <ButtonText>{t`Decline`}</ButtonText>
      </Button>
    </View>
  )
}

const styles = StyleSheet.create({
  head: {gap: 14},
  answers: {gap: 8, paddingHorizontal: 20},
})
