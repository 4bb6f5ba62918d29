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
