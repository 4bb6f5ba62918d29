import {ifWritten, isRecord, jsonOf} from '@/base/values'
import {MirvakApiError} from '@/lib/api/mirvak/client'
import {apiCall, idInPath} from '@/lib/api/mirvak/request'
import {objectOf, type Wire} from '@/lib/api/mirvak/wire'
import {COMMERCE} from '@/lib/trade/api/request'
import type {Section} from '@/lib/web-store/kinds'

/** The look and the pages of a web store. A seller has several; one of them is the store's. */
export interface Theme {
  id: string
  name: string
  isActive: boolean
  templateId?: string
  /** Nothing where an answer tells none. */
  globalSettings?: Wire
  updatedAt?: string
  /** Opens the page of a theme that is not the store's. It is a secret, and stays in memory. */
  previewToken?: string
}

export interface ThemeTemplate {
  id: string
  slug: string
  name: string
}

const PATH = `${COMMERCE}/themes`
const place = (id: string) => `${PATH}/${idInPath(id)}`

function readTheme(wire: Wire): Theme | undefined {
  const id = ifWritten(wire.id)
  if (!id) return undefined
  return {
    id,
    name: ifWritten(wire.name) ?? '',
    isActive: (wire.isActive ?? wire.is_active) === true,
    templateId: ifWritten(wire.templateId ?? wire.template_id),
    globalSettings: objectOf(wire.globalSettings ?? wire.global_settings) ?? undefined,
    updatedAt: ifWritten(wire.updatedAt ?? wire.updated_at),
    previewToken: ifWritten(wire.previewToken ?? wire.preview_token),
  }
}

/** The records of a list that comes bare, or under its name. */
function rowsOf(data: unknown, name: string): Wire[] {
  const list = Array.isArray(data) ? data : isRecord(data) ? data[name] : undefined
  return Array.isArray(list) ? list.filter(isRecord) : []
}

const oneTheme = (data: unknown) => (isRecord(data) ? readTheme(data) : undefined)

export async function listThemes(): Promise<Theme[]> {
  return rowsOf(await apiCall('GET', PATH), 'themes').flatMap(row => readTheme(row) ?? [])
}

export async function listTemplates(): Promise<ThemeTemplate[]> {
  return rowsOf(await apiCall('GET', `${PATH}/templates`), 'templates').map(row => {
    const slug = ifWritten(row.slug) ?? ''
    return {id: ifWritten(row.id) ?? slug, slug, name: ifWritten(row.name) ?? slug}
  })
}

interface NewTheme {
  template_slug: string
  name: string
  requestKey?: string
}

export const createTheme = async (input: NewTheme) => oneTheme(await apiCall('POST', PATH, input))

export const duplicateTheme = async ({id, requestKey}: {id: string; requestKey?: string}) =>
  oneTheme(await apiCall('POST', `${place(id)}/duplicate`, {requestKey}))

export async function deleteTheme(id: string): Promise<void> {
  await apiCall('DELETE', place(id))
}

/** What the backend says when a theme is to become the store's. */
export interface Published {
  /** The store has changed since the theme was made: nothing is published yet. */
  needs_review?: boolean
  message?: unknown
  differences?: unknown
}

export async function publishTheme(id: string, acceptLiveChanges = false): Promise<Published> {
  const reply = await apiCall('PUT', `${place(id)}/publish`, {acceptLiveChanges})
  return isRecord(reply) ? reply : {}
}

/** The whole record: what it lacks is gone. */
export const putThemeSettings = async (id: string, global_settings: Wire) =>
  oneTheme(await apiCall('PUT', place(id), {global_settings}))

const pagePlace = (id: string, key: string) => `${place(id)}/pages/${idInPath(key)}`

/** Lists can travel as JSON text, too. */
const unpacked = (list: unknown) => (typeof list === 'string' ? jsonOf(list) : list)

/** A page is saved whole: one whose sections are not told is unread, and not empty. */
function readSections(value: unknown): Section[] {
  const told = unpacked(value)
  if (told === null) return []
  if (!Array.isArray(told)) throw new MirvakApiError('Not a page', 0, 'NETWORK_ERROR')
  return told.filter(isRecord).map(({type, settings, blocks, hidden}) => {
    const items = unpacked(blocks)
    return {
      type: ifWritten(type) ?? '',
      settings: objectOf(settings) ?? {},
      blocks: Array.isArray(items) ? items.filter(isRecord) : [],
      hidden: hidden === true,
    }
  })
}

export async function getThemePage(id: string, key: string): Promise<Section[]> {
  const page = await apiCall('GET', pagePlace(id, key))
  // Some services answer with nothing at all for a page that nobody has saved yet.
  return readSections(isRecord(page) ? page.sections : (page ?? null))
}

export async function saveThemePage(id: string, key: string, sections: Section[]): Promise<void> {
  await apiCall('PUT', pagePlace(id, key), {sections})
}

const projectPlace = (id: string) => `/api/v1/studio/projects/${idInPath(id)}`

/** A business project has one list of sections: those of its home page. */
export async function getProjectSections(id: string): Promise<Section[]> {
  const project = await apiCall('GET', projectPlace(id))
  return readSections(isRecord(project) ? project.sections : undefined)
}

export async function saveProjectSections(id: string, sections: Section[]): Promise<void> {
  await apiCall('PUT', projectPlace(id), {sections})
}
