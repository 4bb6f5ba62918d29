/*
 * Decides for the starter pack wizard how a person is named and whether a person or feed is
 * included and can still be toggled. Both choice functions follow one rule: a fixed entry is
 * included and locked, and a full list locks only what is not yet chosen.
 */
import {DISCOVER_FEED_URI} from '@/atproto/built-in-feeds'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import type {GeneratorView} from '@/atproto/lexicon/feed'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {sanitizeHandle} from '@/lib/strings/handles'
import {enforceLen} from '@/lib/strings/text'
import {MOST_FEEDS, STARTER_PACK_MAX_SIZE} from './limits'

const MOST_PROFILES = STARTER_PACK_MAX_SIZE - 1
const LONGEST_NAME = 28

/** How somebody is called in the wizard's texts. */
export const getName = ({displayName, handle}: {displayName?: string; handle: string}) =>
  enforceLen(
    sanitizeDisplayName(displayName) || sanitizeHandle(handle, '', false),
    LONGEST_NAME,
    true,
  )

interface Choice {
  included: boolean
  /** It can be neither chosen nor taken out. */
  disabled: boolean
}

export function choiceOfProfile(
  {profiles}: {profiles: readonly Pick<AnyProfileView, 'did'>[]},
  {did}: Pick<AnyProfileView, 'did'>,
  targetDid: string | undefined,
): Choice {
  const isTarget = did === targetDid
  // Someone already chosen stays enabled at 149 people; otherwise a full pack could never be
  // thinned out.
  const isChosen = profiles.some(other => other.did === did)
  return {
    included: isTarget || isChosen,
    disabled: isTarget || (!isChosen && profiles.length >= MOST_PROFILES),
  }
}

export function choiceOfFeed(
  {feeds}: {feeds: readonly Pick<GeneratorView, 'uri'>[]},
  {uri}: {uri: string},
): Choice {
  // The fixed feed counts as included even when `feeds` lacks it.
  const isFixed = uri === DISCOVER_FEED_URI
  const isChosen = feeds.some(other => other.uri === uri)
  return {
    included: isFixed || isChosen,
    disabled: isFixed || (!isChosen && feeds.length >= MOST_FEEDS),
  }
}
