import type {LabelPreference} from '@/atproto/lexicon/actor'

/** Posts of a page of a feed: as many as the network gives by their addresses in one call. */
export const PAGE_SIZE = 25

/** A post older than this is no news, however new it is to the feed. */
export const MAX_NEW_POST_AGE = 24 * 60 * 60 * 1000

/** As many replies as the network lets one gate hide. */
export const MAX_HIDDEN_REPLIES = 300

/** What is shown to guests, and to those who are not known to be adults. */
export const DEFAULT_LOGGED_OUT_LABEL_PREFERENCES: Record<string, LabelPreference> = {
  porn: 'hide',
  sexual: 'hide',
  nudity: 'hide',
  'graphic-media': 'hide',
}

const older = (name: string) => `com.atproto.moderation.defs#reason${name}`
const newer = (name: string) => `tools.ozone.report.defs#reason${name}`

/** The reasons of reports, by the word that older labelers know for them. */
const REASONS: Record<string, string[]> = {
  Spam: ['MisleadingSpam', 'MisleadingBot'],
  Misleading: [
    'MisleadingImpersonation',
    'MisleadingScam',
    'MisleadingElections',
    'MisleadingOther',
  ],
  Sexual: ['SexualUnlabeled', 'SexualOther'],
  Rude: [
    'HarassmentTroll',
    'HarassmentTargeted',
    'HarassmentHateSpeech',
    'HarassmentDoxxing',
    'HarassmentOther',
  ],
  Violation: [
    'ViolenceAnimal',
    'ViolenceThreats',
    'ViolenceGraphicContent',
    'ViolenceGlorification',
    'ViolenceExtremistContent',
    'ViolenceTrafficking',
    'ViolenceOther',
    'SexualAbuseContent',
    'SexualNCII',
    'SexualDeepfake',
    'SexualAnimal',
    'ChildSafetyCSAM',
    'ChildSafetyGroom',
    'ChildSafetyPrivacy',
    'ChildSafetyHarassment',
    'ChildSafetyOther',
    'RuleSiteSecurity',
    'RuleProhibitedSales',
    'RuleBanEvasion',
    'RuleOther',
    'SelfHarmContent',
    'SelfHarmED',
    'SelfHarmStunts',
    'SelfHarmSubstances',
    'SelfHarmOther',
  ],
  Appeal: ['Appeal'],
  Other: ['Other'],
}

export const NEW_TO_OLD_REASONS_MAP: Record<string, string> = Object.fromEntries(
  Object.entries(REASONS).flatMap(([old, names]) => names.map(name => [newer(name), older(old)])),
)

/** These say little by themselves, so the reporter is asked for details at once. */
export const OTHER_REPORT_REASONS = new Set(
  [
    'ViolenceOther',
    'SexualOther',
    'ChildSafetyOther',
    'HarassmentOther',
    'MisleadingOther',
    'RuleOther',
    'SelfHarmOther',
    'Other',
  ].map(newer),
)

/** What the law has a say in goes to the network's own moderation, never to a labeler run by others. */
export const ZUDI_LABELER_ONLY_REPORT_REASONS = new Set(
  [
    'ViolenceExtremistContent',
    'SexualAbuseContent',
    'ChildSafetyCSAM',
    'ChildSafetyGroom',
    'ChildSafetyPrivacy',
    'ChildSafetyHarassment',
    'ChildSafetyOther',
  ].map(newer),
)
