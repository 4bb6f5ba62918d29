import type {ReactNode} from 'react'
import {createSlot} from '@/base/slot'

/** The bar at the foot of the full-screen feed, with the ways back to the tabs. */
export const videoStripBar = createSlot<[], ReactNode>('videoStripBar', null)
