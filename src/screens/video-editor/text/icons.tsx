/*
 * Builds the line icons of the text pages, each from a list of SVG paths whose coordinates lie
 * between 0 and 24.
 */
import {createTablerIcon} from '../frame/icons'

export const AlignLeftIcon = createTablerIcon(['M4 6h16', 'M4 12h10', 'M4 18h13'])
export const AlignCenterIcon = createTablerIcon(['M4 6h16', 'M7 12h10', 'M5.5 18h13'])
export const AlignRightIcon = createTablerIcon(['M4 6h16', 'M10 12h10', 'M7 18h13'])

export const StillIcon = createTablerIcon(['M6 12h12'])
export const FadeInIcon = createTablerIcon(['M4 20L20 4v16z'])
export const FadeOutIcon = createTablerIcon(['M20 20L4 4v16z'])
export const UpIcon = createTablerIcon(['M12 20V5', 'M6 11l6-6l6 6'])
export const DownIcon = createTablerIcon(['M12 4v15', 'M6 13l6 6l6-6'])
export const GrowIcon = createTablerIcon(['M14 4h6v6', 'M20 4l-7 7', 'M10 20H4v-6', 'M4 20l7-7'])
export const BounceIcon = createTablerIcon([
  'M3 19c1-9 5-9 6 0c.8-6 4.2-6 5 0c.6-3.5 3.4-3.5 4 0h3',
])
export const SpinIcon = createTablerIcon(['M19.5 12a7.5 7.5 0 1 1-2.6-5.7', 'M17.5 2.5v4h-4'])
