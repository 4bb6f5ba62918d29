import './account/sign-out'
import type {ComponentType} from 'react'
import {NetworkAgeProvider} from '@/components/age/NetworkAgeProvider'
import {MenuOutlet} from '@/components/ContextMenu/overlay'
import {globalDialogs} from '@/components/Dialog/global'
import {late} from '@/components/late'
import {TapCatch} from '@/components/layer/Layer'
import {useLinkMeans} from '@/components/open-link/useOpenLink'
import {useCardSheet} from '@/components/orders/checkout/card/StripeProvider'
import {Outlet as PolicyUpdateOutlet} from '@/components/PolicyNotice/outlet'
import {IS_GAMES_APP} from '@/env'
import {IS_MIRVAK_V1} from '@/env/scope'
import {MIRVAK_AGE_POLICY} from '@/lib/age/policy'
import {cropperRequest} from '@/lib/media/cropper'
import {waitingAlerts} from '@/platform/alert'
import {useEmailVerification} from '@/state/account/email/gate'
import {useLetOthersBegin} from '@/state/actions/sentence/begin'
import {useGatesFollowed} from '@/state/analytics/analytics'
import {PassiveAnalytics} from '@/state/analytics/passive'
import {closeSpineAsk, useSpineAsk} from '@/state/assistant/island'
import {usePaidBookings} from '@/state/bookings/paid-bookings'
import {useLocalProjectsPushed} from '@/state/business/local/plus-projects'
import {closeShopCard, useShopCard} from '@/state/business/shop-card'
import {composer, setComposerAside} from '@/state/composer/composer'
import {useLateDraft} from '@/state/composer/written'
import {endAction, useOutsideAction} from '@/state/home/explore/action'
import {activeLive} from '@/state/live/active'
import {IS_BUS_OFFERED} from '@/state/messages/events/provider'
import {useSafeDrafts} from '@/state/messages/MessageDrafts'
import {MessagesProvider} from '@/state/messages/MessagesProvider'
import {useOwnChat} from '@/state/messages/own/follow'
import {Provider as ModerationOptsProvider} from '@/state/moderation/options'
import {useRememberedSeller} from '@/state/money/queries/seller'
import {closeSpineNeeds, useSpineNeedsOpen} from '@/state/notifications/needs-you/open'
import {useNotificationsRegistration} from '@/state/notifications/push/network-hooks'
import {useMirvakNotificationsRegistration} from '@/state/notifications/push/registration'
import {useNotificationCounts} from '@/state/notifications/queries/unread'
import {useAudioPlayer} from '@/state/player/AudioPlayerProvider'
import {collapsePlayerToWave, useSpinePlayerStage} from '@/state/player/stage'
import {useLiveJobFollowed} from '@/state/rides/follow'
import {closeStripSearch, useStripSearch} from '@/state/search/strip-search'
import {useMirvakAuthSync} from '@/state/session/backend/auth-sync'
import {useIsDrawerOpen, useSetDrawerOpen} from '@/state/shell/drawer/open'
import {
  closeIslandSignIn,
  closeProfileIsland,
  useIslandSignIn,
  useProfileIsland,
} from '@/state/shell/islands/requests'
import type {LeaveReason} from '@/state/shell/layers'
import {closeModal, useModals} from '@/state/shell/modals'
import {useClearForPages} from '@/state/shell/navigation/clear-for-pages'
import {closePlusSheet, usePlusSheetOpen} from '@/state/shell/plus-sheet/plus-store'
import {useCameraSeat} from '@/state/shell/spine/camera-seat'
import {useOTAUpdates} from '@/state/shell/updates/hooks'
import {useAwaitedSounds} from '@/state/sounds/queries/awaited'
import {closeSpineStores, useSpineStoresOpen} from '@/state/studio/rooms/picker'
import {activeSpace} from '@/state/talks/space'
import {useResumedSpace} from '@/state/talks/useResumedSpace'
import {useShownStitch} from '@/state/video-editor/stitch/store'
import {closeSigProfile, useSigProfileTarget} from '@/state/voz/profile-target'
import {useEndedSession, useHeldRoute} from './account/gated-stack/after-sign-in'
import {emailToConfirm} from './account/intents/email-to-confirm'
import {useIntentLinks} from './account/intents/links'
import {useRetryAfterOutage} from './after-outage'
import {CallsHost} from './calls/CallsHost'
import {useDeepLinks} from './deep-links/follow'
import {useClearedFiles} from './lent-files'
import {LIKELY_HOSTS} from './likely-hosts'
import {useLikelyNext} from './likely-next'
import {useLiveRings} from './live/live-rings'
import {useLowerLayers, useRailInUse} from './lower-layers'
import type {Provider} from './nested'
import {Notices} from './notices'
import {useNotificationsHandler} from './notifications/push/handler'
import {onDemand, opened, useCameraComes} from './on-demand'
import {useOutbox} from './outbox/useOutbox'

/** Around the navigators and everything that floats above them, the first outermost. */
export const PROVIDERS: readonly Provider[] = [
  ...(MIRVAK_AGE_POLICY ? [] : [NetworkAgeProvider]),
  ModerationOptsProvider,
  ...(IS_BUS_OFFERED ? [MessagesProvider] : []),
  ...(IS_MIRVAK_V1 ? [] : [CallsHost]),
]

/**
 * What goes on for as long as the app runs. They run inside the navigation container, in this order. Their modules are
 * loaded before the first screen, which leans on what they lend (`lower-layers.ts`) and note.
 */
export const HOOKS: readonly (() => void)[] = [
  useLowerLayers,
  useClearForPages,
  useRailInUse,
  useMirvakAuthSync,
  useEmailVerification,
  useGatesFollowed,
  useOwnChat,
  useSafeDrafts,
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
  useClearedFiles,
  useLiveRings,
  useResumedSpace,
  useLiveJobFollowed,
  useLetOthersBegin,
  useRememberedSeller,
  useCardSheet,
  useLocalProjectsPushed,
]

function useOpenDrawer() {
  const setOpen = useSetDrawerOpen()
  return useIsDrawerOpen() && (() => setOpen(false))
}

function useVerifyEmail() {
  return emailToConfirm.useValue() !== undefined && (() => emailToConfirm.set(undefined))
}

/** Nobody has seen it yet: what was written earlier stays where it is. */
const leaveUnseenComposer = (why: LeaveReason) => {
  if (why !== 'account') setComposerAside()
}

/** The games edition tells of chips, and of what other players want. */
const GAMES_HOSTS: readonly ComponentType[] = [
  late(() => import('@/components/games/chips/RewardToast'), 'RewardToast'),
  late(() => import('@/components/voz/banners/VozNews'), 'VozNews'),
]

/** Profiles and settings of the board game, from wherever they are opened. */
const SigPeople = onDemand(
  () => useSigProfileTarget() !== null && closeSigProfile,
  () => import('@/components/voz/people/VozPeopleHost'),
  'VozPeopleHost',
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
    () => import('./search/StripSearch'),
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
  onDemand(useCameraComes, () => import('./home/HomeCamera'), 'HomeCamera'),
  onDemand(
    () => useShownStitch() !== undefined,
    () => import('./video-editor/stitch/FloatingStitchProgress'),
    'FloatingStitchProgress',
  ),
  onDemand(
    () => activeLive.useValue(({phase, kind}) => !kind && phase !== 'idle'),
    () => import('./live/OwnLive'),
    'OwnLive',
  ),
  onDemand(
    () => activeSpace.useValue(({space}) => space !== undefined),
    () => import('./talks/SpaceHost'),
    'SpaceHost',
  ),
  onDemand(useOpenDrawer, () => import('./home/DrawerLayout'), 'DrawerLayout'),
  ...(IS_MIRVAK_V1 ? BAR_HOSTS : []),
  ...(IS_GAMES_APP ? GAMES_HOSTS : []),
  SigPeople,
  onDemand(
    () => useSpinePlayerStage() === 'full' && collapsePlayerToWave,
    () => import('./player/SpinePlayerSurface'),
    'SpinePlayerSurface',
  ),
  onDemand(
    () => useAudioPlayer(({isExpanded, collapse}) => isExpanded && collapse),
    () => import('./player/FullPlayerHost'),
    'FullPlayerHost',
  ),
  onDemand(
    () => useProfileIsland() !== null && closeProfileIsland,
    () => import('./people/SpineProfileHost'),
    'SpineProfileHost',
  ),
  onDemand(
    () => useSpineNeedsOpen() && closeSpineNeeds,
    () => import('./notifications/needs/SpineNeedsIsland'),
    'SpineNeedsIsland',
  ),
  onDemand(
    () => useSpineAsk().open && closeSpineAsk,
    () => import('./assistant/island/SpineAskIsland'),
    'SpineAskIsland',
  ),
  onDemand(
    () => useIslandSignIn() !== null && closeIslandSignIn,
    () => import('./account/sign-in/SignInHost'),
    'SignInHost',
  ),
  onDemand(
    () => useOutsideAction() !== undefined && endAction,
    () => import('./actions/ActionHost'),
    'ActionHost',
  ),
  onDemand(
    () => usePlusSheetOpen() && closePlusSheet,
    () => import('./bottom-bar/plus/PlusSheetHost'),
    'PlusSheetHost',
  ),
  onDemand(
    () => useShopCard() !== null && closeShopCard,
    () => import('@/components/shop/shop-share/ShopShareSheet'),
    'ShopShareSheet',
  ),
  onDemand(
    () => composer.useValue() !== undefined && leaveUnseenComposer,
    () => import('@/screens/composer/Composer'),
    'Composer',
  ),
  onDemand(
    () => useLateDraft() !== undefined,
    () => import('./posts/LateDraft'),
    'LateDraft',
  ),
  onDemand(
    () => useModals().isModalActive && (() => closeModal()),
    () => import('./modals/ModalsContainer'),
    'ModalsContainer',
  ),
  late(() => import('@/components/assistant/lines/AskKeywordFlight'), 'AskKeywordFlight'),
  MenuOutlet,
  late(() => import('@/components/BottomSheet/BottomSheet'), 'BottomSheetOutlet'),
  late(() => import('@/components/Portal/Portal'), 'Outlet'),
  late(() => import('@/components/age/MirvakDobSheetHost'), 'MirvakDobSheetHost'),
  onDemand(
    () => cropperRequest.useValue()?.cancel ?? false,
    () => import('@/components/ImageCropper/ImageCropper'),
    'ImageCropper',
  ),
  onDemand(
    opened(globalDialogs.signinDialogControl),
    () => import('@/screens/account/LoggedOut/SigninDialog'),
    'SigninDialog',
  ),
  onDemand(
    opened(globalDialogs.inAppBrowserConsentControl.control),
    () => import('@/components/open-link/InAppBrowserConsentDialog'),
    'InAppBrowserConsentDialog',
  ),
  onDemand(
    opened(globalDialogs.linkWarningDialogControl.control),
    () => import('@/components/open-link/LinkWarningDialog'),
    'LinkWarningDialog',
  ),
  onDemand(
    opened(globalDialogs.reportDialogControl.control),
    () => import('@/components/moderation/report/ReportDialog'),
    'GlobalReportDialog',
  ),
  onDemand(
    opened(globalDialogs.postSettingsDialogControl.control),
    () => import('@/components/posts/interaction-settings/GlobalPostSettingsDialog'),
    'GlobalPostSettingsDialog',
  ),
  onDemand(
    opened(globalDialogs.mutedWordsDialogControl),
    () => import('@/screens/moderation/MutedWordsDialog'),
    'MutedWordsDialog',
  ),
  onDemand(
    opened(globalDialogs.emailDialogControl.control),
    () => import('@/screens/settings/email/EmailDialog'),
    'EmailDialog',
  ),
  onDemand(
    useVerifyEmail,
    () => import('./account/intents/VerifyEmailIntentDialog'),
    'VerifyEmailIntentDialog',
  ),
  Notices,
  onDemand(
    () => waitingAlerts.useValue().length > 0,
    () => import('@/components/Alert/Alert'),
    'GlobalAlertHost',
  ),
  late(() => import('@/components/PolicyNotice/PolicyUpdateOverlay'), 'PolicyUpdateOverlay'),
  PolicyUpdateOutlet,
  ...(MIRVAK_AGE_POLICY
    ? []
    : [late(() => import('./account/intents/AgeCheckReturn'), 'AgeCheckReturn')]),
  onDemand(
    () => useAwaitedSounds().length > 0,
    () => import('@/components/sounds/AwaitedSounds'),
    'AwaitedSounds',
  ),
  late(() => import('@/components/Toast'), 'ToastOutlet'),
]
