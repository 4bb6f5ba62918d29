import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button} from '@/components/Button/Button'
import {Hashtag_Stroke2_Corner0_Rounded as Feed} from '@/components/icons/Hashtag'
import {
  Home_Stroke2_Corner0_Rounded as Home,
  Home_Filled_Corner0_Rounded as HomeFilled,
} from '@/components/icons/Home'
import {useReading} from '@/components/kit/reading'
import * as Menu from '@/components/Menu'
import * as Prompt from '@/components/Prompt'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {SignOutPrompt} from '@/components/settings/SignOutPrompt'
import {atoms as a, ThemeProvider, useLayoutBreakpoints, useTheme} from '@/components/theme'
import {isPinnedTimeline} from '@/lib/feeds/saved-feeds'
import {usePinnedFeedsInfos} from '@/state/feeds/queries/source/saved'
import {useIsWatchPageActive} from '@/state/home/home-rooms/pager'
import {useCurrentAccountProfile} from '@/state/people/useCurrentAccountProfile'
import {useKnownPreferences} from '@/state/queries/preferences/query'
import {useSession} from '@/state/session'
import {SwitchMenuItems} from './account-menu'
import {ComposeBtn} from './ComposeBtn'
import {ChatNavItem, HomeTabItem, ICON_WIDTH, SettingsNavItem, VornNavItem} from './nav-items'

/** Half of the column in the middle, beside which the navigation stands. */
const BESIDE = 338
const width = {minimal: 72, full: 240}

/** The side navigation of wide windows. It is dark beside the videos. */
export function DesktopLeftNav() {
  const {name} = useTheme()
  return (
    <ThemeProvider theme={useIsWatchPageActive() ? 'dark' : name}>
      <DesktopLeftNavBody />
    </ThemeProvider>
  )
}

function DesktopLeftNavBody() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {atEnd, marginEnd} = useReading()
  const {hasSession} = useSession()
  const {leftNavMinimal} = useLayoutBreakpoints()
  const {data: feeds = []} = usePinnedFeedsInfos()
  const hasTimeline =
    useKnownPreferences(({savedFeeds}) => savedFeeds.some(isPinnedTimeline)) ?? true
  if (!hasSession) return null
  const look = {width: ICON_WIDTH, fill: atoms.text.color, 'aria-hidden': true}
  return (
    <View
      role="navigation"
      style={[
        a.fixed,
        a.p_md,
        a.gap_xs,
        {top: 0, bottom: 0, width: leftNavMinimal ? width.minimal : width.full},
        atEnd('50%'),
        marginEnd(BESIDE),
      ]}
    >
      <AccountMenu />
      {hasTimeline && (
        <HomeTabItem
          label={t({message: 'Following', context: 'The people one follows'})}
          feedDescriptor="following"
          icon={<Home {...look} />}
          iconFilled={<HomeFilled {...look} />}
        />
      )}
      {feeds.map(({uri, displayName, feedDescriptor}) => (
        <HomeTabItem
          key={uri}
          label={displayName}
          feedDescriptor={feedDescriptor}
          icon={<Feed {...look} />}
          iconFilled={<Feed {...look} />}
        />
      ))}
      <ChatNavItem />
      <VornNavItem />
      <SettingsNavItem navIconStyle={atoms.text} />
      <ComposeBtn />
    </View>
  )
}

function AccountMenu() {
  const {t} = useLingui()
  const {selfStart} = useReading()
  const profile = useCurrentAccountProfile()
  const {accounts, currentAccount} = useSession()
  const signOut = Prompt.usePromptControl()
  return (
    <>
      <Menu.Root>
        <Menu.Trigger label={t`Accounts`}>
          {({props}) => (
            <Button {...props} ref={undefined} label={t`Accounts`} style={[selfStart, a.p_xs]}>
              <UserAvatar size={40} avatar={profile?.avatar} name={profile?.displayName} />
            </Button>
          )}
        </Menu.Trigger>
        <Menu.Outer>
          <SwitchMenuItems
            accounts={accounts.filter(({did}) => did !== currentAccount?.did)}
            signOutPromptControl={signOut}
          />
        </Menu.Outer>
      </Menu.Root>
      <SignOutPrompt control={signOut} />
    </>
  )
}
