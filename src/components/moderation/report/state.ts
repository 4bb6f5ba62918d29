import type {MessageDescriptor} from '@lingui/core'
import type {LabelerViewDetailed} from '@/atproto/lexicon/labeler'
import {OTHER_REPORT_REASONS} from '@/lib/moderation/report-reasons'

export interface ReportOption {
  title: MessageDescriptor
  reason: string
}

export interface ReportCategory {
  key: string
  title: MessageDescriptor
  description: MessageDescriptor
  options: ReportOption[]
}

export type Labeler = Pick<LabelerViewDetailed, 'creator' | 'reasonTypes'>

export interface ReportState {
  selectedCategory?: ReportCategory
  selectedOption?: ReportOption
  selectedLabeler?: Labeler
  details?: string
  detailsOpen: boolean
  /** 1: the category, 2: the reason, 3: the labeler, 4: the details. */
  activeStepIndex1: 1 | 2 | 3 | 4
  error?: string
}

export const initialState: ReportState = {detailsOpen: false, activeStepIndex1: 1}

type ReportAction =
  | {type: 'selectCategory'; option: ReportCategory; otherOption: ReportOption}
  | {type: 'clearCategory' | 'clearOption' | 'clearLabeler' | 'clearError' | 'showDetails'}
  | {type: 'selectOption'; option: ReportOption}
  | {type: 'selectLabeler'; labeler: Labeler}
  | {type: 'setDetails'; details: string}
  | {type: 'setError'; error: string}

const asksForDetails = (option?: ReportOption) =>
  option !== undefined && OTHER_REPORT_REASONS.has(option.reason)

export function reducer(state: ReportState, action: ReportAction): ReportState {
  const noChoice = {selectedOption: undefined, selectedLabeler: undefined, detailsOpen: false}
  switch (action.type) {
    case 'selectCategory': {
      const {option: selectedCategory, otherOption: selectedOption} = action
      return selectedCategory.key === 'other'
        ? {...state, selectedCategory, selectedOption, activeStepIndex1: 3}
        : {...state, selectedCategory, selectedOption: undefined, activeStepIndex1: 2}
    }
    case 'clearCategory':
      return {...state, ...noChoice, selectedCategory: undefined, activeStepIndex1: 1}
    case 'selectOption': {
      const {option} = action
      const detailsOpen = asksForDetails(option)
      return {...state, selectedOption: option, activeStepIndex1: 3, detailsOpen}
    }
    case 'clearOption':
      return {...state, ...noChoice, activeStepIndex1: 2}
    case 'selectLabeler': {
      const detailsOpen = asksForDetails(state.selectedOption)
      return {...state, selectedLabeler: action.labeler, activeStepIndex1: 4, detailsOpen}
    }
    case 'clearLabeler':
      return {...state, selectedLabeler: undefined, activeStepIndex1: 3}
    case 'setDetails':
      return {...state, details: action.details}
    case 'setError':
      return {...state, error: action.error}
    case 'clearError':
      return {...state, error: undefined}
    case 'showDetails':
      return {...state, detailsOpen: true}
  }
}
