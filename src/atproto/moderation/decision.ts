/*
 * Holds the causes found against something and works out what they mean in a given place.
 * `judgeLabel` turns one label into a cause, or into nothing, using the reader's preferences and
 * the label's definition. Decisions are never changed once made: `with` and `quoted` build new
 * ones, so parts can be merged freely. Only `ui` brings in the context, looking up each cause's
 * behavior there and sorting it into filters, covers and notices.
 */
import type {Label} from '../lexicon/label'
import {findGlobalLabel} from './labels'
import type {
  LabelCause,
  LabelTarget,
  ModerationBehavior,
  ModerationCause,
  ModerationContext,
  ModerationOpts,
} from './types'

/** What a view has to do about a post, a profile or a list in one place. */
export interface ModerationUI {
  /** Leave it out of the list. */
  filters: ModerationCause[]
  /** Cover it. */
  blurs: ModerationCause[]
  /**
   * Notices beside the thing shown, in the order in which the causes were found.
   */
  alerts: ModerationCause[]
  informs: ModerationCause[]
  /** The cover can't be taken off. */
  noOverride: boolean
  /**
   * The four flags only say whether the list of the same kind has anything in it.
   */
  filter: boolean
  blur: boolean
  alert: boolean
  inform: boolean
}

/**
 * A place that is not listed gets no treatment. The profile page only warns, so it can still be
 * opened, while lists and content are covered.
 */
const BLOCKED: ModerationBehavior = {
  profileList: 'blur',
  profileView: 'alert',
  avatar: 'blur',
  banner: 'blur',
  contentList: 'blur',
  contentView: 'blur',
}

/**
 * Labels are left out because each brings its behaviors in its definition. Any other new cause
 * type must get an entry here, or this does not compile.
 */
const BEHAVIORS: Record<Exclude<ModerationCause['type'], 'label'>, ModerationBehavior> = {
  blocking: BLOCKED,
  'blocked-by': BLOCKED,
  'block-other': BLOCKED,
  muted: {
    profileList: 'inform',
    profileView: 'alert',
    contentList: 'blur',
    contentView: 'inform',
  },
  'mute-word': {contentList: 'blur', contentView: 'blur'},
  hidden: {contentList: 'blur', contentView: 'blur'},
}

/** All that speaks against showing something, before one asks where it is to be shown. */
export class ModerationDecision {
  constructor(
    /** Whose it is. */
    readonly did: string,
    readonly isMe: boolean,
    readonly causes: readonly ModerationCause[] = [],
  ) {}

  get blocked() {
    // Matches 'blocking', 'blocked-by' and 'block-other' by their common beginning; `ui` uses the
    // same test, so a new type starting this way counts as a block in both.
    return this.causes.some(({type}) => type.startsWith('block'))
  }

  get muted() {
    return this.causes.some(({type}) => type === 'muted')
  }

  ui(context: ModerationContext): ModerationUI {
    const filters: ModerationCause[] = []
    const blurs: ModerationCause[] = []
    const alerts: ModerationCause[] = []
    const informs: ModerationCause[] = []
    let noOverride = false
    for (const cause of this.causes) {
      const isLabel = cause.type === 'label'
      // On the reader's own things only labels count, so that they see how they are labeled.
      if (this.isMe && !isLabel) continue
      // This must come before the test for quoted causes: a blocked author in a quote can remove
      // the outer post from a list, but never covers that post.
      if (!this.isMe && filtersIn(context, cause)) filters.push(cause)
      if (cause.quoted) continue
      // Undefined where nothing is set for this place; none of the tests below then adds anything.
      const does = (isLabel ? cause.labelDef.behaviors[cause.target] : BEHAVIORS[cause.type])[
        context
      ]
      if (does === 'alert') alerts.push(cause)
      if (does === 'inform') informs.push(cause)
      if (does !== 'blur') continue
      blurs.push(cause)
      const forced = isLabel ? cause.noOverride : cause.type.startsWith('block')
      // One cause that can't be lifted is enough for the whole cover, but readers can always
      // uncover their own things.
      noOverride ||= forced && !this.isMe
    }
    // Gravest first, so the first entry is the one to name when only one reason is shown.
    const bySeverity = (a: ModerationCause, b: ModerationCause) => a.priority - b.priority
    return {
      filters: filters.sort(bySeverity),
      blurs: blurs.sort(bySeverity),
      alerts,
      informs,
      noOverride,
      filter: filters.length > 0,
      blur: blurs.length > 0,
      alert: alerts.length > 0,
      inform: informs.length > 0,
    }
  }

  /** Adds what holds for other things shown with this one. */
  with(...others: (ModerationDecision | undefined)[]) {
    const more = others.flatMap(other => other?.causes ?? [])
    // Owner and `isMe` stay those of this decision. On the reader's own post, a block that comes
    // in with a quote is therefore passed over by `ui`.
    return new ModerationDecision(this.did, this.isMe, [...this.causes, ...more])
  }

  /** The same, seen from a post that quotes it. */
  quoted() {
    // Each cause is copied before being marked, which leaves the original decision unquoted.
    const causes = this.causes.map(cause => ({...cause, quoted: true}))
    return new ModerationDecision(this.did, this.isMe, causes)
  }
}

function filtersIn(context: ModerationContext, cause: ModerationCause) {
  if (context !== 'contentList' && context !== 'profileList') return false
  if (cause.type === 'label') {
    // A label on the profile record alone filters nowhere, since it concerns only how the person
    // presents themselves. One on content filters lists of content, one on the account both kinds
    // of list, and only with the setting 'hide'.
    const reaches =
      context === 'contentList' ? cause.target !== 'profile' : cause.target === 'account'
    return reaches && cause.setting === 'hide'
  }
  // Blocks and mutes filter people too; muted words and hidden posts concern posts only.
  return context === 'contentList' || (cause.type !== 'mute-word' && cause.type !== 'hidden')
}

/** What a label does for this person; nothing when they don't listen to who placed it. */
export function judgeLabel(
  label: Label,
  target: LabelTarget,
  subjectDid: string,
  {userDid, prefs, labelDefs}: ModerationOpts,
): LabelCause | undefined {
  // An expiry that can't be parsed gives NaN, the comparison is false, and the label stays in
  // force.
  if (label.neg || (label.exp && Date.parse(label.exp) <= Date.now())) return
  const own = labelDefs?.[label.src]?.find(({identifier}) => identifier === label.val)
  // A labeler's own definition wins over the global one, except for values starting with "!",
  // whose meaning a labeler can't redefine.
  const labelDef = (!label.val.startsWith('!') && own) || findGlobalLabel(label.val)
  if (!labelDef) return
  const {identifier, flags, configurable, defaultSetting} = labelDef

  const bySelf = label.src === subjectDid
  const labeler = bySelf ? undefined : prefs.labelers.find(({did}) => did === label.src)
  // A label placed by the subject needs no subscription but is dropped if marked 'no-self'; anyone
  // else's needs its labeler in the preferences.
  if (bySelf ? flags.includes('no-self') : !labeler) return
  if (flags.includes('unauthed') && userDid) return

  const forbidden = flags.includes('adult') && !prefs.adultContentEnabled
  let setting = defaultSetting
  // Comes before the stored preferences, so an 'ignore' saved earlier has no effect while adult
  // content is off.
  if (configurable && forbidden) setting = 'hide'
  else if (configurable) {
    // The choice made for this labeler goes first, then the general one, then the definition's
    // default.
    setting = labeler?.labels[identifier] ?? prefs.labels[identifier] ?? defaultSetting
  }
  if (setting === 'ignore') return

  const noOverride = flags.includes('no-override') || forbidden
  let priority = 8
  // With adult content off, 'sexual' becomes 'hide' with no override and priority 1. With it on
  // and nothing stored, it is 'warn' on media, priority 7.
  if (noOverride) priority = 1
  else if (setting === 'hide') priority = 2
  else if (labelDef.blurs === 'content') priority = 5
  else if (labelDef.blurs === 'media') priority = 7
  return {
    type: 'label',
    source: labeler ? {type: 'labeler', did: labeler.did} : {type: 'user'},
    label,
    labelDef,
    target,
    setting,
    noOverride,
    priority,
  }
}
