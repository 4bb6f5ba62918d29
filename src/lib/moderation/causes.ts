import type {Label} from '@/atproto/lexicon/label'
import type {ModerationCause} from '@/atproto/moderation/types'

interface ModerationUI {
  filters: ModerationCause[]
  blurs: ModerationCause[]
}

/** The same for causes that say the same to the reader. */
export function getModerationCauseKey(cause: ModerationCause): string {
  const {source, type} = cause
  let from = 'user'
  if (source.type === 'labeler') from = source.did
  if (source.type === 'list') from = source.list.uri
  return type === 'label' ? `label:${cause.label.val}:${from}` : `${type}:${from}`
}

/** For `causes.filter(unique)`. */
export function unique(cause: ModerationCause, index: number, causes: ModerationCause[]): boolean {
  const key = getModerationCauseKey(cause)
  return causes.findIndex(other => getModerationCauseKey(other) === key) === index
}

/** A warning only covers, and filters nothing: it counts, too. */
export function isJustAMute({filters, blurs}: ModerationUI): boolean {
  return filters.length === 1 && [...filters, ...blurs].every(({type}) => type === 'muted')
}

/**
 * These two are for lists that leave such things out without a word; the app's own road is `ContentHider`, which
 * says so.
 */
export const moduiContainsHideableOffense = ({filters: [first]}: Pick<ModerationUI, 'filters'>) =>
  first?.type === 'label' && labelIsHideableOffense(first.label)

export function labelIsHideableOffense({val}: Pick<Label, 'val'>): boolean {
  return val === '!hide' || val === '!takedown'
}
