import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {ArrowRotateClockwise_Stroke2_Corner0_Rounded as Again} from '@/components/icons/ArrowRotateClockwise'
import {Warning_Stroke2_Corner0_Rounded as Warning} from '@/components/icons/Warning'
import {
  SHEET,
  SheetButton,
  SheetGroup,
  SheetNoteText,
  SheetRow,
  SheetSectionTitle,
} from '@/components/MirvakSheet'
import * as Toast from '@/components/Toast'
import type {ProjectDraft} from '@/lib/business/draft/draft'
import {isKitchen} from '@/lib/business/kind'
import {planOf, type SetupStep} from '@/lib/business/setup/plan'
import {openBusinessStatus} from '@/state/business/business'
import {going} from '@/state/business/make/going'
import {type MadeProject, useRetryProjectSetup} from '@/state/business/make/make'
import {useProjectsQuery} from '@/state/business/queries/projects'
import {useFoodSettingsQuery} from '@/state/food/queries/settings'
import {openExplore} from '@/state/home/explore/open'
import {BUSINESS} from '@/state/home/explore/tabs'
import {useHaptics} from '@/state/preferences/useHaptics'
import {closePlusSheet} from '@/state/shell/plus-sheet/plus-store'
import {Ask} from './Ask'
import {RETRY_FAILED} from './offer-retry'
import {PreviewCard} from './pieces/PreviewCard'
import {useShareBusiness} from './useShareBusiness'

interface Props {
  made: MadeProject
  draft: ProjectDraft
}

/** The business stands: what was made, what was not, and where to go from here. */
export function Made({made, draft}: Props) {
  const {t} = useLingui()
  const share = useShareBusiness(made.project)
  const {name, kind, placeKind, cover, place} = draft
  const title = name.trim()
  // As it was asked with the name: the one that was made now has no say in it.
  const {data: settings} = useFoodSettingsQuery(kind === 'food')
  const {data: projects = []} = useProjectsQuery(kind === 'food')
  const [hadKitchen] = useState(
    kind === 'food' &&
      settings?.exists === true &&
      projects.some(project => project.id !== made.project.id && isKitchen(project)),
  )
  const whatWasMade = useWhatWasMade(made, draft)
  const isWhole = !made.failed.includes('store') && !made.failed.includes('setup')
  const isTooYoung = made.ageRefusal === 'young'
  const opened = sells(draft) && !hadKitchen ? t`${title} is open` : t`${title} is ready`
  return (
    <Ask
      question={
        isTooYoung
          ? t`Selling is for people aged 18 and over.`.replace(/\.$/, '')
          : isWhole
            ? opened
            : t`${title} is almost there`
      }
      note={
        !isWhole
          ? t`A part of it could not be set up.`
          : hadKitchen
            ? t`You have one kitchen here already. A second one needs an account of its own.`
            : whatWasMade
      }
      footRoom={false}
    >
      <PreviewCard name={name} kind={kind} placeKind={placeKind} cover={cover} city={place?.city} />
      {made.failed.length > 0 && <Missing made={made} draft={draft} />}
      <View style={styles.ways}>
        <SheetButton
          tone="strong"
          testID="wizardOpen"
          label={t`Open it`}
          hint={t`Shows how it does and what to do next`}
          onPress={() => {
            closePlusSheet()
            openBusinessStatus(made.project.id)
            openExplore(BUSINESS)
          }}
        />
        {share && (
          <SheetButton
            testID="wizardShare"
            label={t`Share`}
            hint={t`Shares its address`}
            onPress={share}
          />
        )}
      </View>
    </Ask>
  )
}

const sells = (draft: ProjectDraft) => planOf(draft).includes('store')

function useWhatWasMade({rooms, services}: MadeProject, draft: ProjectDraft) {
  const {t} = useLingui()
  const {kind} = draft
  if (kind === 'stay' && rooms)
    return t`${plural(rooms, {
      one: 'Guests can book # room from now on.',
      other: 'Guests can book # rooms from now on.',
    })}`
  if (kind === 'services' && services)
    return t`${plural(services, {
      one: 'People can book # service from now on.',
      other: 'People can book # services from now on.',
    })}`
  return sells(draft)
    ? t`Now add what you offer, so that people can find it.`
    : t`Its web page is still a draft. Once you publish it, everybody can read it.`
}

function useStepWords(): Record<SetupStep, string> {
  const {t} = useLingui()
  return {
    store: t`Its shop`,
    setup: t`What it offers, with prices`,
    posts: t`Your posts on its page`,
    details: t`Its photo and address`,
  }
}

function Missing({made, draft}: Props) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const words = useStepWords()
  const {isBusy, once} = useOnce()
  const {mutateAsync: retry} = useRetryProjectSetup()
  const tryAgain = async () => {
    haptic('Light')
    try {
      const again = await retry({made, draft})
      if (going.get()?.made === made) going.set({draft, made: again})
      if (again.failed.length) Toast.show(t`Some of it still did not go through.`, {type: 'error'})
    } catch (error) {
      Toast.showError(error, t(RETRY_FAILED))
    }
  }
  return (
    <View testID="wizardMissing">
      <SheetSectionTitle title={t`Not done yet`} />
      {made.ageRefusal === 'unknown' && (
        <SheetNoteText>
          {t`Only adults can open a shop. Tell us when you were born, and we’ll carry on.`}
        </SheetNoteText>
      )}
      <SheetGroup>
        {made.failed.map(step => (
          <SheetRow key={step} icon={Warning} label={words[step]} />
        ))}
        {made.ageRefusal !== 'young' && (
          <SheetRow
            testID="wizardTryAgain"
            icon={Again}
            label={isBusy ? t`Trying…` : t`Try again`}
            hint={t`Runs these parts once more`}
            chevron={false}
            disabled={isBusy}
            onPress={() => once(tryAgain)}
          />
        )}
      </SheetGroup>
    </View>
  )
}

const styles = StyleSheet.create({
  ways: {gap: SHEET.BUTTON_TOP, paddingTop: 12},
})
