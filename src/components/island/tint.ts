import type {Theme} from '@/components/theme'

/** What lies under a circle or a chip that is not chosen. */
export const circleTint = ({name, palette}: Pick<Theme, 'name' | 'palette'>) =>
  name === 'light' ? palette.contrast_50 : palette.contrast_100
