import {navigationRef} from '@/state/shell/navigation/ref'
import type {RouteParams} from '@/state/shell/routes/table'

type Place = 'LibraryDocument' | 'LibraryAuthor'

/** Whether that page is the one behind the player: then it only has to come to light. */
export function isInFront(name: Place, slug: string): boolean {
  const route = navigationRef.isReady() ? navigationRef.getCurrentRoute() : undefined
  return route?.name === name && (route.params as RouteParams[Place]).slug === slug
}
