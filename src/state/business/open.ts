import {IS_MIRVAK_V1} from '@/env/scope'
import {BLANK_DRAFT, draftForKind, type ProjectDraft} from '@/lib/business/draft/draft'
import {PROJECT_KINDS, type ProjectKind} from '@/lib/business/kind'
import {useSession} from '@/state/session'
import {currentAccount} from '@/state/session/current-account'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {openSheetPage} from '@/state/shell/plus-sheet/plus-store'
import {useCartStripNav} from '@/state/shell/preferences/cart-strip'

declare module '@/state/shell/plus-sheet/plus-store' {
  interface PlusPages {
    /** With a seed, it begins at the first question after the kind. */
    'new-project': {seed?: ProjectDraft}
  }
}

/** What a new business of that kind begins with; nothing where no kind is meant yet. */
export function kindSeed(wanted?: string | null): ProjectDraft | undefined {
  const kind = PROJECT_KINDS.find(known => known === wanted)
  return kind && draftForKind(BLANK_DRAFT, kind)
}

/** Opens the questions that set a business up. Gives false when it can't. */
export function openNewProject(seed?: ProjectDraft): boolean {
  if (!IS_MIRVAK_V1 && !currentAccount.get()) return false
  openSheetPage({name: 'new-project', seed})
  return true
}

/** The same from a screen: where it lies deep in a stack without the bar, the stack's first one shows. */
export function useOpenNewProject() {
  const navigation = useNavigationDeduped()
  const {hasSession} = useSession()
  const {barVisible} = useCartStripNav()
  return (seed?: ProjectDraft): boolean => {
    if (!IS_MIRVAK_V1) {
      if (!hasSession) return false
      if (!barVisible && navigation.canGoBack()) navigation.popToTop()
    }
    return openNewProject(seed)
  }
}

let stopWaiting = () => {}

/** For somebody who has to sign in first: then the business that they were making last opens again. */
export function reopenAfterSignIn(kind: ProjectKind | null) {
  stopWaiting()
  stopWaiting = currentAccount.subscribe(account => {
    if (!account) return
    stopWaiting()
    openNewProject(kindSeed(kind))
  })
}
