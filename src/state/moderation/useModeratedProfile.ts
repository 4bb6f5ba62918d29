import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {moderateProfile} from '@/atproto/moderation/decide'
import type {ModerationOpts} from '@/atproto/moderation/types'

/**
 * Judges an account once for each of its states. Of a judgement that no hook hands out, the compiler can't tell whether
 * asking it changes it: what depends on it would be drawn each time.
 */
export function useModeratedProfile(profile: AnyProfileView, options: ModerationOpts) {
  'use memo'
  return moderateProfile(profile, options)
}
