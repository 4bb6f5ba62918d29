/*
 * Gives a lookup from an issue's kind to its label and explanation in the active language. The
 * table is built anew whenever the hook runs, because `t` comes from useLingui, and the returned
 * function closes over that table. A caller that holds on to an old function therefore keeps the
 * words of the old language.
 */
import {useLingui} from '@lingui/react/macro'
import type {IssueKind} from '@/lib/distribution/api/types'

interface Copy {
  label: string
  detail: string
}

/** What each kind of issue is called, and what it means. Nothing for a kind that the app doesn't know. */
export function useIssueCopy(): (kind: string) => Partial<Copy> {
  const {t} = useLingui()
  // Typed by IssueKind, so a kind without its two texts doesn't compile.
  const copies: Record<IssueKind, Copy> = {
    duplicate_cin: {
      label: t`Same identity card`,
      detail: t`Several records have the same card number. They are probably one person.`,
    },
    unassigned: {
      label: t`People without an agent`,
      detail: t`They are in nobody’s register, so nobody looks for them.`,
    },
    inactive_with_people: {
      label: t`Inactive agents with people`,
      detail: t`These agents no longer work, and still have people.`,
    },
    open_claims: {
      label: t`Open claims`,
      detail: t`An agent says that these people are theirs.`,
    },
    missing_neighborhood: {
      label: t`People without a neighbourhood`,
      detail: t`Nobody knows where to look for them.`,
    },
    zone_no_shape: {
      label: t`Zones without a shape`,
      detail: t`They have not been drawn on the map yet.`,
    },
    missing_cin: {
      label: t`People without an identity card`,
      detail: t`The number of their card is missing.`,
    },
    missing_phone: {
      label: t`People without a phone number`,
      detail: t`They can’t be called.`,
    },
  }
  // A bare index would give Object's own function for 'constructor'. For an unknown kind both
  // label and detail are undefined, so the caller has to cope without them.
  return kind => (Object.hasOwn(copies, kind) ? copies[kind as IssueKind] : {})
}
