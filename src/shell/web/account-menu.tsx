import {Trans, useLingui} from '@lingui/react/macro'
import type {GestureResponderEvent} from 'react-native'
import type {ProfileViewDetailed} from '@/atproto/lexicon/actor'
import type {DialogControl} from '@/components/Dialog/context'
import {ArrowBoxLeft_Stroke2_Corner0_Rounded as Leave} from '@/components/icons/ArrowBoxLeft'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {UserCircle_Stroke2_Corner0_Rounded as UserCircle} from '@/components/icons/UserCircle'
import * as Menu from '@/components/Menu'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {IS_WEB} from '@/env'
import {makeProfileLink} from '@/lib/links/makers'
import {sanitizeHandle} from '@/lib/strings/handles'
import {useAccountSwitcher} from '@/screens/account/Login/accounts/useAccountSwitcher'
import {useLoggedOutViewControls} from '@/state/account/logged-out/view'
import {useProfilesQuery} from '@/state/people/queries/profile/query'
import {useActorStatus} from '@/state/people/status'
import {type SessionAccount, useSession} from '@/state/session'
import {emitSoftReset} from '@/state/shell/navigation/events'
import {useCloseAllActiveElements} from '@/state/shell/navigation/floating'
import {navigate, navigationRef} from '@/state/shell/navigation/ref'
import {matchPath} from '@/state/shell/routes/match'
import {isTab} from '@/state/shell/routes/state'
import {useCurrentRoute} from './current-route'

interface ItemsProps {
  /** The other accounts of this device. */
  accounts: SessionAccount[]
  signOutPromptControl: DialogControl
}

/** What the account menu offers. */
export function SwitchMenuItems({accounts, signOutPromptControl}: ItemsProps) {
  const {t} = useLingui()
  const {setShowLoggedOut} = useLoggedOutViewControls()
  const closeEverything = useCloseAllActiveElements()
  const {data} = useProfilesQuery({handles: accounts.map(({did}) => did)})
  const addAccount = () => {
    setShowLoggedOut(true)
    closeEverything()
  }
  return (
    <>
      {accounts.length > 0 && (
        <>
          <Menu.LabelText>
            <Trans>Switch account</Trans>
          </Menu.LabelText>
          {accounts.map(account => (
            <SwitchMenuItem
              key={account.did}
              account={account}
              profile={data?.profiles.find(({did}) => did === account.did)}
            />
          ))}
          <Menu.Divider />
        </>
      )}
      <SwitcherMenuProfileLink />
      <Menu.Item label={t`Add another account`} onPress={addAccount}>
        <Menu.ItemIcon icon={Plus} />
        <Menu.ItemText>{t`Add another account`}</Menu.ItemText>
      </Menu.Item>
      <Menu.Item label={t`Sign out`} onPress={() => signOutPromptControl.open()}>
        <Menu.ItemIcon icon={Leave} />
        <Menu.ItemText>{t`Sign out`}</Menu.ItemText>
      </Menu.Item>
    </>
  )
}

interface ItemProps {
  account: SessionAccount
  profile?: ProfileViewDetailed
}

export function SwitchMenuItem({account, profile}: ItemProps) {
  const {t} = useLingui()
  const {onPressSwitchAccount, pendingDid} = useAccountSwitcher()
  const {isActive: live} = useActorStatus(profile)
  const name = sanitizeHandle(profile?.handle ?? account.handle, '@')
  return (
    <Menu.Item
      label={t`Switch to ${name}`}
      disabled={pendingDid !== undefined}
      onPress={() => onPressSwitchAccount(account, 'SwitchAccount')}
      style={{minWidth: 150, gap: 8}}
    >
      <UserAvatar
        size={20}
        avatar={profile?.avatar}
        type={profile?.associated?.labeler ? 'labeler' : 'user'}
        live={live}
        hideLiveBadge
      />
      <Menu.ItemText>{name}</Menu.ItemText>
    </Menu.Item>
  )
}

const hasModifier = ({nativeEvent}: GestureResponderEvent) => {
  const {ctrlKey, metaKey, altKey} = nativeEvent as Partial<MouseEvent>
  return ctrlKey || metaKey || altKey
}

export function SwitcherMenuProfileLink() {
  const {t} = useLingui()
  const {currentAccount} = useSession()
  const current = useCurrentRoute() as {name: string; params?: {name?: string}}
  const [name, params] = matchPath(currentAccount ? makeProfileLink(currentAccount) : '/')
  const isHere =
    isTab(current.name, name) &&
    (current.name !== 'Profile' || current.params?.name === currentAccount?.handle)
  const onPress = (event: GestureResponderEvent) => {
    // The browser opens the page in a tab of its own.
    if (hasModifier(event)) return
    event.preventDefault()
    if (isHere) emitSoftReset()
    else if (IS_WEB) navigate(name as 'Profile', params as {name: string})
    else navigationRef.navigate(name as 'Profile', params as {name: string}, {pop: true})
  }
  return (
    <Menu.Item label={t`Go to profile`} onPress={onPress}>
      <Menu.ItemIcon icon={UserCircle} />
      <Menu.ItemText>{t`Go to profile`}</Menu.ItemText>
    </Menu.Item>
  )
}
