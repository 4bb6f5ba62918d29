/*
 * Turns a finished draft into what has to be sent: the new project, the steps that follow it, and
 * the details written once project and store exist. The functions only compute and call no
 * service. `planOf` asks `detailsOf` whether there is anything to write, so the `details` step is
 * planned exactly when there are details.
 */
import type {
  Capability,
  NewProject,
  ProjectChanges,
  ProjectSettings,
  ProjectStoreChanges,
} from '@/lib/business/api/projects'
import type {Doing, ProjectDraft} from '../draft/draft'
import {capabilityPreset} from '../kind'

/** What a draft is made into, besides the project itself. */
export type SetupStep = 'store' | 'setup' | 'posts' | 'details'

const ABILITIES: Record<Doing, Capability> = {
  bookings: 'services-booking',
  catalog: 'commerce',
  menu: 'commerce',
  posts: 'blog',
}

function whatItIs({
  kind,
  playbook,
  does,
}: ProjectDraft): Pick<NewProject, 'vertical' | 'capabilities'> {
  // A custom business is described by what it does, and its playbook is not looked at. Catalog and
  // menu both need `commerce`, so the set keeps it from being listed twice: both together give
  // `commerce` and `link-in-bio`.
  if (kind === 'custom') {
    const abilities = does.map(doing => ABILITIES[doing])
    return {vertical: 'other', capabilities: [...new Set([...abilities, 'link-in-bio'])]}
  }
  // Stays and food have a fixed vertical; for the other kinds the playbook itself is the vertical.
  // With neither, both fields are left out of the project.
  const vertical = kind === 'stay' ? 'stay' : kind === 'food' ? 'restaurant' : playbook
  return vertical ? {vertical, capabilities: capabilityPreset(vertical)} : {}
}

export function newProjectOf(draft: ProjectDraft): NewProject {
  const description = draft.about.trim()
  return {
    title: draft.name.trim(),
    ...(description && {description}),
    ...whatItIs(draft),
    requestKey: draft.requestKey,
  }
}

/** A business that sells, and whose store no playbook fills. */
const getsBlankStore = ({kind, does}: ProjectDraft) =>
  kind === 'custom' && does.some(doing => doing !== 'posts')

/**
 * The order matters: `details` comes last because it writes to the store as well. A custom
 * business without playbook, cover or place kind that only posts gets just `posts`.
 */
export function planOf(draft: ProjectDraft): SetupStep[] {
  const {playbook, postsHere, does} = draft
  const plan: [SetupStep, boolean][] = [
    ['store', !!playbook || getsBlankStore(draft)],
    ['setup', !!playbook],
    ['posts', postsHere || does.includes('posts')],
    ['details', detailsOf(draft) !== null],
  ]
  return plan.flatMap(([step, isWanted]) => (isWanted ? step : []))
}

/** What is given, or nothing. */
function given<Values extends object>(values: Values): Partial<Values> | undefined {
  // Drops whatever is falsy, so `menu: false` is never written and empty text can't overwrite a
  // stored value.
  const pairs = Object.entries(values).filter(([, value]) => value)
  return pairs.length ? (Object.fromEntries(pairs) as Partial<Values>) : undefined
}

interface DraftDetails {
  store?: ProjectStoreChanges
  project?: ProjectChanges
}

/** What is written to the project and its store once they are there. */
export function detailsOf(draft: ProjectDraft): DraftDetails | null {
  const {playbook, place, cover, placeKind, does} = draft
  const coverImageUrl = cover ?? undefined
  const address = place?.address.trim()
  const city = place?.city.trim()
  const where = {city, country: place?.country ?? undefined, address, coverImageUrl}
  // With a playbook the store gets only the street and the cover. A blank store gets city and
  // country too, but a country alone is not reason enough to write.
  const store = playbook
    ? given({address, coverImageUrl})
    : getsBlankStore(draft) && (city || address || cover)
      ? given(where)
      : undefined
  const settings = given<ProjectSettings>({
    placeKind: placeKind ?? undefined,
    menu: does.includes('menu'),
  })
  // The cover goes to the project as its thumbnail, besides the store. Settings without a value
  // are undefined by now and drop out here.
  const project = given({thumbnailUrl: coverImageUrl, settings})
  return store || project ? {store, project} : null
}
