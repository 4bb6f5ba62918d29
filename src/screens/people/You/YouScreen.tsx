import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useIsFocused, useNavigation} from '@react-navigation/native'
import {type ComponentRef, Fragment, useRef} from 'react'
import {Pressable, View} from 'react-native'
import type Animated from 'react-native-reanimated'
import {useSteadyOrder} from '@/base/steady-order'
import {ArrowBoxLeft_Stroke2_Corner0_Rounded as Leave} from '@/components/icons/ArrowBoxLeft'
import {useLandingReady} from '@/components/island/landing/target'
import {PAGE_TITLE} from '@/components/kit/PageTitle'
import {useReading} from '@/components/kit/reading'
import * as Layout from '@/components/Layout'
import * as Prompt from '@/components/Prompt'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {SignOutPrompt} from '@/components/settings/SignOutPrompt'
import {ToldCount} from '@/components/studio-kit/Count'
import {Loading} from '@/components/studio-kit/Loading'
import {Row} from '@/components/studio-kit/Row'
import {RowChevron} from '@/components/studio-kit/RowChevron'
import {Surface} from '@/components/studio-kit/Surface'
import {Text} from '@/components/Text/Text'
import {atoms as a, useIsTextLarge, useTheme} from '@/components/theme'
import {openingVerb} from '@/lib/actions/wants'
import {useInTime} from '@/lib/async/slow-values'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {displayHandle} from '@/lib/strings/handles'
import {AccountList} from '@/screens/account/Login/accounts/AccountList'
import {useAccountSwitcher} from '@/screens/account/Login/accounts/useAccountSwitcher'
import {useLoggedOutViewControls} from '@/state/account/logged-out/view'
import {useBeginAction} from '@/state/actions/sentence/begin'
import {useSellsYet} from '@/state/business/doors/sells'
import {useBusinessCount} from '@/state/business/pill/pill'
import {useGeolocation} from '@/state/device/geolocation'
import {showsDistribution, useDistributionAgentStatus} from '@/state/distribution/gate'
import {useWaitingInvites} from '@/state/games/invites'
import {useOutsideAction} from '@/state/home/explore/action'
import {useWaitingChats} from '@/state/home/waiting-chats'
import {useMirvakUnreadCount, useUnreadNotifications} from '@/state/notifications/unread'
import {useCurrentAccountProfile} from '@/state/people/useCurrentAccountProfile'
import {useSession} from '@/state/session'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {listenSoftReset} from '@/state/shell/navigation/events'
import {useWhileInFront} from '@/state/shell/navigation/in-front'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {useLivingFacts, useWorkFacts} from './facts'
import {GROUPS, ROWS, type YouRow} from './rows'
import {type Fact, LivingSection, WorkSection} from './sections'

/** So long the rest of the page waits for answers that add rows to it. */
const WAITS_MS = 1500
const [FIRST, ...OTHERS] = GROUPS

/** Who one is on this phone, and the doors to what one keeps and decides. */
export function YouScreen({route}: ScreenProps<'MyProfile'>) {
  const {currentAccount} = useSession()
  const {data: agent, isLoading: isAgentLate} = useDistributionAgentStatus()
  const living = useLivingFacts()
  const work = useWorkFacts()
  const sells = useSellsYet()
  const isWhole = living.isWhole && work.isWhole && !isAgentLate
  const isFocused = useIsFocused()
  const inTime = useInTime(isWhole, WAITS_MS, isFocused)
  const areSellersInTime = useInTime(sells !== undefined, WAITS_MS, isFocused)
  const areAgentsInTime = useInTime(!isAgentLate, WAITS_MS, isFocused)
  const {steady} = useSteadyOrder(isFocused)
  const bottom = useBottomBarOffset(24)
  useLandingReady((route.params as {islandLanding?: string} | undefined)?.islandLanding, true)
  const page = useRef<ComponentRef<typeof Animated.ScrollView>>(null)
  useWhileInFront(() => listenSoftReset(() => page.current?.scrollTo({y: 0, animated: true})))
  if (!currentAccount) return null
  const isAgent = showsDistribution(agent?.isAgent, currentAccount.did)
  const sections = [
    {key: 'living', isTold: inTime || living.isWhole, node: <Living facts={living.facts} />},
    {key: 'work', isTold: inTime || work.isWhole, node: <WorkSection facts={work.facts} />},
    {
      key: 'sellers',
      isTold: sells && !areSellersInTime,
      node: <Doors groups={['business']} has={isFor => isFor === 'sellers'} />,
    },
    {
      key: 'agents',
      isTold: isAgent && !areAgentsInTime,
      node: <Doors groups={['business']} has={isFor => isFor === 'agents'} />,
    },
  ]
  const told = steady(
    'sections',
    sections.filter(({isTold}) => isTold),
  ).map(({key, node}) => <Fragment key={key}>{node}</Fragment>)
  return (
    <Layout.Screen testID="youScreen">
      <Layout.Content
        ref={page}
        contentContainerStyle={[a.px_lg, a.pt_2xl, a.gap_xl, {paddingBottom: bottom}]}
      >
        <Face />
        <Doors groups={[FIRST]} />
        {inTime === undefined ? (
          <Surface>
            <Loading />
          </Surface>
        ) : (
          <>
            {inTime && told}
            <Doors
              groups={OTHERS}
              has={isFor =>
                !isFor ||
                (isFor === 'sellers' ? sells && areSellersInTime : isAgent && areAgentsInTime)
              }
            />
            <Accounts did={currentAccount.did} />
            {/* What comes later than that moves nothing. */}
            {!inTime && told}
          </>
        )}
      </Layout.Content>
    </Layout.Screen>
  )
}

interface DoorsProps {
  groups: readonly YouRow['group'][]
  /** Whether rows for these people are among them; by itself only those for everybody. */
  has?: (isFor: YouRow['isFor']) => boolean | undefined
}

/** The rows that lead to other pages, a card for each group. */
function Doors({groups, has = isFor => !isFor}: DoorsProps) {
  const {t} = useLingui()
  const navigation = useNavigation()
  const {countryCode} = useGeolocation()
  const counts = {
    chats: useChatsCount(),
    news: useNewsCount(),
    business: useWaitingCount(),
    invites: useInvitesCount(),
  }
  const isOffered = (row: YouRow) => has(row.isFor) && (row.isOffered?.(countryCode) ?? true)
  return groups.map(group => {
    const rows = ROWS.filter(row => row.group === group && isOffered(row))
    return (
      rows.length > 0 && (
        <Surface key={group}>
          {rows.map(({icon, title, to, counts: what}) => (
            <Row
              key={title.id}
              icon={icon}
              title={t(title)}
              {...(what && counts[what])}
              chevron
              onPress={() => (typeof to === 'function' ? to() : navigation.navigate(to))}
            />
          ))}
        </Surface>
      )
    )
  })
}

/** The other accounts on this phone, and the way out. */
function Accounts({did}: {did: string}) {
  const {t} = useLingui()
  const {requestSwitchToAccount} = useLoggedOutViewControls()
  const {onPressSwitchAccount, pendingDid} = useAccountSwitcher()
  const signOut = Prompt.usePromptControl()
  return (
    <>
      <AccountList
        pendingDid={pendingDid}
        onSelectAccount={account => {
          if (account.did !== did) void onPressSwitchAccount(account, 'You')
        }}
        onSelectOther={() => requestSwitchToAccount({requestedAccount: 'sign-in'})}
      />
      <Surface>
        <Row testID="signOut" icon={Leave} title={t`Sign out`} onPress={() => signOut.open()} />
      </Surface>
      <SignOutPrompt control={signOut} />
    </>
  )
}

/** What goes on in one's life. */
function Living({facts}: {facts: readonly Fact[]}) {
  const begin = useBeginAction()
  const working = useOutsideAction() !== undefined
  return (
    <LivingSection
      facts={facts}
      working={working}
      onWorking={isOn => isOn && begin(openingVerb(new Date()))}
    />
  )
}

/** In how many chats something is unread. */
function useChatsCount() {
  const {t} = useLingui()
  const {total: count, isMore} = useWaitingChats()
  if (!count) return
  return {
    trailing: <ToldCount count={count} isMore={isMore} />,
    accessibilityLabel: isMore
      ? t`Messages, ${plural(count, {one: 'more than # new', other: 'more than # new'})}`
      : t`Messages, ${plural(count, {one: '# new', other: '# new'})}`,
  }
}

/** How much the row of the notifications has to tell. */
function useNewsCount() {
  const {t} = useLingui()
  const social = useUnreadNotifications()
  const count = (Number.parseInt(social, 10) || 0) + useMirvakUnreadCount()
  if (!count) return
  const isMore = social.endsWith('+')
  return {
    trailing: <ToldCount count={count} isMore={isMore} />,
    accessibilityLabel: isMore
      ? t`Notifications, ${plural(count, {one: 'at least # new', other: 'at least # new'})}`
      : t`Notifications, ${plural(count, {one: '# new', other: '# new'})}`,
  }
}

/** How much waits in the user's business. */
function useWaitingCount() {
  const {t, i18n} = useLingui()
  const count = useBusinessCount()
  if (!count) return
  const shown = i18n.number(count)
  return {
    trailing: <ToldCount count={count} />,
    accessibilityLabel: t`Your business, ${shown} waiting`,
  }
}

/** How many ask the user to play. */
function useInvitesCount() {
  const {t} = useLingui()
  const {length: count} = useWaitingInvites()
  if (!count) return
  return {
    trailing: <ToldCount count={count} />,
    accessibilityLabel: t`Play, ${plural(count, {one: '# invite', other: '# invites'})}`,
  }
}

function Face() {
  const {t} = useLingui()
  const navigation = useNavigation()
  const {atoms} = useTheme()
  const isLarge = useIsTextLarge()
  const {row, textStart} = useReading()
  const {currentAccount} = useSession()
  const profile = useCurrentAccountProfile()
  const handle = displayHandle(profile?.handle ?? currentAccount?.handle ?? '')
  const name = sanitizeDisplayName(profile?.displayName) || handle
  return (
    <Pressable
      testID="youFace"
      accessibilityRole="link"
      accessibilityLabel={t`${name}, your profile`}
      onPress={() => navigation.navigate('Profile', {name: 'me'})}
      style={({pressed}) => [row, a.align_center, a.gap_md, pressed && {opacity: 0.7}]}
    >
      <UserAvatar size={64} avatar={profile?.avatar} name={name} />
      <View style={a.flex_1}>
        <Text
          emoji
          accessibilityRole="header"
          numberOfLines={isLarge ? 2 : 1}
          style={[PAGE_TITLE, a.font_bold, textStart]}
        >
          {name}
        </Text>
        {name !== handle && (
          <Text numberOfLines={1} style={[a.text_sm, textStart, atoms.text_contrast_medium]}>
            {handle}
          </Text>
        )}
      </View>
      <RowChevron />
    </Pressable>
  )
}
