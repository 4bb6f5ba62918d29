// What has to hear of an account's end, whether it was used or not.
import '@/state/messages/file-folders'
import '@/lib/files-for-others'
import '@/state/shell/preferences/seller-record'
import type {ComponentType} from 'react'
import {NetworkAgeProvider} from '@/components/age/NetworkAgeProvider'
import {Provider as ContextMenuProvider} from '@/components/ContextMenu/overlay'
import {Provider as GlobalDialogsProvider} from '@/components/Dialog/global'
import {late} from '@/components/late'
import {TapCatch} from '@/components/layer/Layer'
import {useLinkMeans} from '@/components/open-link/useOpenLink'
import {
  Outlet as PolicyUpdateOutlet,
  Provider as PolicyUpdateProvider,
} from '@/components/PolicyNotice/context'
import {GestureEventsProvider} from '@/components/Tooltip/touches'
import {IS_GAMES_APP} from '@/env'
import {IS_MIRVAK_V1} from '@/env/scope'
import {cropperRequest} from '@/lib/media/cropper'
import {waitingAlerts} from '@/platform/alert'
import {Provider as EmailVerificationProvider} from '@/state/account-email/gate'
import {MIRVAK_AGE_POLICY} from '@/state/age/policy'
import {PassiveAnalytics} from '@/state/analytics/passive'
import {VornPageActiveProvider} from '@/state/ask/vorn-page'
import {AudioPlayerProvider, useAudioPlayer} from '@/state/audio-player/AudioPlayerProvider'
import {collapsePlayerToWave, useSpinePlayerStage} from '@/state/audio-player/stage'
import {useLetOthersBegin} from '@/state/explore/begin'
import {closeSigProfile, useSigProfileTarget} from '@/state/games/sig/profile-target'
import {MessagesProvider} from '@/state/messages/MessagesProvider'
import {useOwnChat} from '@/state/messages/mirvak-chat/follow'
import {Provider as ModerationOptsProvider} from '@/state/moderation/options'
import {closeShopCard, useShopCard} from '@/state/projects/shop-card'
import {BackgroundNotificationPreferencesProvider} from '@/state/push/background-preferences'
import {useNotificationsRegistration} from '@/state/push/network-hooks'
import {useMirvakNotificationsRegistration} from '@/state/push/registration'
import {useNotificationCounts} from '@/state/queries/notifications/unread'
import {Provider as LabelDefinitionsProvider} from '@/state/queries/preferences/label-definitions'
import {useAwaitedSounds} from '@/state/queries/sounds/awaited'
import {useLiveJobFollowed} from '@/state/ride/follow'
import {useMirvakAuthSync} from '@/state/session/backend/auth-sync'
import {composer, setComposerAside} from '@/state/shell/composer'
import {useIsDrawerOpen, useSetDrawerOpen} from '@/state/shell/drawer/open'
import {endAction, useOutsideAction} from '@/state/shell/explore/action'
import {WatchPageActiveProvider} from '@/state/shell/home-rooms/pager'
import {closeSpineAsk, useSpineAsk} from '@/state/shell/islands/ask'
import {
  closeIslandSignIn,
  closeProfileIsland,
  useIslandSignIn,
  useProfileIsland,
} from '@/state/shell/islands/requests'
import type {LeaveReason} from '@/state/shell/layers'
import {Provider as UsedStarterPacksProvider} from '@/state/shell/logged-out/used-starter-packs'
import {Provider as LoggedOutViewProvider} from '@/state/shell/logged-out/view'
import {closeModal, useModals} from '@/state/shell/modals'
import {closeSpineNeeds, useSpineNeedsOpen} from '@/state/shell/needs-you/open'
import {closePlusSheet, usePlusSheetOpen} from '@/state/shell/plus-sheet/plus-store'
import {closeSpineStores, useSpineStoresOpen} from '@/state/shell/rooms/picker'
import {Provider as SelectedFeedProvider} from '@/state/shell/selected-feed/selected-feed'
import {useCameraSeat} from '@/state/shell/spine/camera-seat'
import {closeStripSearch, useStripSearch} from '@/state/shell/spine/strip-search'
import {useOTAUpdates} from '@/state/shell/updates/hooks'
import {activeSpace} from '@/state/space/space'
import {Provider as StarterPackEntryProvider} from '@/state/starter-pack-entry/provider'
import {useShownStitch} from '@/state/stitch/store'
import {useRetryAfterOutage} from './after-outage'
import {CallsHost} from './calls/CallsHost'
import {useDeepLinks} from './deep-links/follow'
import {useEndedSession, useHeldRoute} from './gated-stack/after-sign-in'
import {Provider as IntentDialogsProvider, useIntentDialogs} from './intents/dialogs'
import {useIntentLinks} from './intents/links'
import {LIKELY_HOSTS} from './likely-hosts'
import {useLikelyNext} from './likely-next'
import {useLiveRings} from './live-rings'
import {useLowerLayers, useRailInUse} from './lower-layers'
import type {Provider} from './nested'
import {onDemand, opened, useCameraComes} from './on-demand'
import {useOutbox} from './outbox/useOutbox'
import {usePaidBookings} from './paid-bookings'
import {useNotificationsHandler} from './push/handler'
import {useResumedSpace} from './space/useResumedSpace'

/** Around the navigators and everything that floats above them, the first outermost. */
export const PROVIDERS: readonly Provider[] = [
  NetworkAgeProvider,
  LabelDefinitionsProvider,
  ModerationOptsProvider,
  MessagesProvider,
  EmailVerificationProvider,
  UsedStarterPacksProvider,
  StarterPackEntryProvider,
  LoggedOutViewProvider,
  GlobalDialogsProvider,
  SelectedFeedProvider,
  WatchPageActiveProvider,
  GestureEventsProvider,
  PolicyUpdateProvider,
  ContextMenuProvider,
  VornPageActiveProvider,
  BackgroundNotificationPreferencesProvider,
  IntentDialogsProvider,
  AudioPlayerProvider,
  CallsHost,
]

/** What goes on for as long as the app runs. They run inside the navigation container, in this order. */
export const HOOKS: readonly (() => void)[] = [
  useLowerLayers,
  useRailInUse,
  useMirvakAuthSync,
  useOwnChat,
  useNotificationCounts,
  useEndedSession,
  useHeldRoute,
  useNotificationsHandler,
  useMirvakNotificationsRegistration,
  useNotificationsRegistration,
  useDeepLinks,
  useIntentLinks,
  useLinkMeans,
  useRetryAfterOutage,
  usePaidBookings,
  useOutbox,
  useOTAUpdates,
  useLikelyNext,
  useLiveRings,
  useResumedSpace,
  useLiveJobFollowed,
  useLetOthersBegin,
]

/**
 * Follows the pattern of the openers in `HOSTS`: false while the drawer is closed, and a function
 * that closes it while it is open. `onDemand` only looks at whether the value is truthy, so the
 * function counts as wanted and `DrawerLayout` is mounted. It has a name of its own because it
 * needs two hooks, the open state and its setter, where most entries read a single store in an
 * arrow function.
 */
function useOpenDrawer() {
  // The setter is fetched before the open state is looked at, on every render. Moved to the right
  // of the `&&` below, this hook would run only while the drawer is open, and React would find a
  // different number of hooks from one render to the next.
  const setOpen = useSetDrawerOpen()
  // The hook has to stand left of the `&&`, where it always runs; the right side may hold only
  // plain code. With the drawer closed the result is false, with the drawer open it is the arrow
  // function, never true itself, so compare it by truthiness and not with `=== true`. The arrow is
  // a new function on each render and should not be used as a dependency.
  return useIsDrawerOpen() && (() => setOpen(false))
}

/**
 * The opener of the dialog that verifies an email address, in the same form as `useOpenDrawer`:
 * false, or a function that takes the request back. It reads the context of
 * `IntentDialogsProvider`, which is one of `PROVIDERS`, so the host that uses it has to be
 * rendered inside those.
 */
function useVerifyEmail() {
  // State and setter come from one call, so the closer below clears the very state that the test
  // beside it looks at.
  const {verifyEmailState, setVerifyEmailState} = useIntentDialogs()
  // The test is against undefined and not for truthiness, so any other value in the state counts
  // as a request. The setter is called with `?.` because the context may have none, and then
  // closing does nothing. Otherwise the state goes back to undefined, and the next render returns
  // false. The host itself stays mounted after that, since `onDemand` never resets what it has
  // once shown.
  return verifyEmailState !== undefined && (() => setVerifyEmailState?.(undefined))
}

/** Nobody has seen it yet: what was written earlier stays where it is. */
const leaveUnseenComposer = (why: LeaveReason) => {
  // Of the closers here this one looks at the reason it is given. For `account` it does nothing at
  // all; for every other reason it calls `setComposerAside`. The entry in `HOSTS` therefore names
  // the function directly, so that the argument can reach it. An arrow without parameters around
  // it, like the one around `closeModal`, would drop the reason, `why` would be undefined, and the
  // composer would be set aside in the `account` case too.
  if (why !== 'account') setComposerAside()
}

/** The games edition tells of chips, and of what other players want. */
const GAMES_HOSTS: readonly ComponentType[] = [
  late(() => import('@/components/games/chips/RewardToast'), 'RewardToast'),
  late(() => import('@/components/games/sig/banners/SigNews'), 'SigNews'),
]

/** Profiles and settings of the board game, from wherever they are opened. */
const SigPeople = onDemand(
  () => useSigProfileTarget() !== null && closeSigProfile,
  () => import('@/components/games/sig/people/SigPeopleHost'),
  'SigPeopleHost',
)

/** What stands for the main edition's bar at times, or opens from it. */
const BAR_HOSTS: readonly ComponentType[] = [
  onDemand(
    () => useCameraSeat().open,
    () => import('./spine/shutter/SpineShutterHost'),
    'SpineShutterHost',
  ),
  onDemand(
    () => useSpineStoresOpen() && closeSpineStores,
    () => import('./spine/StoresPicker'),
    'StoresPicker',
  ),
  onDemand(
    () => useStripSearch() !== null && closeStripSearch,
    () => import('./spine/search-page/StripSearch'),
    'StripSearch',
  ),
]

/**
 * What can appear over every screen. What opens last lies on top, whatever its place in this list. Each
 * names what opens it, and what takes that back, and loads with it; the few `late` ones listen for
 * something by themselves.
 */
export const HOSTS: readonly ComponentType[] = [
  PassiveAnalytics,
  TapCatch,
  ...Object.values(LIKELY_HOSTS),
  onDemand(useCameraComes, () => import('./home-header/HomeCamera'), 'HomeCamera'),
  onDemand(
    () => useShownStitch() !== undefined,
    () => import('./stitch/FloatingStitchProgress'),
    'FloatingStitchProgress',
  ),
  onDemand(
    () => activeSpace.useValue(({space}) => space !== undefined),
    () => import('./space/SpaceHost'),
    'SpaceHost',
  ),
  onDemand(useOpenDrawer, () => import('./home-header/DrawerLayout'), 'DrawerLayout'),
  ...(IS_MIRVAK_V1 ? BAR_HOSTS : []),
  ...(IS_GAMES_APP ? GAMES_HOSTS : []),
  SigPeople,
  onDemand(
    () => useSpinePlayerStage() === 'full' && collapsePlayerToWave,
    () => import('./spine/player/SpinePlayerSurface'),
    'SpinePlayerSurface',
  ),
  onDemand(
    () => useAudioPlayer(({isExpanded, collapse}) => isExpanded && collapse),
    () => import('./spine/player/FullPlayerHost'),
    'FullPlayerHost',
  ),
  onDemand(
    () => useProfileIsland() !== null && closeProfileIsland,
    () => import('./islands/profile/SpineProfileHost'),
    'SpineProfileHost',
  ),
  onDemand(
    () => useSpineNeedsOpen() && closeSpineNeeds,
    () => import('./islands/needs/SpineNeedsIsland'),
    'SpineNeedsIsland',
  ),
  onDemand(
    () => useSpineAsk().open && closeSpineAsk,
    () => import('./islands/ask/SpineAskIsland'),
    'SpineAskIsland',
  ),
  onDemand(
    () => useIslandSignIn() !== null && closeIslandSignIn,
    () => import('./islands/sign-in/SignInHost'),
    'SignInHost',
  ),
  onDemand(
    () => useOutsideAction() !== undefined && endAction,
    () => import('./action/ActionHost'),
    'ActionHost',
  ),
  onDemand(
    () => usePlusSheetOpen() && closePlusSheet,
    () => import('./bottom-bar/plus/PlusSheetHost'),
    'PlusSheetHost',
  ),
  onDemand(
    () => useShopCard() !== null && closeShopCard,
    () => import('@/components/trade/shop-share/ShopShareSheet'),
    'ShopShareSheet',
  ),
  onDemand(
    () => composer.useValue() !== undefined && leaveUnseenComposer,
    () => import('@/screens/Composer/Composer'),
    'Composer',
  ),
  onDemand(
    () => useModals().isModalActive && (() => closeModal()),
    () => import('./modals/ModalsContainer'),
    'ModalsContainer',
  ),
  late(() => import('@/components/assistant/lines/AskKeywordFlight'), 'AskKeywordFlight'),
  late(() => import('@/components/BottomSheet/BottomSheet'), 'BottomSheetOutlet'),
  late(() => import('@/components/Portal/Portal'), 'Outlet'),
  late(() => import('@/components/age/MirvakDobSheetHost'), 'MirvakDobSheetHost'),
  onDemand(
    () => cropperRequest.useValue()?.cancel ?? false,
    () => import('@/components/ImageCropper/ImageCropper'),
    'ImageCropper',
  ),
  onDemand(
    opened(dialogs => dialogs.signinDialogControl),
    () => import('@/screens/LoggedOut/SigninDialog'),
    'SigninDialog',
  ),
  onDemand(
    opened(dialogs => dialogs.inAppBrowserConsentControl.control),
    () => import('@/components/open-link/InAppBrowserConsentDialog'),
    'InAppBrowserConsentDialog',
  ),
  onDemand(
    opened(dialogs => dialogs.linkWarningDialogControl.control),
    () => import('@/components/open-link/LinkWarningDialog'),
    'LinkWarningDialog',
  ),
  onDemand(
    opened(dialogs => dialogs.reportDialogControl.control),
    () => import('@/components/moderation/report/ReportDialog'),
    'GlobalReportDialog',
  ),
  onDemand(
    opened(dialogs => dialogs.postSettingsDialogControl.control),
    () => import('@/components/network/post/interaction-settings/GlobalPostSettingsDialog'),
    'GlobalPostSettingsDialog',
  ),
  onDemand(
    opened(dialogs => dialogs.mutedWordsDialogControl),
    () => import('@/screens/Moderation/MutedWordsDialog'),
    'MutedWordsDialog',
  ),
  onDemand(
    opened(dialogs => dialogs.emailDialogControl.control),
    () => import('@/screens/Settings/email/EmailDialog'),
    'EmailDialog',
  ),
  onDemand(
    useVerifyEmail,
    () => import('./intents/VerifyEmailIntentDialog'),
    'VerifyEmailIntentDialog',
  ),
  late(() => import('@/components/NoticeSheet'), 'NoticeSheetHost'),
  onDemand(
    () => waitingAlerts.useValue().length > 0,
    () => import('@/components/Alert/Alert'),
    'GlobalAlertHost',
  ),
  late(() => import('@/components/PolicyNotice/PolicyUpdateOverlay'), 'PolicyUpdateOverlay'),
  PolicyUpdateOutlet,
  ...(MIRVAK_AGE_POLICY ? [] : [late(() => import('./intents/AgeCheckReturn'), 'AgeCheckReturn')]),
  onDemand(
    () => useAwaitedSounds().length > 0,
    () => import('@/components/sounds/AwaitedSounds'),
    'AwaitedSounds',
  ),
  late(() => import('@/components/Toast'), 'ToastOutlet'),
]
