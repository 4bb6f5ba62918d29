import type {ProjectKind} from '../kind'
import {draftPriced, type ProjectDraft, readyToLeave, stepsFor, type WizardStep} from './draft'

/** A question of the business tab. The general one, with all answers at a glance, is empty. */
export type BusinessQuestion = 'what' | 'type' | 'name' | 'town' | 'offer' | 'rules' | 'photo' | ''

const QUESTIONS: Record<WizardStep, BusinessQuestion> = {
  kind: 'what',
  type: 'type',
  name: 'name',
  place: 'town',
  rooms: 'offer',
  offer: 'offer',
  about: 'offer',
  does: 'offer',
  rules: 'rules',
  photo: 'photo',
  review: '',
}
export const questionOf = (step: WizardStep) => QUESTIONS[step]

/** The step that a question is for a business of that kind. */
export const stepOf = (question: BusinessQuestion, kind: ProjectKind | null): WizardStep =>
  stepsFor(kind).find(step => QUESTIONS[step] === question) ?? 'kind'

/** Something is said: one may go on without an answer to some of the questions. */
function isAnswered(step: WizardStep, draft: ProjectDraft): boolean {
  switch (step) {
    case 'place':
      return !!draft.place?.city.trim() && readyToLeave(step, draft)
    case 'rooms':
    case 'offer':
      return draftPriced(draft)
    case 'about':
      return !!draft.about.trim()
    case 'does':
      return draft.does.length > 0
    default:
      return readyToLeave(step, draft)
  }
}

/** The first question after `from` that has no answer; then whatever was passed by and can't stay open. */
export function nextQuestion(draft: ProjectDraft, from?: BusinessQuestion): BusinessQuestion {
  const steps = stepsFor(draft.kind).filter(step => step !== 'review')
  const at = from === undefined ? -1 : steps.findIndex(step => QUESTIONS[step] === from)
  const next =
    steps.slice(at + 1).find(step => !isAnswered(step, draft)) ??
    steps.find(step => !readyToLeave(step, draft))
  return next ? QUESTIONS[next] : ''
}

/** Whether the business can be made as it is. */
export const canBeMade = (draft: ProjectDraft) =>
  draft.kind !== null && stepsFor(draft.kind).every(step => readyToLeave(step, draft))

/**
 * The rooms or offers have come: they are asked for, unless somebody still answers what stands before
 * them, whose field would close under their fingers.
 */
export function questionWithOffers(draft: ProjectDraft, open: BusinessQuestion): BusinessQuestion {
  const steps = stepsFor(draft.kind)
  const at = steps.findIndex(step => step === 'rooms' || step === 'offer')
  return at >= 0 && steps.slice(0, at).every(step => isAnswered(step, draft)) ? 'offer' : open
}
