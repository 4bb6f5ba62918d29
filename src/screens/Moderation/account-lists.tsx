/*
 * Joins the pages of the muted or the blocked accounts query into one array and hands it, with the
 * query itself, to AccountList, which draws the screen.
 */
import {useLingui} from '@lingui/react/macro'
import {useMyBlockedAccountsQuery} from '@/state/queries/my-accounts/blocked'
import {useMyMutedAccountsQuery} from '@/state/queries/my-accounts/muted'
import {AccountList} from './AccountList'

export function ModerationMutedAccounts() {
  const {t} = useLingui()
  // Before the first page there is no data, and accounts is an empty array; AccountList tells that
  // from a list with nobody on it by the query's pending state.
  const query = useMyMutedAccountsQuery()
  return (
    <AccountList
      testID="moderationMutedAccounts"
      title={t`Muted accounts`}
      note={t`You don't see what muted accounts write, in your feeds or in your notifications. They never learn of it.`}
      emptyMessage={t`You have muted nobody`}
      accounts={query.data?.pages.flatMap(({mutes}) => mutes) ?? []}
      query={query}
    />
  )
}

export function ModerationBlockedAccounts() {
  const {t} = useLingui()
  const query = useMyBlockedAccountsQuery()
  return (
    <AccountList
      testID="moderationBlockedAccounts"
      title={t`Blocked accounts`}
      note={t`Blocked accounts can't answer you, mention you or write to you, and you don't see what they write.`}
      emptyMessage={t`You have blocked nobody`}
      accounts={query.data?.pages.flatMap(({blocks}) => blocks) ?? []}
      query={query}
    />
  )
}
