/*
 * Makes the mark with createVorn from 2 alone, without further options.
 */
import {createVorn} from './vorn'

export const MirvakVorn = createVorn(2)
