import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import type {ReportSubject} from '@/lib/moderation/report-subject'
import type {ReportCategory, ReportOption} from './state'

const options = (...all: [name: string, title: MessageDescriptor][]): ReportOption[] =>
  all.map(([name, title]) => ({title, reason: `tools.ozone.report.defs#reason${name}`}))

const CATEGORIES: ReportCategory[] = [
  {
    key: 'misleading',
    title: msg`Misleading`,
    description: msg`Spam, scams, or somebody who is not who they say they are`,
    options: options(
      ['MisleadingSpam', msg`Spam`],
      ['MisleadingScam', msg`Scam`],
      ['MisleadingImpersonation', msg`Pretends to be somebody else`],
      ['MisleadingBot', msg`Fake account or bot`],
      ['MisleadingElections', msg`False information about elections`],
      ['MisleadingOther', msg`Something else that misleads`],
    ),
  },
  {
    key: 'harassment',
    title: msg`Harassment or hate`,
    description: msg`Insults, threats of shame, private details in public`,
    options: options(
      ['HarassmentTargeted', msg`Somebody is being harassed`],
      ['HarassmentHateSpeech', msg`Hate against a group of people`],
      ['HarassmentDoxxing', msg`Private details of somebody`],
      ['HarassmentTroll', msg`Trolling`],
      ['HarassmentOther', msg`Other harassment`],
    ),
  },
  {
    key: 'violence',
    title: msg`Violence`,
    description: msg`Threats, cruelty, or praise for either`,
    options: options(
      ['ViolenceThreats', msg`Threats or calls for violence`],
      ['ViolenceGraphicContent', msg`Shocking pictures`],
      ['ViolenceAnimal', msg`Cruelty to animals`],
      ['ViolenceGlorification', msg`Praise for violence`],
      ['ViolenceExtremistContent', msg`Extremist content`],
      ['ViolenceTrafficking', msg`Trade in people`],
      ['ViolenceOther', msg`Other violence`],
    ),
  },
  {
    key: 'sexual',
    title: msg`Adult content`,
    description: msg`Unlabelled, or made or shown without consent`,
    options: options(
      ['SexualUnlabeled', msg`Adult content without a label`],
      ['SexualNCII', msg`Intimate pictures shown without consent`],
      ['SexualDeepfake', msg`Intimate pictures that are faked`],
      ['SexualAbuseContent', msg`Sexual abuse`],
      ['SexualOther', msg`Other adult content`],
    ),
  },
  {
    key: 'childSafety',
    title: msg`A child in danger`,
    description: msg`Anything that harms or exploits a minor`,
    options: options(
      ['ChildSafetyCSAM', msg`Sexual content with a minor`],
      ['ChildSafetyGroom', msg`An adult who approaches minors`],
      ['ChildSafetyPrivacy', msg`Private details of a minor`],
      ['ChildSafetyHarassment', msg`A minor is being harassed`],
      ['ChildSafetyOther', msg`Another danger to a child`],
    ),
  },
  {
    key: 'selfHarm',
    title: msg`Self-harm`,
    description: msg`Somebody hurts themselves, or leads others to`,
    options: options(
      ['SelfHarmContent', msg`Self-harm or suicide`],
      ['SelfHarmED', msg`Eating disorders`],
      ['SelfHarmStunts', msg`Dangerous stunts`],
      ['SelfHarmSubstances', msg`Dangerous drugs`],
      ['SelfHarmOther', msg`Other self-harm`],
    ),
  },
  {
    key: 'rules',
    title: msg`Breaks the rules`,
    description: msg`Forbidden sales, hacking, a banned account that is back`,
    options: options(
      ['RuleProhibitedSales', msg`Sells what may not be sold`],
      ['RuleSiteSecurity', msg`Hacking or attacks`],
      ['RuleBanEvasion', msg`A banned account that is back`],
      ['RuleOther', msg`Breaks another rule`],
    ),
  },
  {
    key: 'other',
    title: msg`Something else`,
    description: msg`Tell us in your own words`,
    options: options(['Other', msg`Something else`]),
  },
]

export const useReportOptions = () => ({
  categories: CATEGORIES,
  otherOption: CATEGORIES.at(-1)!.options[0],
})

const titles: Record<ReportSubject['type'], MessageDescriptor> = {
  account: msg`Report this account`,
  post: msg`Report this post`,
  status: msg`Report this live status`,
  list: msg`Report this list`,
  feed: msg`Report this feed`,
  starterPack: msg`Report this starter pack`,
  convoMessage: msg`Report this message`,
}

export const useCopyForSubject = ({type}: ReportSubject) => ({title: titles[type]})
