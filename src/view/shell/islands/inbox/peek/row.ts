import type {Theme} from '@/components/theme'

/** The measures of an island's rows. */
export const ISLAND_ROW = {
  /** A face's diameter. */
  CIRCLE: 52,
  GUTTER: 18,
  /** A row's height. */
  LINE: 68,
} as const

/** What lies under a circle or a chip that is not chosen. */
export const circleTint = ({name, palette}: Pick<Theme, 'name' | 'palette'>) =>
  name === 'light' ? palette.contrast_50 : palette.contrast_100
