import type {Project} from '@/lib/business/api/projects'

type Held = Pick<Project, 'store'>

/** The project that holds the account's first store, else one that has a store at all. */
export const shopProjectOf = <P extends Held>(projects?: readonly P[] | null): P | null =>
  projects?.find(({store}) => store?.kind === 'first') ?? projects?.find(({store}) => store) ?? null

/** Whether something is of this project, by the one that it names. What names none is of the shop's. */
export function isOfProject(
  wanted: string,
  projects?: readonly (Held & Pick<Project, 'id'>)[] | null,
  named?: string | null,
): boolean {
  const home = shopProjectOf(projects)
  return named ? named === wanted : !home || home.id === wanted
}

export const hasShop = (projects?: readonly Held[] | null, storeName?: string | null) =>
  !!storeName?.trim() || shopProjectOf(projects) !== null
