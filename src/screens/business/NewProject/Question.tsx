import type {ProjectDraft, WizardStep} from '@/lib/business/draft/draft'
import {stepsFor} from '@/lib/business/draft/draft'
import {useKeptDrafts} from '@/state/business/drafts/kept'
import type {Wizard} from '@/state/business/make/wizard'
import {AboutStep} from './steps/AboutStep'
import {DoesStep} from './steps/DoesStep'
import {KindStep} from './steps/KindStep'
import {NameStep} from './steps/NameStep'
import {OfferStep} from './steps/OfferStep'
import {OwnOffersStep} from './steps/OwnOffersStep'
import {PhotoStep} from './steps/PhotoStep'
import {PlaceKindStep} from './steps/PlaceKindStep'
import {PlaceStep} from './steps/PlaceStep'
import {ReviewStep} from './steps/ReviewStep'
import {RoomsStep} from './steps/RoomsStep'
import {RulesStep} from './steps/RulesStep'
import {TypeStep} from './steps/TypeStep'

interface Props {
  step: WizardStep
  draft: ProjectDraft
  /** The playbook's rooms or offers are on their way, or could not be loaded. */
  loading: boolean
  failed: string | null
  wizard: Omit<Wizard, 'now' | 'set' | 'leave'>
}

/** What a question of the wizard looks like, and where its answer goes. */
export function Question({step, draft, loading, failed, wizard}: Props) {
  const {kind, placeKind, place} = draft
  const change = (changes: Partial<ProjectDraft>) => wizard.answer(old => ({...old, ...changes}))
  const loads = {
    country: place?.country ?? null,
    loading,
    failed: failed !== null,
    onRetry: wizard.reload,
  }
  switch (step) {
    case 'kind':
      return <Kinds draft={draft} wizard={wizard} />
    case 'type':
      return kind === 'stay' ? (
        <PlaceKindStep chosen={placeKind} onPick={wizard.pickPlaceKind} />
      ) : (
        <TypeStep
          kind={kind}
          chosen={draft.ownOffers ? null : draft.playbook}
          onPick={wizard.pickPlaybook}
        />
      )
    case 'name':
      return (
        <NameStep
          kind={kind}
          placeKind={placeKind}
          city={place?.city}
          value={draft.name}
          onChange={name => change({name})}
          onDone={wizard.next}
        />
      )
    case 'place':
      return (
        <PlaceStep
          kind={kind}
          place={place}
          onChange={next => wizard.answer(old => ({...old, place: next(old.place)}))}
        />
      )
    case 'rooms':
      return (
        <RoomsStep
          {...loads}
          rooms={draft.rooms}
          onChange={rooms => change({rooms, roomsEdited: true})}
        />
      )
    case 'offer':
      return draft.ownOffers ? (
        <OwnOffersStep
          offers={draft.offers}
          country={loads.country}
          onChange={offers => change({offers})}
        />
      ) : (
        <OfferStep {...loads} offers={draft.offers} onChange={offers => change({offers})} />
      )
    case 'rules':
      return <RulesStep {...draft} onChange={change} />
    case 'about':
      return (
        <AboutStep
          value={draft.about}
          onChange={about => change({about})}
          postsHere={draft.postsHere}
          onPostsHere={postsHere => change({postsHere})}
        />
      )
    case 'does':
      return <DoesStep does={draft.does} onChange={does => change({does})} />
    case 'photo':
      return <PhotoStep cover={draft.cover} onChange={cover => change({cover})} />
    case 'review':
      return (
        <ReviewStep
          draft={draft}
          onStep={next => wizard.goTo(stepsFor(kind).indexOf(next), true)}
        />
      )
  }
}

function Kinds({draft, wizard}: Pick<Props, 'draft' | 'wizard'>) {
  const kept = useKeptDrafts().filter(entry => entry.draft.kind !== draft.kind)
  return (
    <KindStep chosen={draft.kind} onPick={wizard.pickKind} kept={kept} onResume={wizard.resume} />
  )
}
