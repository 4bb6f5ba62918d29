import {useLingui} from '@lingui/react/macro'
import {useEffect, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {useStore} from '@/base/store'
import {ScreenTransition, useJustCame} from '@/components/forms/ScreenTransition'
import {TimesLarge_Stroke2_Corner0_Rounded as Close} from '@/components/icons/TimesLarge'
import {useSheetAction, useSheetGrow, useSheetHead} from '@/components/MirvakSheet'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {readyToLeave} from '@/lib/business/draft/draft'
import {useIsPicking} from '@/platform/picking'
import {going} from '@/state/business/make/going'
import {createWizard, progressOf, stepOf, type Wizard} from '@/state/business/make/wizard'
import {reopenAfterSignIn} from '@/state/business/open'
import {useRequireAuth, useSession} from '@/state/session'
import {closePlusSheet, type PlusRoute, setPlusBackGuard} from '@/state/shell/plus-sheet/plus-store'
import {Made} from './Made'
import {Making} from './Making'
import {Question} from './Question'
import {TooYoung, useIsTooYoung} from './TooYoung'
import {useMakeProject} from './useMakeProject'
import {useShownCurrency} from './useShownCurrency'
import {WizardFoot} from './WizardFoot'
import {usePlaceRoomWords} from './words'

/** The page of the plus sheet that sets a new business up. */
export function NewProjectWizard({route, isTop}: {route: PlusRoute; isTop: boolean}) {
  const {t} = useLingui()
  const {grow} = useSheetGrow()
  useEffect(grow, [grow])
  useSheetHead(t`New business`)

  const did = useSession().currentAccount?.did
  const words = usePlaceRoomWords()
  const [wizard] = useState(() => {
    const {draft, made} = going.get() ?? {}
    const seed = route.name === 'new-project' ? route.seed : undefined
    return createWizard(did, words, made ? seed : (draft ?? seed))
  })
  useEffect(
    () => () => {
      wizard.leave()
      // What was made is told once.
      if (going.get()?.made) going.set(null)
    },
    [wizard],
  )

  const now = going.useValue()
  if (!now) return <Questions wizard={wizard} isTop={isTop} />
  const {made, draft} = now
  return made ? (
    <Made made={made} draft={draft} />
  ) : (
    <Making name={draft.name.trim()} kind={draft.kind} />
  )
}

function Questions({wizard, isTop}: {wizard: Wizard; isTop: boolean}) {
  const {t} = useLingui()
  const state = useStore(wizard.now)
  const {draft, at, isBack} = state
  const step = stepOf(state)
  const make = useMakeProject()
  const {hasSession} = useSession()
  const requireAuth = useRequireAuth()
  const justCame = useJustCame(at)
  const {isReady} = useShownCurrency(draft, wizard.set)
  const isPicking = useIsPicking()

  const isTooYoung = useIsTooYoung(draft.kind) && at > 0

  useWaysOut(wizard, isTop && at > 0)

  const isLast = step === 'review'
  const goOn = () => {
    if (!isLast) return wizard.next()
    if (isPicking) return Toast.show(t`The photos are still on their way.`)
    if (!hasSession) reopenAfterSignIn(draft.kind)
    requireAuth(() => void make(draft))
  }
  const label = isLast ? t`Make it` : step === 'photo' && !draft.cover ? t`Skip` : t`Next`
  return (
    <View style={a.flex_1}>
      <ScreenTransition key={step} direction={isBack ? 'Backward' : 'Forward'} style={a.flex_1}>
        {isTooYoung ? (
          <TooYoung />
        ) : (
          <Question {...state} step={step} loading={state.loading || !isReady} wizard={wizard} />
        )}
      </ScreenTransition>
      {at > 0 && !isTooYoung && (
        <View style={[styles.foot, justCame && a.pointer_events_none]}>
          <WizardFoot
            {...progressOf(state)}
            label={label}
            disabled={!readyToLeave(step, draft)}
            onPress={goOn}
          />
        </View>
      )}
    </View>
  )
}

/** The sheet's way back leads to the question before; its way out then stands at the other end. */
function useWaysOut(wizard: Wizard, isDeep: boolean) {
  const {t} = useLingui()
  useEffect(() => {
    if (!isDeep) return
    setPlusBackGuard(wizard.back)
    return () => setPlusBackGuard(null)
  }, [wizard, isDeep])
  const close = {icon: Close, label: t`Close`, hint: t`Your answers are kept`}
  useSheetAction(isDeep ? {...close, testID: 'wizardClose', onPress: closePlusSheet} : null)
}

const styles = StyleSheet.create({
  foot: {position: 'absolute', left: 0, right: 0, bottom: 0, pointerEvents: 'box-none'},
})
