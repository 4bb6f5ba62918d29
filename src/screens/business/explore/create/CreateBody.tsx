import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {SHEET, SheetButton} from '@/components/MirvakSheet'
import * as Toast from '@/components/Toast'
import {readyToLeave} from '@/lib/business/draft/draft'
import {canBeMade, stepOf} from '@/lib/business/draft/questions'
import {useIsPicking} from '@/platform/picking'
import {BareQuestion} from '@/screens/business/NewProject/bare'
import {Making} from '@/screens/business/NewProject/Making'
import {Question} from '@/screens/business/NewProject/Question'
import {TooYoung, useIsTooYoung} from '@/screens/business/NewProject/TooYoung'
import {useMakeProject} from '@/screens/business/NewProject/useMakeProject'
import {useShownCurrency} from '@/screens/business/NewProject/useShownCurrency'
import {usePlaceRoomWords} from '@/screens/business/NewProject/words'
import {
  getBusiness,
  openBusinessStatus,
  setBusinessDraft,
  useBusiness,
} from '@/state/business/business'
import {going} from '@/state/business/make/going'
import {tabWizard} from '@/state/business/make/one-line'
import {useDraftDefaults, useFailedPlaybook} from '@/state/business/make/playbook'
import {reopenAfterSignIn} from '@/state/business/open'
import {useRequireAuth, useSession} from '@/state/session'

/** The answers to the question that is open, and the way to make the business. */
export function CreateBody() {
  const {t} = useLingui()
  const {draft, editing, loading} = useBusiness()
  const words = usePlaceRoomWords()
  const wizard = tabWizard(words)
  const failed = useFailedPlaybook()
  const {isReady} = useShownCurrency(draft, setBusinessDraft)
  useDraftDefaults(words)
  const make = useMake()
  const isPicking = useIsPicking()

  const isTooYoung = useIsTooYoung(draft.kind)

  const now = going.useValue()
  if (now && !now.made) return <Making name={now.draft.name.trim()} kind={now.draft.kind} />
  const step = stepOf(editing, draft.kind)
  if (isTooYoung && step !== 'kind')
    return (
      <BareQuestion value={true}>
        <TooYoung />
      </BareQuestion>
    )
  const isWhole = canBeMade(draft)
  const question = (
    <BareQuestion value={true}>
      <Question
        key={step}
        step={step}
        draft={draft}
        loading={loading || !isReady}
        failed={failed}
        wizard={wizard}
      />
    </BareQuestion>
  )
  const makeIt = isWhole && (
    <SheetButton
      testID="businessMake"
      tone="strong"
      label={t`Make it`}
      hint={t`Sets the business up as the sentence says`}
      onPress={() => (isPicking ? Toast.show(t`The photos are still on their way.`) : make())}
    />
  )
  // A choice goes on by itself.
  const goesOn = step !== 'kind' && step !== 'type' && step !== 'review'
  return (
    <View testID="businessCreate" style={styles.page}>
      {step === 'review' && makeIt}
      {question}
      {goesOn && (
        <View style={styles.ways}>
          <SheetButton
            testID="businessNext"
            tone={isWhole ? 'quiet' : 'strong'}
            label={t`Next`}
            hint={t`Continues to the next question`}
            disabled={!readyToLeave(step, draft)}
            onPress={wizard.next}
          />
          {makeIt}
        </View>
      )}
    </View>
  )
}

/** Makes the business, and shows it where it was made. */
function useMake() {
  const make = useMakeProject()
  const {hasSession} = useSession()
  const requireAuth = useRequireAuth()
  return () => {
    const {draft} = getBusiness()
    if (!hasSession) reopenAfterSignIn(draft.kind)
    requireAuth(async () => {
      const project = await make(draft)
      if (project && getBusiness().mode === 'create') openBusinessStatus(project.id)
    })
  }
}

const styles = StyleSheet.create({
  page: {paddingTop: 8, gap: 14},
  ways: {gap: SHEET.BUTTON_TOP},
})
