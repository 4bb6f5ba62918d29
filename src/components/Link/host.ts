import type {NavigationAction, NavigationState, PartialState} from '@react-navigation/native'
import {createSlot} from '@/base/slot'
import {openOutside} from '@/platform/links'

export interface LinkNavigation {
  dispatch(action: NavigationAction): void
  navigate(name: string, params: object | undefined, options: {pop: boolean}): void
  getState(): NavigationState | PartialState<NavigationState> | undefined
}

export type OpenLink = (url: string, override?: boolean, shouldProxy?: boolean) => Promise<void>

/** What links need of the navigators, which stand above them. */
interface LinkHost {
  useNavigation(): LinkNavigation
  useOpenLink(): OpenLink
  /** Gives the question that stands between a misleading text and the address behind it. */
  useLinkWarning(): (link: {href: string; displayText: string}) => void
  matchPath(path: string): [name: string, params: Record<string, unknown>]
  /** Whether the focused tab shows this route as its root. */
  isAtTabRoot(state: ReturnType<LinkNavigation['getState']>, name: string): boolean
  /** Asks the screen that is shown already to start over. */
  emitSoftReset(): void
}

const nowhere: LinkNavigation = {dispatch() {}, navigate() {}, getState: () => undefined}

/** Without a shell around (the design gallery, a test) only outside addresses lead anywhere. */
export const linkHost = createSlot<[], LinkHost>('linkHost', {
  useNavigation: () => nowhere,
  useOpenLink: () => openOutside,
  useLinkWarning: () => () => {},
  matchPath: () => ['NotFound', {}],
  isAtTabRoot: () => false,
  emitSoftReset() {},
})

/** The host's hooks stand apart, as the compiler keeps nothing of a view that calls a hook of the host itself. */
export const useLinkNavigation = () => linkHost().useNavigation()
export const useLinkOpener = () => linkHost().useOpenLink()

/** Turns an in-app path into its route; a path that names none gives "NotFound". */
export const router = {matchPath: (path: string) => linkHost().matchPath(path)}
