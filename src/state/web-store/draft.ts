import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'

/** A web store that the assistant has prepared, and that is not online yet. */
export interface VornDraft {
  /** None when it belongs to no project. */
  projectId?: string
  themeId: string
  /** Opens its page. It is a secret: the drafts live in memory alone. */
  previewToken: string
  [more: string]: unknown
}

const NONE: ReadonlyMap<string, VornDraft> = new Map()
/** One for each project; the one without a project stands under the empty text. */
const drafts = createStore(NONE)
registerAccountReset('storefrontDrafts', () => drafts.set(NONE))

const keyOf = (projectId?: string | null) => projectId || ''

export function setVornDraft(draft: VornDraft) {
  const {projectId, themeId, previewToken} = draft
  const held = getVornDraft(projectId)
  if (held?.themeId === themeId && held.previewToken === previewToken) return
  drafts.set(now => new Map(now).set(keyOf(projectId), draft))
}

export function clearVornDraft(projectId?: string | null) {
  const key = keyOf(projectId)
  if (drafts.get().has(key)) drafts.set(now => new Map([...now].filter(([other]) => other !== key)))
}

/** A theme that is deleted is nobody's draft any more. */
export function forgetAssistantTheme(id: string) {
  for (const {themeId, projectId} of drafts.get().values()) {
    if (themeId === id) clearVornDraft(projectId)
  }
}

export const getVornDraft = (projectId?: string | null): VornDraft | null =>
  drafts.get().get(keyOf(projectId)) ?? null

export const useVornDraft = (projectId?: string | null): VornDraft | null =>
  drafts.useValue(now => now.get(keyOf(projectId)) ?? null)

/** The token that a preview's address carries. */
export function previewTokenFromUrl(url: string | null | undefined): string | null {
  const written = /[?&]preview_token=([^&#]+)/.exec(url ?? '')?.[1]
  try {
    return written ? decodeURIComponent(written) : null
  } catch {
    return null
  }
}
