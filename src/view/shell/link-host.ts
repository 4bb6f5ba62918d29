/*
 * Hands the link components what they need from the app's navigation and routes, so that they need
 * not import it themselves. The registration is a side effect of importing this module: nothing is
 * exported, and the import alone does the work.
 */
import {registerLinkHost} from '@/components/Link/host'
import {useLinkWarning, useOpenLink} from '@/components/open-link/useOpenLink'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {emitSoftReset} from '@/state/shell/navigation/events'
import {matchPath} from '@/state/shell/routes/match'
import {getTabState, TabState} from '@/state/shell/routes/state'
import {openable} from '@/state/shell/routes/v1'

// The `as never` turns off type checking for this one member, so a change in the signature of
// `useNavigationDeduped` will not show up here as an error.
registerLinkHost({
  useNavigation: useNavigationDeduped as never,
  useOpenLink,
  useLinkWarning,
  // What `matchPath` finds is a tuple, spread as the arguments of `openable`. The order of its
  // items must therefore fit the parameters of `openable`.
  matchPath: path => openable(...matchPath(path)),
  // Only `InsideAtRoot` gives true; every other state of the tab gives false.
  isAtTabRoot: (state, name) => getTabState(state, name) === TabState.InsideAtRoot,
  emitSoftReset,
})
