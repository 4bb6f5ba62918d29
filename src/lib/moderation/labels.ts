import {getAppLabelers} from '@/atproto/labelers'
import type {Label, LabelValueDefinitionStrings} from '@/atproto/lexicon/label'
import {findGlobalLabel, interpretLabelValueDefinition} from '@/atproto/moderation/labels'
import type {
  InterpretedLabelValueDefinition as Definition,
  ModerationPrefs,
} from '@/atproto/moderation/types'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {sanitizeHandle} from '@/lib/strings/handles'

const ADULT_CONTENT_LABELS = ['sexual', 'nudity', 'porn']
export const OTHER_SELF_LABELS = ['graphic-media']
/** What authors can say of their own posts. */
export const SELF_LABELS = [...ADULT_CONTENT_LABELS, ...OTHER_SELF_LABELS]

/** Adult pictures have one degree. What is chosen once more is taken back. */
export function toggleSelfLabel(chosen: readonly string[], label: string): string[] {
  if (chosen.includes(label)) return chosen.filter(other => other !== label)
  const isAdult = (one: string) => ADULT_CONTENT_LABELS.includes(one)
  return [...chosen.filter(other => !isAdult(label) || !isAdult(other)), label]
}

type Labeler = string | {creator: {did: string}}
type Texts = Omit<LabelValueDefinitionStrings, 'lang'>

const didOf = (labeler: Labeler) => (typeof labeler === 'string' ? labeler : labeler.creator.did)

/** Values that begin so mean the same whoever places them. */
const isReserved = (value: string) => value.startsWith('!')

export function getLabelingServiceTitle(labeler: {displayName?: string; handle: string}): string {
  const name = sanitizeDisplayName(labeler.displayName)
  return name || sanitizeHandle(labeler.handle, '@')
}

export function lookupLabelValueDefinition(
  value: string,
  custom: Definition[] | undefined,
): Definition | undefined {
  const own = isReserved(value) ? undefined : custom?.find(({identifier}) => identifier === value)
  return own ?? findGlobalLabel(value)
}

export function isAppLabeler(labeler: Labeler): boolean {
  return getAppLabelers().includes(didOf(labeler))
}

/** The app's own labelers count for everybody. */
export const isLabelerSubscribed = (
  labeler: Labeler,
  {labelers}: Pick<ModerationPrefs, 'labelers'>,
) => isAppLabeler(labeler) || labelers.some(({did}) => did === didOf(labeler))

/** What a label means: to its labeler, else to everybody, else nothing that would hide or warn. */
export function getDefinition(
  labelDefs: Record<string, Definition[]>,
  {val, src}: Pick<Label, 'val' | 'src'>,
): Definition {
  const own = labelDefs[src]?.filter(({definedBy}) => definedBy === src)
  const unknown = {
    identifier: val,
    severity: 'none',
    blurs: 'none',
    defaultSetting: 'ignore',
    locales: [],
  }
  return lookupLabelValueDefinition(val, own) ?? interpretLabelValueDefinition(unknown, src)
}

export function getLabelStrings(
  locale: string,
  globalStrings: Record<string, Texts>,
  {identifier, definedBy, locales}: Definition,
): LabelValueDefinitionStrings {
  const known = definedBy
    ? (locales.find(({lang}) => isInRange(locale, lang)) ?? locales[0])
    : Object.hasOwn(globalStrings, identifier) && {lang: locale, ...globalStrings[identifier]}
  return known || {lang: locale, name: identifier, description: `Labeled "${identifier}"`}
}

/** "en-GB" is in the range "en", and "en" is not in the range "en-GB". */
function isInRange(tag: string, range: string): boolean {
  const lowerTag = tag.toLowerCase()
  const lowerRange = range.toLowerCase()
  return range === '*' || lowerTag === lowerRange || lowerTag.startsWith(`${lowerRange}-`)
}
