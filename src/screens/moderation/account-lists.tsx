/*
 * Draws two pages, the accounts that the reader has muted and those that the reader has blocked.
 * Both take the same path: a paged query is flattened into one array and handed to AccountList
 * with its words, its icon, a test of whether the mute or block is on, and a button to change it.
 */
import {useLingui} from '@lingui/react/macro'
import {Mute_Stroke2_Corner0_Rounded as Mute} from '@/components/icons/Mute'
import {PersonX_Stroke2_Corner0_Rounded_Large as PersonX} from '@/components/icons/PersonX'
import {useMyBlockedAccountsQuery} from '@/state/people/queries/my-accounts/blocked'
import {useMyMutedAccountsQuery} from '@/state/people/queries/my-accounts/muted'
import {AccountList} from './AccountList'
import {BlockButton, MuteButton} from './distance-buttons'

export function ModerationMutedAccounts() {
  const {t} = useLingui()
  // Until a first page arrives, data is undefined and accounts is an empty array, so the query
  // goes along to tell loading from having muted nobody.
  const query = useMyMutedAccountsQuery()
  return (
    <AccountList
      testID="moderationMutedAccounts"
      title={t`Muted accounts`}
      note={t`You don’t see what muted accounts write, in your feeds or in your notifications. They never learn of it.`}
      emptyMessage={t`You have muted nobody`}
      emptyIcon={Mute}
      accounts={query.data?.pages.flatMap(({mutes}) => mutes) ?? []}
      query={query}
      isOn={({muted}) => !!muted}
      actionOf={account => <MuteButton account={account} />}
    />
  )
}

/**
 * Unlike a mute, a block is held as the address of its record, which is why isOn turns it into a
 * boolean.
 */
export function ModerationBlockedAccounts() {
  const {t} = useLingui()
  const query = useMyBlockedAccountsQuery()
  return (
    <AccountList
      testID="moderationBlockedAccounts"
      title={t`Blocked accounts`}
      note={t`Blocked accounts can’t reply to you, mention you or write to you, and you don’t see what they write.`}
      emptyMessage={t`You have blocked nobody`}
      emptyIcon={PersonX}
      accounts={query.data?.pages.flatMap(({blocks}) => blocks) ?? []}
      query={query}
      isOn={({blocking}) => !!blocking}
      actionOf={account => <BlockButton account={account} />}
    />
  )
}
