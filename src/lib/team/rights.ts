import type {StaffMembership, StaffRole} from '@/lib/team/api/staff'

const ORDER_MANAGERS: StaffRole[] = ['owner', 'admin', 'orders_manager']

/** Whether somebody looks after the orders of a store, and gives out the jobs on them. */
export const managesOrders = ({role, isActive}: Pick<StaffMembership, 'role' | 'isActive'>) =>
  isActive && ORDER_MANAGERS.includes(role)

/** Whether somebody has to do with a store's customers. */
export const serves = ({role, isActive}: Pick<StaffMembership, 'role' | 'isActive'>) =>
  isActive && role !== 'viewer'

/** Whether somebody decides who works in a store, and what each of them may do there. */
export const managesTeam = (role: string | undefined) => role === 'owner' || role === 'admin'
