import {cloneElement, type ReactElement, Suspense} from 'react'
import {View} from 'react-native'
import {ErrorBoundary} from '@/components/ErrorBoundary/ErrorBoundary'
import {BelowDrop} from '@/components/layer/BelowDrop'
import {type Theme, useTheme} from '@/components/theme'
import {islandScreenListeners, useIslandArrival} from '@/state/shell/islands/open-from-island'
import {routeOf} from '@/state/shell/routes/table'
import {letGoOfSideways, useKeptSideways} from '@/state/shell/sideways'
import type {GatedOptions} from '../account/gated-stack/gated-stack'
import {BrokenScreen} from './BrokenScreen'

/** Without one of its own a navigator loads the one that it never shows. */
export const NO_HEADER = {headerShown: false, header: () => null}

/** How the screens of a stack come and go. Those that open from an island land from it instead. */
function motionOptions({atoms}: Theme) {
  const base: GatedOptions = {
    ...NO_HEADER,
    fullScreenGestureEnabled: true,
    contentStyle: atoms.bg,
    animation: 'fade_from_bottom',
    animationDuration: 190,
  }
  const island: GatedOptions = {
    ...base,
    animation: 'none',
    animationDuration: 260,
    gestureDirection: 'vertical',
  }
  const landing: GatedOptions = {...island, gestureEnabled: false}
  const flown: GatedOptions = {...base, animation: 'none'}
  // The page below stays in sight: it shows while a story is drawn away.
  const over: GatedOptions = {
    ...NO_HEADER,
    animation: 'none',
    gestureEnabled: false,
    presentation: 'transparentModal',
    contentStyle: {backgroundColor: 'transparent'},
  }
  return ({route}: {route: {name?: string; params?: object}}) => {
    if (route.name === 'StoryViewer') return over
    const params: {[name in 'island' | 'islandLanding' | 'fromHome' | 'fromGrid']?: unknown} =
      route.params ?? {}
    // A page whose picture flew in brings its own motion.
    if (params.fromHome || params.fromGrid) return flown
    if (!params.island) return base
    return params.islandLanding ? landing : island
  }
}

const doesTurn = ({name = ''}: {name?: string}) => !!routeOf(name)?.turns

/**
 * Every screen says how the phone may be held: once one of them names an orientation, those that name none
 * would turn as they like.
 */
export function screenOptions(theme: Theme, isKeptSideways = false) {
  const motionOf = motionOptions(theme)
  return ({route}: {route: {name?: string; params?: object}}): GatedOptions => ({
    ...motionOf({route}),
    orientation: doesTurn(route) ? 'all' : isKeptSideways ? 'landscape' : 'portrait_up',
  })
}

interface Route {
  name: string
  params?: object
}

/** What a page has set may stay when it closes: React Navigation would draw the whole stack anew to forget it. */
const LASTING = {clearOptions: () => {}}

/** A screen's own code loads when it is first opened: until then its place is empty. */
const screenLayout = ({children, route}: {children: ReactElement; route: Route}) => (
  <ErrorBoundary renderError={error => <BrokenScreen error={error} />}>
    <Suspense fallback={<View testID="screenLoads" />}>
      <BelowDrop isWhole={routeOf(route.name)?.full}>{cloneElement(children, LASTING)}</BelowDrop>
      <Arrival params={route.params} />
    </Suspense>
  </ErrorBoundary>
)

function Arrival({params}: {params?: object}) {
  useIslandArrival(params)
  return null
}

type Screen = Parameters<typeof islandScreenListeners>[0] & {route: {name?: string}}

/** What the stacks of every layout have in common. */
export const useStackProps = () => ({
  screenOptions: screenOptions(useTheme(), useKeptSideways()),
  screenLayout,
  screenListeners: (screen: Screen) => ({
    ...islandScreenListeners(screen),
    focus: () => doesTurn(screen.route) && letGoOfSideways(),
  }),
})
