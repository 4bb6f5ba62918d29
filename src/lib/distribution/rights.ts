import type {Role} from './api/types'

/** Who looks after agents, offices and zones. All others have people of their own. */
export const isSupervisor = (role: Role | undefined) => role === 'super_agent' || role === 'admin'
