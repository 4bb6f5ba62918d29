/*
 * Defines what label values do: which places each one covers or marks, for an account, a profile
 * or a piece of content. The global values are built once by `define` into `LABELS` and found
 * through `findGlobalLabel`, which also accepts former names. A labeler's own descriptions are
 * translated into the same form by `interpretLabelValueDefinitions`, so whoever judges a label
 * need not know which of the two it came from.
 */
import type {LabelPreference} from '../lexicon/actor'
import type {LabelValueDefinition} from '../lexicon/label'
import type {LabelerViewDetailed} from '../lexicon/labeler'
import type {
  InterpretedLabelValueDefinition,
  LabelFlag,
  LabelTarget,
  ModerationBehavior,
} from './types'

type Behaviors = Record<LabelTarget, ModerationBehavior>

/**
 * `as const` keeps 'blur' a literal type; as plain strings these would not fit
 * `ModerationBehavior` when spread.
 */
const COVER_NAME = {avatar: 'blur', banner: 'blur', displayName: 'blur'} as const
const COVER_CONTENT = {contentList: 'blur', contentView: 'blur'} as const

const everything: Behaviors = {
  account: {profileList: 'blur', profileView: 'blur', ...COVER_NAME, ...COVER_CONTENT},
  profile: COVER_NAME,
  content: COVER_CONTENT,
}

/**
 * `define` recognizes this very object, so a label about media must be given it and not a copy
 * with the same contents.
 */
const pictures: Behaviors = {
  account: {avatar: 'blur', banner: 'blur'},
  profile: {avatar: 'blur', banner: 'blur'},
  content: {contentMedia: 'blur'},
}

function define(
  identifier: string,
  defaultSetting: LabelPreference,
  flags: LabelFlag[],
  behaviors: Behaviors,
): InterpretedLabelValueDefinition {
  // Everything that sets media labels apart follows from this: 'porn' gets `pictures`, so it is
  // configurable and blurs media; '!warn' gets `everything`, so its setting is fixed and it blurs
  // content.
  const aboutMedia = behaviors === pictures
  return {
    identifier,
    configurable: aboutMedia,
    defaultSetting,
    severity: identifier === '!hide' ? 'alert' : 'none',
    blurs: aboutMedia ? 'media' : 'content',
    flags,
    behaviors,
    locales: [],
  }
}

/** The label values that mean the same whoever places them. */
export const LABELS: Record<string, InterpretedLabelValueDefinition> = Object.fromEntries(
  [
    define('!hide', 'hide', ['no-override', 'no-self'], everything),
    define('!warn', 'warn', ['no-self'], everything),
    define('!no-unauthenticated', 'hide', ['no-override', 'unauthed'], everything),
    define('porn', 'hide', ['adult'], pictures),
    define('sexual', 'warn', ['adult'], pictures),
    define('nudity', 'ignore', [], pictures),
    define('graphic-media', 'warn', ['adult'], pictures),
  ].map(definition => [definition.identifier, definition]),
)

/** Older names, still met in stored settings and on old posts. */
const FORMER_NAMES: Record<string, string> = {
  nsfw: 'porn',
  suggestive: 'sexual',
  gore: 'graphic-media',
}

export function currentLabelName(value: string) {
  // `hasOwn` keeps a label value such as "constructor" from finding something inherited from
  // `Object.prototype`.
  return Object.hasOwn(FORMER_NAMES, value) ? FORMER_NAMES[value] : value
}

export function findGlobalLabel(value: string): InterpretedLabelValueDefinition | undefined {
  // For 'gore' the definition of 'graphic-media' comes back, with that identifier, so preferences
  // are looked up under the current name.
  const name = currentLabelName(value)
  return Object.hasOwn(LABELS, name) ? LABELS[name] : undefined
}

/** What a labeler's own label does, from how the labeler describes it. */
export function interpretLabelValueDefinition(
  definition: LabelValueDefinition,
  definedBy: string | undefined,
): InterpretedLabelValueDefinition {
  const {identifier, locales, adultOnly = false} = definition
  // Labelers may send any string; one that is not known counts as 'none'.
  const severity = oneOf(['alert', 'inform'], definition.severity) ?? 'none'
  const blurs = oneOf(['content', 'media'], definition.blurs) ?? 'none'
  // No severity means undefined, which leaves the place untouched.
  const note = severity === 'none' ? undefined : severity
  const onProfile = {profileList: note, profileView: note}
  let behaviors: Behaviors
  if (blurs === 'content') {
    // Lists cover the content in any case; once opened, only adult content stays covered. With
    // severity 'inform' and no adult mark, the open view just informs.
    const content = {contentList: 'blur', contentView: adultOnly ? 'blur' : note} as const
    behaviors = {account: {...onProfile, ...content}, profile: onProfile, content}
  } else if (blurs === 'media') {
    const faces = {...onProfile, avatar: 'blur', banner: 'blur'} as const
    // The severity shows on profiles only; on content the label does nothing but cover the media.
    behaviors = {account: faces, profile: faces, content: {contentMedia: 'blur'}}
  } else {
    // Nothing is covered in this case, so the severity is all the label shows.
    const content = {contentList: note, contentView: note}
    behaviors = {account: {...onProfile, ...content}, profile: onProfile, content}
  }
  // Always configurable and never valid when placed on oneself, unlike the global values, where
  // both depend on the label.
  return {
    identifier,
    definedBy,
    configurable: true,
    defaultSetting: oneOf(['ignore', 'warn', 'hide'], definition.defaultSetting) ?? 'warn',
    severity,
    blurs,
    flags: adultOnly ? ['no-self', 'adult'] : ['no-self'],
    behaviors,
    locales,
  }
}

/** A labeler's own definitions, of the values that it says it uses. */
export function interpretLabelValueDefinitions({creator, policies}: LabelerViewDetailed) {
  // A definition whose value is not among the declared ones is dropped; a labeler without
  // definitions gives an empty list.
  return (policies.labelValueDefinitions ?? [])
    .filter(({identifier}) => policies.labelValues.includes(identifier))
    .map(definition => interpretLabelValueDefinition(definition, creator.did))
}

function oneOf<T extends string>(known: readonly T[], value: string | undefined): T | undefined {
  // Returns the known item itself, which narrows the type without a cast; undefined lets the
  // caller's `??` supply the default.
  return known.find(item => item === value)
}
