import {type QueryClient, useQueryClient} from '@tanstack/react-query'
import {createSerial} from '@/base/serial'
import {buildStorefront} from '@/lib/api/mirvak/build-storefront'
import {createKeyed} from '@/lib/api/mirvak/commerce/request'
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
} from '@/lib/api/mirvak/themes'
import type {Wire} from '@/lib/api/mirvak/wire'
import {type Section, toStored} from '@/lib/storefront/kinds'
import {keepIntent} from '@/state/kept-intents'
import {refresh, useCommerceMutation, useCommerceQuery} from '../commerce/hooks'

export const THEMES_KEY = ['commerce', 'themes'] as const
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
    ...{isOwn: true, enabled: themeId, staleTime: 30_000},
  })

const projectKey = (id: string) => [...LOOKS_KEY, 'project', id]

export const useProjectSectionsQuery = (id: string | undefined) =>
  useCommerceQuery(projectKey(id ?? ''), () => getProjectSections(id!), {
    ...{isOwn: true, enabled: id, staleTime: 30_000},
  })

export const useCreateThemeMutation = () =>
  useCommerceMutation(createKeyed(createTheme, keepIntent('theme')), TOUCHED, {waits: true})

export const useDuplicateThemeMutation = () =>
  useCommerceMutation(createKeyed(duplicateTheme, keepIntent('theme copy')), TOUCHED, {waits: true})

export const useDeleteThemeMutation = () => useCommerceMutation(deleteTheme, TOUCHED, {waits: true})

/** Publishing the same theme twice changes nothing. */
export const usePublishThemeMutation = () =>
  useCommerceMutation(
    ({id, acceptLiveChanges}: {id: string; acceptLiveChanges?: boolean}) =>
      publishTheme(id, acceptLiveChanges),
    (_, {needs_review}) => (needs_review ? [] : TOUCHED),
    {waits: true},
  )

/** The assistant's store is a theme like the others, also when its answer comes after the screen was left. */
export const useBuildStorefrontMutation = () =>
  useCommerceMutation(createKeyed(buildStorefront, keepIntent('storefront')), TOUCHED)

/** Where sections stand: on a page of a theme, or on that of a business project. */
export type PagePlace = {themeId: string; key: string} | {projectId: string}

/** Saves of one page go out one after the other. */
const savePages = createSerial()

/** All that the page is to have, or what makes it of the sections that the last save left. */
type Sections = Section[] | ((now: Section[]) => Section[])

/** Replaces the sections of a theme's page, or those of a business project. */
export function useSaveSectionsMutation() {
  const queryClient = useQueryClient()
  return useCommerceMutation(
    async ({sections, ...place}: PagePlace & {sections: Sections}) => {
      const key =
        'projectId' in place ? projectKey(place.projectId) : pageKey(place.themeId, place.key)
      await savePages(JSON.stringify(key), async () => {
        const next =
          typeof sections === 'function'
            ? sections(queryClient.getQueryData<Section[]>(key) ?? [])
            : sections
        const stored = next.map(toStored)
        if ('projectId' in place) await saveProjectSections(place.projectId, stored)
        else await saveThemePage(place.themeId, place.key, stored)
        await queryClient.cancelQueries({queryKey: key})
        queryClient.setQueryData(key, stored)
      })
      // The home page of a business is drawn from them.
    },
    place => ('projectId' in place ? [...TOUCHED, 'project-page'] : TOUCHED),
  )
}

const saveSettings = createSerial()
/** Of several wishes of one kind that wait for the same theme, the newest one. */
const newest = new Map<string, object>()

interface SettingsSave {
  theme: Theme
  /** Makes the new record from the one that the last save left. */
  change: (settings: Wire) => Wire
  /** A later save of the same name makes this one needless while it waits: a look after a look. */
  replaces?: string
}

const cachedTheme = (queryClient: QueryClient, id: string) =>
  queryClient.getQueryData<Theme[]>(THEMES_KEY)?.find(theme => theme.id === id)

/**
 * Every save sends a theme's whole record. So they go out one at a time, each made over what the last one
 * left. Gives the stored theme; nothing when a later save took its place.
 */
export function useSaveSettings() {
  const queryClient = useQueryClient()
  return async ({theme, change, replaces}: SettingsSave): Promise<Theme | undefined> => {
    const wish = {}
    const name = `${theme.id} ${replaces}`
    if (replaces) newest.set(name, wish)
    const save = async () => {
      if (replaces && newest.get(name) !== wish) return undefined
      // A list that was asked for before the save would bring the old record back.
      await queryClient.cancelQueries({queryKey: THEMES_KEY})
      const before = cachedTheme(queryClient, theme.id) ?? theme
      const settings = change(before.globalSettings)
      const reply = await putThemeSettings(theme.id, settings)
      const after: Theme = {...before, globalSettings: settings, ...withoutHoles(reply)}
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
