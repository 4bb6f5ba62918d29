import type {ComponentType} from 'react'
import {NetworkAgeProvider} from '@/components/age/NetworkAgeProvider'
import {Provider as ContextMenuProvider} from '@/components/ContextMenu/overlay'
import {Provider as GlobalDialogsProvider} from '@/components/Dialog/global'
import {late} from '@/components/late'
import {useLinkMeans} from '@/components/open-link/useOpenLink'
import {
  Outlet as PolicyUpdateOutlet,
  Provider as PolicyUpdateProvider,
} from '@/components/PolicyNotice/context'
import {GestureEventsProvider} from '@/components/Tooltip/touches'
import {MIRVAK_AGE_POLICY} from '@/state/age/policy'
import {PassiveAnalytics} from '@/state/analytics/passive'
import {VornPageActiveProvider} from '@/state/ask/vorn-page'
import {Provider as ModerationOptsProvider} from '@/state/moderation/options'
import {Provider as LabelDefinitionsProvider} from '@/state/queries/preferences/label-definitions'
import {useMirvakAuthSync} from '@/state/session/backend/auth-sync'
import {useMirvakUserRegistration} from '@/state/session/backend/registration'
import {Provider as HomeBadgeProvider} from '@/state/shell/home-header/badge'
import {WatchPageActiveProvider} from '@/state/shell/home-rooms/pager'
import {Provider as UsedStarterPacksProvider} from '@/state/shell/logged-out/used-starter-packs'
import {Provider as LoggedOutViewProvider} from '@/state/shell/logged-out/view'
import {Provider as SelectedFeedProvider} from '@/state/shell/selected-feed/selected-feed'
import {useOTAUpdates} from '@/state/shell/updates/hooks'
import {Provider as StarterPackEntryProvider} from '@/state/starter-pack-entry/provider'
import {useRetryAfterOutage} from './after-outage'
import {useDeepLinks} from './deep-links/follow'
import {useAccountChange, useEndedSession, useHeldRoute} from './gated-stack/after-sign-in'
import {Provider as IntentDialogsProvider} from './intents/dialogs'
import {useIntentLinks} from './intents/links'
import {useLikelyNext} from './likely-next'
import {useLowerLayers, useRailInUse} from './lower-layers'
import type {Provider} from './nested'

/** Around the navigators and everything that floats above them, the first outermost. */
export const PROVIDERS: readonly Provider[] = [
  NetworkAgeProvider,
  LabelDefinitionsProvider,
  ModerationOptsProvider,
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
  HomeBadgeProvider,
  IntentDialogsProvider,
]

/** What goes on for as long as the app runs. They run inside the navigation container, in this order. */
export const HOOKS: readonly (() => void)[] = [
  useLowerLayers,
  useRailInUse,
  useMirvakAuthSync,
  useMirvakUserRegistration,
  useAccountChange,
  useEndedSession,
  useHeldRoute,
  useDeepLinks,
  useIntentLinks,
  useLinkMeans,
  useRetryAfterOutage,
  useOTAUpdates,
  useLikelyNext,
]

/**
 * What can appear over every screen. What opens last lies on top, whatever its place in this list. `late`
 * ones load after the first screen.
 */
export const HOSTS: readonly ComponentType[] = [
  PassiveAnalytics,
  late(() => import('@/components/Lightbox/Lightbox'), 'Lightbox'),
  late(() => import('@/components/photo-flight/PhotoFlightLayer'), 'PhotoFlightLayer'),
  late(() => import('./home-header/HomeCamera'), 'HomeCamera'),
  late(() => import('./home-header/DrawerLayout'), 'DrawerLayout'),
  late(() => import('./spine/SpineHosts'), 'SpineHosts'),
  late(() => import('./islands/post/PostIslands'), 'PostIslands'),
  late(() => import('./islands/post/CommentsIsland'), 'CommentsIsland'),
  late(() => import('./islands/profile/SpineProfileHost'), 'SpineProfileHost'),
  late(() => import('./islands/sign-in/SignInHost'), 'SignInHost'),
  late(() => import('./bottom-bar/plus/PlusSheetHost'), 'PlusSheetHost'),
  late(() => import('@/screens/Composer/Composer'), 'Composer'),
  late(() => import('./modals/ModalsContainer'), 'ModalsContainer'),
  late(() => import('@/components/BottomSheet/BottomSheet'), 'BottomSheetOutlet'),
  late(() => import('@/components/Portal/Portal'), 'Outlet'),
  late(() => import('@/components/age/MirvakDobSheetHost'), 'MirvakDobSheetHost'),
  late(() => import('@/components/ImageCropper/ImageCropper'), 'ImageCropper'),
  late(() => import('@/screens/LoggedOut/SigninDialog'), 'SigninDialog'),
  late(
    () => import('@/components/open-link/InAppBrowserConsentDialog'),
    'InAppBrowserConsentDialog',
  ),
  late(() => import('@/components/open-link/LinkWarningDialog'), 'LinkWarningDialog'),
  late(() => import('@/components/moderation/report/ReportDialog'), 'GlobalReportDialog'),
  late(
    () => import('@/components/post/interaction-settings/GlobalPostSettingsDialog'),
    'GlobalPostSettingsDialog',
  ),
  late(() => import('@/screens/Moderation/MutedWordsDialog'), 'MutedWordsDialog'),
  late(() => import('./intents/VerifyEmailIntentDialog'), 'VerifyEmailIntentDialog'),
  late(() => import('@/components/NoticeSheet'), 'NoticeSheetHost'),
  late(() => import('@/components/Alert/Alert'), 'GlobalAlertHost'),
  late(() => import('@/components/PolicyNotice/PolicyUpdateOverlay'), 'PolicyUpdateOverlay'),
  PolicyUpdateOutlet,
  ...(MIRVAK_AGE_POLICY ? [] : [late(() => import('./intents/AgeCheckReturn'), 'AgeCheckReturn')]),
  late(() => import('@/components/Toast'), 'ToastOutlet'),
]
