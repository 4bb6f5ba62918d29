import {draftForKind, type ProjectDraft, readyToLeave, stepsFor} from '@/lib/business/draft/draft'
import {type RoomWords, withPlaceKind} from '@/lib/business/draft/playbook'
import {
  type BusinessQuestion,
  nextQuestion,
  questionOf,
  stepOf,
} from '@/lib/business/draft/questions'
import {getBusiness, setBusinessDraft} from '@/state/business/business'
import {keepDraft} from '@/state/business/drafts/kept'
import type {Wizard} from '@/state/business/make/wizard'
import {currentAccount} from '@/state/session/current-account'
import {getFailedPlaybook, loadPlaybook} from './playbook'

type Change = (draft: ProjectDraft) => ProjectDraft

/** Changes the new business, and keeps it as the questions in the sheet do. `ask` says what comes next. */
export function answerBusiness(change: Change, ask?: (draft: ProjectDraft) => BusinessQuestion) {
  const before = getBusiness()
  const draft = change(before.draft)
  const question = ask ? ask(draft) : before.editing
  setBusinessDraft(() => draft, question)
  const at = stepsFor(draft.kind).indexOf(stepOf(question, draft.kind))
  keepDraft(currentAccount.get()?.did, Math.max(0, at), draft)
}

export const openQuestion = (question: BusinessQuestion) =>
  setBusinessDraft(draft => draft, question)

/** The questions of the sheet as the tab asks them: one at a time, below the sentence. */
export function tabWizard(words: RoomWords): Omit<Wizard, 'now' | 'set' | 'leave'> {
  return {
    answer: change => answerBusiness(change),
    pickKind(kind) {
      const draft = draftForKind(getBusiness().draft, kind)
      // A kind alone is not worth keeping.
      setBusinessDraft(() => draft, nextQuestion(draft, 'what'))
    },
    pickPlaceKind: placeKind =>
      answerBusiness(
        draft => withPlaceKind(draft, placeKind, words),
        draft => nextQuestion(draft, 'type'),
      ),
    pickPlaybook(playbook) {
      const {draft} = getBusiness()
      const isSame = draft.playbook === playbook && !draft.ownOffers
      const isOther = !isSame || getFailedPlaybook() === playbook
      answerBusiness(
        // What another playbook offers is not in this one.
        draft => (isOther ? {...draft, playbook, offers: [], ownOffers: false} : draft),
        draft => nextQuestion(draft, 'type'),
      )
      if (isOther) void loadPlaybook(playbook, words)
    },
    reload() {
      const playbook = getFailedPlaybook()
      if (playbook) void loadPlaybook(playbook, words)
    },
    resume: ({draft}) => setBusinessDraft(() => draft, nextQuestion(draft)),
    goTo: at => openQuestion(questionOf(stepsFor(getBusiness().draft.kind)[at] ?? 'kind')),
    next() {
      const {draft, editing} = getBusiness()
      if (!readyToLeave(stepOf(editing, draft.kind), draft)) return
      openQuestion(nextQuestion(draft, editing))
    },
    back: () => false,
  }
}
