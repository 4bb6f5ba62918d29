import {createTyped} from '@/base/account-scope'
import {
  type GuideApplication,
  type GuideDocument,
  uploadGuideDocument,
} from '@/lib/guides/api/applications'
import {codeOfLanguage} from '@/lib/guides/guide-languages'
import {phoneStart, toE164} from '@/lib/strings/phone-number'
import {isFileThere, isOwnFile} from '@/platform/files'
import {dropImage} from '@/platform/photos'
import {keepTyped} from '@/state/kept-typed'

export interface Paper {
  /** On this phone, for one that was just taken. */
  path?: string
  /** Once it is handed in. */
  url?: string
}

/** An application that is being written. */
export interface GuideDraft {
  name: string
  phone: string
  city: string
  languages: string[]
  offer: string
  licenceNumber: string
  id?: Paper
  licence?: Paper
}

const written = createTyped<{draft?: GuideDraft}>(() => ({}))

const paper = (url: string | null | undefined): Paper | undefined => (url ? {url} : undefined)

keepTyped('guide', written, {
  isWorthKeeping: () => true,
  unpack(draft: GuideDraft) {
    void dropLostPhotos(draft)
    return draft
  },
})

/** The phone clears away files that it was lent, as it likes. What was handed in is there all the same. */
async function dropLostPhotos(draft: GuideDraft) {
  for (const kind of ['id', 'licence'] as const) {
    const {path, url} = draft[kind] ?? {}
    if (!path || (await isFileThere(path).catch(() => true))) continue
    written.set(({draft: now}) => ({
      draft: now?.[kind]?.path === path ? {...now, [kind]: paper(url)} : now,
    }))
  }
}

/** Kept when the sheet is closed half way, and when the phone ends the app behind its camera. */
export const guideDraft = {
  get: () => written.get().draft,
  set: (next: (now: GuideDraft | undefined) => GuideDraft) =>
    written.set(({draft}) => ({draft: next(draft)})),
  useValue: () => written.useValue(({draft}) => draft),
}

export const draftOf = (application: GuideApplication | null, here?: string): GuideDraft => ({
  name: application?.name ?? '',
  phone: application?.phone ?? phoneStart(here),
  city: application?.city ?? '',
  languages: application?.languages.map(codeOfLanguage) ?? [],
  offer: application?.offer ?? '',
  licenceNumber: application?.licenceNumber ?? '',
  id: paper(application?.idPhotoUrl),
  licence: paper(application?.licencePhotoUrl),
})

/** What it still needs before it can be sent. */
export function missingIn({name, phone, city, languages, offer, id}: GuideDraft): string[] {
  const parts: [name: string, isThere: boolean][] = [
    ['name', name.trim() !== ''],
    ['phone', toE164(phone) !== null],
    ['city', city.trim() !== ''],
    ['languages', languages.length > 0],
    ['offer', offer.trim() !== ''],
    ['id', !!id],
  ]
  return parts.filter(([, isThere]) => !isThere).map(([part]) => part)
}

/** Hands in the papers that are still on the phone. One that went up before a failure is not sent again. */
export async function handIn(
  draft: GuideDraft,
  onChange: (papers: Pick<GuideDraft, 'id' | 'licence'>) => void,
): Promise<GuideDocument[]> {
  let now = draft
  for (const kind of ['id', 'licence'] as const) {
    const {path, url} = now[kind] ?? {}
    if (!path || url) continue
    const document = await uploadGuideDocument(path, kind)
    const paper = {[kind]: {path, url: document.url}}
    now = {...now, ...paper}
    onChange(paper)
  }
  return (['id', 'licence'] as const).flatMap(kind => {
    const url = now[kind]?.url
    return url ? [{kind, url}] : []
  })
}

/** The application has arrived: no photo of a paper stays in the app's folders. */
export function clearDraft() {
  const {id, licence} = guideDraft.get() ?? {}
  written.set({})
  for (const {path} of [id ?? {}, licence ?? {}] as Paper[]) {
    if (path && isOwnFile(path)) dropImage(path)
  }
}
