import type {Project} from '@/lib/business/api/projects'

type Held = Pick<Project, 'store'>

/** The project that holds the account's first store, else one that has a store at all. */
export const shopProjectOf = <P extends Held>(projects?: readonly P[] | null): P | null =>
  projects?.find(({store}) => store?.kind === 'first') ?? projects?.find(({store}) => store) ?? null

export const hasShop = (projects?: readonly Held[] | null, storeName?: string | null) =>
  !!storeName?.trim() || shopProjectOf(projects) !== null
