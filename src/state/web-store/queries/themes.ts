import {useQueryClient} from '@tanstack/react-query'
import {createKeyed} from '@/lib/api/mirvak/request'
import type {Wire} from '@/lib/api/mirvak/wire'
import {createOwnSerial} from '@/lib/async/own-serial'
import {buildStorefront} from '@/lib/web-store/api/build-storefront'
import {
  createTheme,
  deleteTheme,
  duplicateTheme,
  getProjectSections,
  getThemePage,
  listTemplates,
  listThemes,
  publishTheme,
  putThemeSettings,
  saveProjectSections,
  saveThemePage,
  type Theme,
} from '@/lib/web-store/api/themes'
import {type Section, toStored} from '@/lib/web-store/kinds'
import {keepIntent} from '@/state/kept-intents'
import {orLook, refresh, useCommerceMutation, useCommerceQuery} from '@/state/trade/queries/hooks'
import {forgetAssistantTheme} from '@/state/web-store/draft'

const THEMES_KEY = ['commerce', 'themes'] as const
const TEMPLATES_KEY = ['commerce', 'theme-templates'] as const
/** The root of all else that is read of themes, such as their pages. */
const LOOKS_KEY = ['themes'] as const

/** Whatever is done to a theme shows wherever themes do. */
const TOUCHED = [LOOKS_KEY, THEMES_KEY]

export const useThemesQuery = (enabled = true) =>
  useCommerceQuery(THEMES_KEY, listThemes, {isOwn: true, staleTime: 30_000, enabled})

export const useTemplatesQuery = () =>
  useCommerceQuery(TEMPLATES_KEY, listTemplates, {isOwn: true, staleTime: 300_000})

const pageKey = (themeId: string, key: string) => [...LOOKS_KEY, themeId, 'page', key]

export const useThemePageQuery = (themeId: string | undefined, key = 'home') =>
  useCommerceQuery(pageKey(themeId ?? '', key), () => getThemePage(themeId!, key), {
    isOwn: true,
    enabled: themeId,
    staleTime: 30_000,
  })

const projectKey = (id: string) => [...LOOKS_KEY, 'project', id]

export const useProjectSectionsQuery = (id: string | undefined) =>
  useCommerceQuery(projectKey(id ?? ''), () => getProjectSections(id!), {
    isOwn: true,
    enabled: id,
    staleTime: 30_000,
  })

/**
 * Something that is done to a theme. Its answer may be lost after it was done: after a failure themes are asked
 * for anew, too, and nobody waits for that.
 */
function useThemeMutation<Variables, Data>(
  change: (variables: Variables) => Promise<Data>,
  {isDone = (_: Data): boolean => true, waits = true} = {},
) {
  const queryClient = useQueryClient()
  return useCommerceMutation(
    (variables: Variables) => orLook(queryClient, TOUCHED, change(variables)),
    (_, data) => (isDone(data) ? TOUCHED : []),
    {waits},
  )
}

export const useCreateThemeMutation = () =>
  useThemeMutation(createKeyed(createTheme, keepIntent('theme')))

export const useDuplicateThemeMutation = () =>
  useThemeMutation(createKeyed(duplicateTheme, keepIntent('theme copy')))

export const useDeleteThemeMutation = () =>
  useThemeMutation(async (id: string) => {
    await deleteTheme(id)
    forgetAssistantTheme(id)
  })

/** Publishing the same theme twice changes nothing. */
export const usePublishThemeMutation = () =>
  useThemeMutation(
    ({id, acceptLiveChanges}: {id: string; acceptLiveChanges?: boolean}) =>
      publishTheme(id, acceptLiveChanges),
    {isDone: ({needs_review}) => !needs_review},
  )

/** The assistant's store is a theme like the others, also when its answer comes after the screen was left. */
export const useBuildStorefrontMutation = () =>
  useThemeMutation(createKeyed(buildStorefront, keepIntent('storefront')), {waits: false})

/** Where sections stand: on a page of a theme, or on that of a business project. */
export type PagePlace = {themeId: string; key: string} | {projectId: string}

const savePages = createOwnSerial()

/** All that the page is to have, or what makes it of the sections that it has by then. */
type Sections = Section[] | ((now: Section[]) => Section[])

const askSections = (place: PagePlace) =>
  'projectId' in place
    ? getProjectSections(place.projectId)
    : getThemePage(place.themeId, place.key)

/** Replaces the sections of a theme's page, or those of a business project. */
export function useSaveSectionsMutation() {
  const queryClient = useQueryClient()
  return useCommerceMutation(
    async ({sections, ...place}: PagePlace & {sections: Sections}) => {
      const key =
        'projectId' in place ? projectKey(place.projectId) : pageKey(place.themeId, place.key)
      const saved = savePages(JSON.stringify(key), async () => {
        const next = typeof sections === 'function' ? sections(await askSections(place)) : sections
        const stored = next.map(toStored)
        if ('projectId' in place) await saveProjectSections(place.projectId, stored)
        else await saveThemePage(place.themeId, place.key, stored)
        await queryClient.cancelQueries({queryKey: key})
        queryClient.setQueryData(key, stored)
      })
      await orLook(queryClient, [key], saved)
    },
    // The home page of a business is drawn from them.
    place => ('projectId' in place ? [...TOUCHED, 'project-page'] : TOUCHED),
  )
}

const saveSettings = createOwnSerial()
/** Of several wishes of one kind that wait for the same theme, the newest one. */
const newest = new Map<string, object>()

interface SettingsSave {
  theme: Theme
  /** Makes the new record from the one that is stored by then. */
  change: (settings: Wire) => Wire
  /** A later save of the same name makes this one needless while it waits: a look after a look. */
  replaces?: string
}

/**
 * Every save sends a theme's whole record. So they go out one at a time, each made over what is
 * stored by then. Gives the stored theme; nothing when a later save took its place.
 */
export function useSaveSettings() {
  const queryClient = useQueryClient()
  return async ({theme, change, replaces}: SettingsSave): Promise<Theme | undefined> => {
    const wish = {}
    const name = `${theme.id} ${replaces}`
    if (replaces) newest.set(name, wish)
    const save = async () => {
      if (replaces && newest.get(name) !== wish) return undefined
      const before = (await listThemes()).find(({id}) => id === theme.id) ?? theme
      // A theme that nobody has touched yet may have none. Where the list left them out, the known ones hold.
      const settings = change(before.globalSettings ?? theme.globalSettings ?? {})
      const reply = await putThemeSettings(theme.id, settings)
      const after: Theme = {...before, globalSettings: settings, ...withoutHoles(reply)}
      // A list that was asked for before the save would bring the old record back.
      await queryClient.cancelQueries({queryKey: THEMES_KEY})
      queryClient.setQueryData<Theme[]>(THEMES_KEY, themes =>
        themes?.map(other => (other.id === theme.id ? after : other)),
      )
      return after
    }
    try {
      return await saveSettings(theme.id, save)
    } finally {
      // Also after a failure: the answer alone may have been lost.
      void refresh(queryClient, TOUCHED)
    }
  }
}

/** The reply may leave out what the list tells, such as the preview's token. */
const withoutHoles = (reply: Theme | undefined): Partial<Theme> =>
  Object.fromEntries(Object.entries(reply ?? {}).filter(([, value]) => value !== undefined))
