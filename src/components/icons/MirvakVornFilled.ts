/*
 * Makes the mark with 2.5, and with neck and head given.
 */
import {createVorn} from './vorn'

export const MirvakVornFilled = createVorn(2.5, {neck: 0.15, head: 0.25})
