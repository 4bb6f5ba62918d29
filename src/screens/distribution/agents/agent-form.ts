import type {MirvakUserFound} from '@/lib/distribution/api/client'
import type {AgentChange, NewAgent} from '@/lib/distribution/api/requests'
import {
  type DistributionAgent,
  isAtWork,
  type Office,
  type Role,
} from '@/lib/distribution/api/types'

interface AgentForm {
  name: string
  phone: string
  officeId?: string
  role: Role
}

export const formOf = (agent?: DistributionAgent): AgentForm => ({
  name: agent?.name ?? '',
  phone: agent?.phone ?? '',
  officeId: agent?.officeId || undefined,
  role: agent?.role ?? 'agent',
})

export const isSameForm = (one: AgentForm, other: AgentForm) =>
  (['name', 'phone', 'officeId', 'role'] as const).every(field => one[field] === other[field])

/** An office that is gone counts as none: for its sake the backend would refuse all the rest. */
export const withOffice = (form: AgentForm, offices: readonly Office[] | undefined): AgentForm =>
  !offices || offices.some(({id}) => id === form.officeId) ? form : {...form, officeId: undefined}

/** An empty text says nothing: what the backend holds stays. */
const written = ({name, phone, officeId, role}: AgentForm) => ({
  name: name.trim() || undefined,
  phone: phone.trim() || undefined,
  officeId,
  role,
})

export const changeOf = ({id}: DistributionAgent, form: AgentForm): AgentChange => ({
  id,
  ...written(form),
})

export function newAgentOf({did, displayName, handle}: MirvakUserFound, form: AgentForm): NewAgent {
  const agent = written(form)
  return {did, ...agent, name: agent.name || displayName || handle}
}

/** Both marks always change together. */
export function switched(agent: DistributionAgent): AgentChange {
  const isActive = isAtWork(agent)
  return {id: agent.id, enabled: !isActive, status: isActive ? 'inactive' : 'active'}
}
