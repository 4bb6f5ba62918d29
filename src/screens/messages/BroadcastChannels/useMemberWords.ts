/*
 * Words a number of members in the reader's language, singular or plural.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'

/** "12 members" */
export function useMemberWords() {
  const {t} = useLingui()
  return (count: number) => t`${plural(count, {one: '# member', other: '# members'})}`
}
