/*
 * Keeps the draft of a badge request and turns it into what is sent, together with its problems.
 */
import {createTyped} from '@/base/account-scope'
import {definitelyUrl} from '@/lib/links/urls'
import type {BadgeRequest} from '@/lib/people/api/badges'
import {LONGEST_BADGE_REASON} from '@/lib/people/limits'
import {isTooLong} from '@/lib/strings/limits'

/**
 * One shared object, so a change has to replace it, as the form does with a spread, and not alter
 * it.
 */
const EMPTY: BadgeRequest = {badge_type: '', category: '', text: '', link: ''}

/** What somebody is writing to get a badge. */
export const requestDraft = createTyped(() => EMPTY)
export const emptyDraft = () => requestDraft.set(EMPTY)

/**
 * Spaces alone do not count as begun.
 */
export const isBegun = (draft: BadgeRequest) => Object.values(draft).some(value => value.trim())

/**
 * Only graphemes are limited; the infinite byte limit is never reached.
 */
export const WHY = {graphemes: LONGEST_BADGE_REASON, bytes: Number.POSITIVE_INFINITY}

type Problem = 'missing' | 'too-long' | 'no-link'

/** What is sent, and what is wrong with it. */
export function readRequest(draft: BadgeRequest): {
  request: BadgeRequest
  problems: {[Field in keyof BadgeRequest]?: Problem}
} {
  const typed = draft.link.trim()
  // Stays empty for an empty field, which is no problem as the link is optional.
  const link = typed && definitelyUrl(typed)
  const request = {...draft, text: draft.text.trim(), link: link || ''}
  const {badge_type, category, text} = request
  // Spreading false adds no key, so an empty `problems` means that the request can be sent.
  return {
    request,
    problems: {
      ...(!badge_type && {badge_type: 'missing'}),
      ...(!category && {category: 'missing'}),
      ...(text ? isTooLong(text, WHY) && {text: 'too-long'} : {text: 'missing'}),
      ...(typed && !link && {link: 'no-link'}),
    },
  }
}
