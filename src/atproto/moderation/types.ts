import type {AnyProfileView, LabelPreference, MutedWord} from '../lexicon/actor'
import type {ListViewBasic} from '../lexicon/graph'
import type {Label, LabelValueDefinitionStrings} from '../lexicon/label'

/** Where a view shows what it asks about. */
export type ModerationContext =
  | 'profileList'
  | 'profileView'
  | 'avatar'
  | 'banner'
  | 'displayName'
  | 'contentList'
  | 'contentView'
  | 'contentMedia'

export type ModerationBehavior = Partial<Record<ModerationContext, 'blur' | 'alert' | 'inform'>>

/** What a label is on: the account as a whole, its profile, or a piece of content. */
export type LabelTarget = 'account' | 'profile' | 'content'

export type LabelFlag = 'no-override' | 'adult' | 'unauthed' | 'no-self'

/** What a label value means and does. */
export interface InterpretedLabelValueDefinition {
  identifier: string
  /** The labeler whose own definition this is; absent for the values that mean the same everywhere. */
  definedBy?: string
  /** Whether people can choose what it does. */
  configurable: boolean
  defaultSetting: LabelPreference
  severity: 'alert' | 'inform' | 'none'
  blurs: 'content' | 'media' | 'none'
  flags: LabelFlag[]
  behaviors: Record<LabelTarget, ModerationBehavior>
  locales: LabelValueDefinitionStrings[]
}

export interface LabelerSettings {
  did: string
  labels: Record<string, LabelPreference>
}

export interface ModerationPrefs {
  adultContentEnabled: boolean
  labels: Record<string, LabelPreference>
  labelers: LabelerSettings[]
  mutedWords: MutedWord[]
  hiddenPosts: string[]
}

export interface ModerationOpts {
  /** Absent for somebody who is not signed in. */
  userDid?: string
  prefs: ModerationPrefs
  /** The definitions of the labelers, by their DID. */
  labelDefs?: Record<string, InterpretedLabelValueDefinition[]>
  /** Knows accounts as they stand now, where the views to be judged may be older. */
  standing?: {currentProfile(view: AnyProfileView): AnyProfileView}
}

type ModerationSource =
  {type: 'user'} | {type: 'list'; list: ListViewBasic} | {type: 'labeler'; did: string}

interface CauseBase {
  source: ModerationSource
  /** The lower, the more severe. */
  priority: number
  /** The cause comes from what is quoted: it filters as ever, but covers only the quote. */
  quoted?: boolean
}

export interface LabelCause extends CauseBase {
  type: 'label'
  label: Label
  labelDef: InterpretedLabelValueDefinition
  target: LabelTarget
  setting: LabelPreference
  noOverride: boolean
}

interface PlainCause extends CauseBase {
  type: 'blocking' | 'blocked-by' | 'block-other' | 'muted' | 'hidden'
}

interface MutedWordCause extends CauseBase {
  type: 'mute-word'
  matches: MutedWord[]
}

export type ModerationCause = LabelCause | PlainCause | MutedWordCause
