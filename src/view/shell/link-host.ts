import {registerLinkHost} from '@/components/Link/host'
import {openOutside} from '@/platform/links'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {emitSoftReset} from '@/state/shell/navigation/events'
import {matchPath} from '@/state/shell/routes/match'
import {getTabState, TabState} from '@/state/shell/routes/state'

/** Nothing else may leave the app: "intent:" or "file:" would reach into other apps. */
const openSafe = async (url: string) => {
  if (/^(https?|mailto):/i.test(url)) await openOutside(url)
}

registerLinkHost({
  useNavigation: useNavigationDeduped as never,
  useOpenLink: () => openSafe,
  useLinkWarning: () => () => {},
  matchPath,
  isAtTabRoot: (state, name) => getTabState(state, name) === TabState.InsideAtRoot,
  emitSoftReset,
})
