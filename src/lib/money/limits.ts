/** What holds for diamonds as long as the backend names no figures of its own. */
export const LEAST_DIAMONDS_PAID_OUT = 1000
export const LEAST_DOLLARS_PAID_OUT = 5
export const DOLLARS_A_DIAMOND = 0.005
