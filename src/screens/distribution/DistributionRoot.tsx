/*
 * Starts the area's background work for one account and shows its pages once the role is known.
 * Until then `Splash` waits or shows what went wrong. `Area` runs a navigation container apart
 * from the main app's, and joins the two at one point: when its own pages can't go back any
 * further, the back button leaves the area. Portals and bottom sheets have outlets here, drawn
 * after the pages and the sync badge.
 */
import {BottomTabBarHeightContext} from '@react-navigation/bottom-tabs'
import {
  NavigationContainer,
  NavigationIndependentTree,
  useIsFocused,
  useNavigationContainerRef,
} from '@react-navigation/native'
import {useEffect} from 'react'
import {View} from 'react-native'
import {BottomSheetOutlet, BottomSheetProvider} from '@/components/BottomSheet/host'
import {ErrorBoundary} from '@/components/ErrorBoundary/ErrorBoundary'
import {UnsavedProvider, useUnsaved} from '@/components/forms/unsaved'
import {BehindLayers} from '@/components/layer/Layer'
import {Outlet, Provider as PortalProvider} from '@/components/Portal/Portal'
import {atoms as a} from '@/components/theme'
import {useEnableKeyboardController} from '@/platform/keyboard/controller'
import {WayOut} from '@/screens/distribution/kit/way-out'
import {useDistributionAgentStatus} from '@/state/distribution/gate'
import {useDistributionMe} from '@/state/distribution/me'
import {setOutboxAgent, startOutboxAutoFlush} from '@/state/distribution/outbox'
import {useSessionRenewal} from '@/state/distribution/renewal'
import {usePeopleSync} from '@/state/distribution/sync'
import {catchSecondTap, LayersWithinScreen, useBackButton} from '@/state/shell/layers'
import {useGoBack} from '@/state/shell/navigation/go-back'
import {DistributionNavigator} from './DistributionNavigator'
import {PendingSyncBadge} from './PendingSyncBadge'
import type {DistributionTabs} from './routes'
import {Splash} from './Splash'

interface Props {
  /** The account's DID: what could not be sent yet goes by it. */
  agentId: string
}

/** The area of the distribution: a small app of its own, with its own pages, dialogs and way back. */
export function DistributionRoot({agentId}: Props) {
  const status = useDistributionAgentStatus()
  const me = useDistributionMe()
  // The backend's id for the agent, not the DID in `agentId`. It is undefined until `me` has
  // loaded, and session renewal and people sync are given it in that state too.
  const agentKey = me.data?.agent.id
  useOutbox(agentId)
  useSessionRenewal(agentKey)
  usePeopleSync(agentKey)
  // Both are asked again, since the error on the splash may come from either.
  const retry = () => {
    void status.refetch()
    void me.refetch()
  }
  const role = me.data?.agent.role
  // A known role goes before any error: when a later refetch of `me` fails but its data is kept,
  // the pages stay open. The badge is there in both cases.
  return (
    <LayersWithinScreen value={true}>
      <PortalProvider>
        <BottomSheetProvider>
          <View style={a.flex_1}>
            <BehindLayers>
              {role ? (
                <Area role={role} />
              ) : (
                <Splash error={me.error ?? status.error} onRetry={retry} />
              )}
              <PendingSyncBadge />
            </BehindLayers>
            <Outlet />
            <BottomSheetOutlet />
          </View>
        </BottomSheetProvider>
      </PortalProvider>
    </LayersWithinScreen>
  )
}

/**
 * The effects run in this order, so the outbox has its agent before the automatic flush starts.
 * Another `agentId` sets null first and then the new one, without restarting the flush; unmounting
 * clears the agent and calls the cleanup that the flush returned, if any.
 */
function useOutbox(agentId: string) {
  useEffect(() => {
    setOutboxAgent(agentId)
    return () => setOutboxAgent(null)
  }, [agentId])
  useEffect(() => startOutboxAutoFlush(), [])
}

function Area({role}: {role: string}) {
  const pages = useNavigationContainerRef<DistributionTabs>()
  const leave = useGoBack()
  // Read outside the independent tree, so it speaks of the area's screen in the main app. While
  // another screen covers it, the back button and keyboard handling here are off.
  const isInFront = useIsFocused()
  // Taken from the surroundings and handed on inside the container, so pages there share it with
  // what lies outside.
  const unsaved = useUnsaved()
  useBackButton(() => (pages.canGoBack() ? pages.goBack() : leave()), isInFront)
  useEnableKeyboardController(isInFront)
  return (
    <ErrorBoundary>
      <WayOut value={leave}>
        <NavigationIndependentTree>
          {/* The main app's tabs aren't those of this area: an agent has none. */}
          <BottomTabBarHeightContext value={undefined}>
            <NavigationContainer
              ref={pages}
              documentTitle={{enabled: false}}
              onStateChange={catchSecondTap}
            >
              <UnsavedProvider value={unsaved}>
                <DistributionNavigator role={role} />
              </UnsavedProvider>
            </NavigationContainer>
          </BottomTabBarHeightContext>
        </NavigationIndependentTree>
      </WayOut>
    </ErrorBoundary>
  )
}
