/** What there is to do for an order, in the order in which it is done. */
export const DUTIES = ['prep', 'packing', 'delivery', 'cash_collection'] as const
export type Duty = (typeof DUTIES)[number]

export const isDuty = (value: unknown): value is Duty => DUTIES.includes(value as Duty)
