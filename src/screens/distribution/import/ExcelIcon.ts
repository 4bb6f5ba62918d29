import {createSinglePathSVG} from '@/components/icons/template'

/** A sheet of paper with a table on it. */
export const ExcelIcon = createSinglePathSVG({
  path: 'M7 3h7l5 5v11a2 2 0 0 1-2 2H7a2 2 0 0 1-2-2V5a2 2 0 0 1 2-2ZM14 3v5h5M8.5 12h7v5.5h-7ZM8.5 14.75h7M12 12v5.5',
  strokeWidth: 1.7,
  strokeLinecap: 'round',
  strokeLinejoin: 'round',
})
