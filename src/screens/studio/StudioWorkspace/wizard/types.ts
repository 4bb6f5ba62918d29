import {ACCENT} from '@/components/studio/cockpit/tokens'
import type {Capability, Vertical} from '@/lib/business/api/projects'
import {capabilityPreset} from '@/lib/business/kind'

/** What the workspace's own wizard asks about. */
export const CAPABILITIES = ['commerce', 'services-booking', 'blog', 'link-in-bio'] as const

interface ProjectType {
  id: 'store' | 'services' | 'stay' | 'food' | 'page'
  letter: string
  color: string
  /** None for a page. */
  vertical?: Vertical
  /** It gets a shop. */
  sells: boolean
}

export type ProjectTypeId = ProjectType['id']

export const PROJECT_TYPES: readonly ProjectType[] = [
  {id: 'store', letter: 'S', color: ACCENT.amber.base, vertical: 'ecommerce', sells: true},
  {id: 'services', letter: 'B', color: ACCENT.purple.base, vertical: 'freelancer', sells: true},
  {id: 'stay', letter: 'R', color: ACCENT.teal.base, vertical: 'stay', sells: true},
  {id: 'food', letter: 'F', color: ACCENT.red.base, vertical: 'restaurant', sells: true},
  {id: 'page', letter: 'P', color: ACCENT.green.base, sells: false},
]

export const typeOf = (id: ProjectTypeId | null) => PROJECT_TYPES.find(type => type.id === id)

/** Whether a shop opens with the project: some types have one, and some abilities need one. */
export const getsShop = ({sells}: ProjectType, capabilities: readonly Capability[]) =>
  sells || capabilities.includes('commerce') || capabilities.includes('services-booking')

/** What a project of the type can do, until its owner says otherwise. */
export function ticked({vertical}: ProjectType): Capability[] {
  const preset = vertical ? capabilityPreset(vertical) : ['link-in-bio']
  return CAPABILITIES.filter(capability => preset.includes(capability))
}
