/*
 * Holds the state of the workspace's layers and the ways to open, change and close them. A request
 * for a page first looks for a pane: if there is one it goes on the stack, otherwise the page is
 * pushed by navigation. Opening the chat or a pane also ends an active zoom, which would otherwise
 * stay. State updates start from the current stack, while actions on the front pane use the `top`
 * of the last render.
 */
import {useState} from 'react'
import {useDialogControl} from '@/components/Dialog'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {useSession} from '@/state/session'
import {type DrawerMode, useSetDrawerMode} from '@/state/shell/drawer/mode'
import {setPendingDrawerReopen, useSetDrawerOpen} from '@/state/shell/drawer/open'
import {catchSecondTap} from '@/state/shell/layers'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import type {RouteName} from '@/state/shell/routes/table'
import {getAssistantReturnToOrigin, setVornReturnToOrigin} from '@/state/studio/open-assistant'
import {studioRoomByKey} from '@/state/studio/rooms/table'
import {useZoomState} from '../exchange/useZoomState'
import {type PaneSource, paneOfRoom, paneOfRoute, withScreen} from '../pane/rooms'
import {isEmbedded} from '../pane/screens'
import {changePane, type DeskStack, withOnly, without, withPane} from './stack'

/** Opens the drawer beside the workspace. */
function useOpenDrawer() {
  const setMode = useSetDrawerMode()
  const setOpen = useSetDrawerOpen()
  return (mode: DrawerMode) => {
    dismissKeyboard()
    setMode(mode)
    setOpen(true)
  }
}

/** What lies over the cockpit, and how it comes and goes. `isAsked`: it opens with the conversation. */
export function useDesk(isAsked: boolean) {
  const navigation = useNavigationDeduped()
  const sellerDid = useSession().currentAccount?.did ?? ''
  const openDrawer = useOpenDrawer()
  // Read on the first render only: a later change of isAsked does not open the chat.
  const [stack, setStack] = useState<DeskStack>(() => (isAsked ? withOnly([], 'chat') : []))
  const {activeZoom, progress, zoomIn, zoomOut: shrink} = useZoomState()
  const briefing = useDialogControl()
  const spotlight = useDialogControl()
  const [query, setQuery] = useState('')
  const top = stack.at(-1)

  const zoomOut = () => {
    catchSecondTap()
    shrink()
  }
  const clearZoom = () => {
    if (activeZoom) shrink()
  }
  const openPage = (route: RouteName) => navigation.push(route as 'Customers', {sellerDid} as never)

  const openChat = () => {
    clearZoom()
    setStack(now => withOnly(now, 'chat'))
  }
  const closeChat = () => {
    catchSecondTap()
    // The wish to return is read before it is cleared, so it counts for one closing. Going back
    // leaves the stack alone; the chat is taken off only when there is no return to make.
    const returns = getAssistantReturnToOrigin()
    setVornReturnToOrigin(false)
    dismissKeyboard()
    if (returns && navigation.canGoBack()) navigation.goBack()
    else setStack(now => now.filter(({kind}) => kind !== 'chat'))
  }

  /** A page of the studio: beside the conversation where it fits, else by itself. */
  const openScreen = (route: RouteName, source: PaneSource) => {
    // No pane means the page has a frame of its own, so it is pushed and the stack stays as it is.
    const pane = paneOfRoute(route, source)
    if (!pane) return openPage(route)
    clearZoom()
    dismissKeyboard()
    setStack(now => withPane(now, pane))
  }
  const openRoom = (key: string) => {
    const pane = paneOfRoom(key)
    if (pane) {
      clearZoom()
      return setStack(now => withPane(now, pane))
    }
    // A key that is neither a pane nor a room does nothing. For a room, the wish to reopen the
    // drawer is left before the push; useVisitors takes it up when the workspace is in front
    // again.
    const room = studioRoomByKey(key)
    if (!room) return
    setPendingDrawerReopen(true)
    openPage(room.route)
  }
  /** Another screen of the pane in front. One that opens by itself takes the pane's place. */
  const chooseScreen = (key: string) => {
    if (top?.kind !== 'pane') return
    const {id, pane} = top
    const next = withScreen(pane, key)
    // An embedded screen is swapped inside the same layer, which keeps its id and its place. Any
    // other gives up the layer and is pushed as a page.
    if (isEmbedded(next.activeRoute)) return setStack(now => changePane(now, id, () => next))
    setStack(now => without(now, id))
    if (pane.source === 'menu') setPendingDrawerReopen(true)
    openPage(next.activeRoute)
  }
  /** Its arrow leads to whatever opened it; the back button only closes it. */
  const closePane = (isByArrow = false) => {
    if (top?.kind !== 'pane') return
    catchSecondTap()
    dismissKeyboard()
    setStack(now => without(now, top.id))
    if (isByArrow && top.pane.source === 'menu') openDrawer('studio-menu')
  }

  return {
    stack,
    top,
    activeZoom,
    progress,
    zoomIn,
    zoomOut,
    openChat,
    closeChat,
    openScreen,
    openRoom,
    chooseScreen,
    closePane,
    openDrawer,
    openWizard: () => setStack(now => withOnly(now, 'wizard')),
    // Removes the wizard by its kind, so it goes even when another layer lies over it.
    closeWizard: () => {
      catchSecondTap()
      dismissKeyboard()
      setStack(now => now.filter(({kind}) => kind !== 'wizard'))
    },
    briefing,
    spotlight,
    query,
    openSpotlight: (words: string) => {
      setQuery(words)
      spotlight.open()
    },
  }
}

export type Desk = ReturnType<typeof useDesk>
