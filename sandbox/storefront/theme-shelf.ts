import {randomUUID} from 'node:crypto'
import {isDeepStrictEqual} from 'node:util'
import type {Section} from '@/lib/web-store/kinds'
import {forbidden, missing} from '../backend/commerce/requests'
import {BackendError} from '../http/errors'
import {perWorld} from '../world/per-world'
import type {World} from '../world/world'
import {seedThemes} from './theme-seed'

export interface StoredTheme {
  id: string
  owner: string
  name: string
  templateId?: string
  globalSettings: Record<string, unknown>
  /** By page key. */
  pages: Record<string, Section[]>
  isActive: boolean
  /** Opens its pages for whoever has it, also while the shop shows another theme. */
  previewToken: string
  /** Since when it has stood beside the live one. */
  madeAt: number
  savedAt: number
}

type NewTheme = Pick<StoredTheme, 'owner' | 'name' | 'globalSettings' | 'pages'> &
  Partial<StoredTheme>

const HOME = 'home'
const MOST_THEMES = 20

/** What the web stores look like, and what stands on their pages. */
export class ThemeShelf {
  private readonly all = new Map<string, StoredTheme>()
  private last = 0

  /** No two changes have the same time. */
  private now() {
    this.last = Math.max(Date.now(), this.last + 1)
    return this.last
  }

  /** A new one is a draft until it is published. */
  add(theme: NewTheme): StoredTheme {
    if (this.of(theme.owner).length >= MOST_THEMES) {
      throw new BackendError(409, `You can have ${MOST_THEMES} looks at most`, 'THEME_LIMIT')
    }
    const at = this.now()
    const made: StoredTheme = {
      id: `theme-${randomUUID()}`,
      previewToken: randomUUID(),
      isActive: false,
      madeAt: at,
      savedAt: at,
      ...theme,
    }
    this.all.set(made.id, made)
    return made
  }

  of = (owner: string) => [...this.all.values()].filter(theme => theme.owner === owner)

  live = (owner: string) => this.of(owner).find(({isActive}) => isActive)

  byToken = (owner: string, token: string) =>
    this.of(owner).find(({previewToken}) => previewToken === token)

  /** Themes belong to their shop alone. */
  own(owner: string, id: string): StoredTheme {
    const theme = this.all.get(id)
    if (!theme) throw missing('Theme')
    if (theme.owner !== owner) throw forbidden('This theme belongs to another shop')
    return theme
  }

  copy = ({owner, name, templateId, globalSettings, pages}: StoredTheme) => {
    const taken = new Set(this.of(owner).map(theme => theme.name))
    let number = 2
    while (taken.has(`${name} ${number}`)) number++
    const own = structuredClone({globalSettings, pages})
    return this.add({owner, templateId, ...own, name: `${name} ${number}`})
  }

  save(theme: StoredTheme, changes: Partial<Pick<StoredTheme, 'globalSettings' | 'pages'>>) {
    return Object.assign(theme, changes, {savedAt: this.now()})
  }

  remove = ({id}: StoredTheme) => this.all.delete(id)

  /** The sections in which a draft differs from a live shop that was changed after the draft was made. */
  missedBy(draft: StoredTheme) {
    const live = this.live(draft.owner)
    if (!live || live === draft || live.savedAt <= draft.madeAt) return
    const [now, then] = [live, draft].map(({pages}) => pages[HOME] ?? [])
    const places = Array.from({length: Math.max(now.length, then.length)}, (_, index) => index)
    const differing = places.filter(index => !isDeepStrictEqual(now[index], then[index]))
    if (!differing.length) return
    return differing.map(index => ({
      index,
      live: now[index]?.type ?? '',
      draft: then[index]?.type ?? '',
    }))
  }

  publish(theme: StoredTheme) {
    const before = this.live(theme.owner)
    if (before === theme) return
    if (before) Object.assign(before, {isActive: false, madeAt: this.now()})
    theme.isActive = true
  }
}

/** The sections of a page, if there is one: its name comes from an address. */
export const sectionsAt = ({pages}: StoredTheme, page: string) =>
  Object.hasOwn(pages, page) ? pages[page] : undefined

export const themesOf = perWorld((world: World) => {
  const themes = new ThemeShelf()
  seedThemes(world, themes)
  return themes
})
