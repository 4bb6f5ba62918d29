import {createSinglePathSVG} from '@/components/icons/template'

/** A box: stands for a product without a photo. */
export const MirvakBox = createSinglePathSVG({
  path: 'M12 3 20 7.5V16.5L12 21 4 16.5V7.5ZM4 7.5 12 12 20 7.5M12 12V21M8 5.25 16 9.75V13',
  strokeWidth: 1.8,
  strokeLinecap: 'round',
  strokeLinejoin: 'round',
})
