import type {Project} from '@/lib/business/api/projects'
import {canDo, isKitchen} from '@/lib/business/kind'

export type Step = 'menu' | 'service' | 'hours' | 'product'

/** What is known of a seller so far; what still loads is missing. */
export interface Known {
  hasProducts?: boolean
  services?: number
  hasHours?: boolean
}

/** What a business lacks most; nothing while that can't be told, or when it lacks nothing. */
export function nextStep(
  project: Pick<Project, 'vertical' | 'capabilities' | 'settings'>,
  {hasProducts, services, hasHours}: Known,
): Step | undefined {
  if (isKitchen(project)) return hasProducts === false ? 'menu' : undefined
  if (canDo(project, 'services-booking')) {
    if (services === 0) return 'service'
    return services && hasHours === false ? 'hours' : undefined
  }
  return canDo(project, 'commerce') && hasProducts === false ? 'product' : undefined
}
