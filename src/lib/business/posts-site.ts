import type {Project} from '@/lib/business/api/projects'
import {canDo} from './kind'

/** The project whose site shows the owner's posts. Should several claim it, the one that was chosen last. */
export function postsSiteOf(projects?: Project[] | null): Project | null {
  let found: {project: Project; since: number} | undefined
  for (const project of projects ?? []) {
    if (project.settings.postsOnWeb !== true) continue
    const since = Date.parse(project.settings.postsOnWebSince ?? '') || 0
    if (!found || since > found.since) found = {project, since}
  }
  return found?.project ?? null
}

/** The most posts that a project keeps off its site. */
export const HIDDEN_MAX = 500

export function hiddenOf({settings}: Pick<Project, 'settings'>): string[] {
  const hidden: unknown = settings.postsHidden
  return Array.isArray(hidden) ? hidden.filter(key => typeof key === 'string') : []
}

/** The hidden posts after this one was hidden, or shown again. */
export function withHidden(project: Pick<Project, 'settings'>, key: string, hide: boolean) {
  const others = hiddenOf(project).filter(hidden => hidden !== key)
  return hide ? [...others, key].slice(-HIDDEN_MAX) : others
}

export const sitePostsUrl = ({publicUrl}: Pick<Project, 'publicUrl'>) =>
  publicUrl ? `${publicUrl.replace(/\/+$/, '')}/posts` : null

/** An address as people read it. */
export const bareUrl = (address: string) => address.replace(/^https?:\/\//i, '')

/**
 * The site that posts could stand on. For a page that proposes a site for posts; in the app its owner
 * chooses one.
 */
export function candidateSiteOf(projects: Project[]): Project | null {
  const sites = projects.filter(({publicUrl}) => publicUrl)
  return sites.find(site => canDo(site, 'blog')) ?? sites[0] ?? null
}
