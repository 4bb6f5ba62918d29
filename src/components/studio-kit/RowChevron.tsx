import {ChevronRight_Stroke2_Corner0_Rounded as Chevron} from '@/components/icons/ChevronRight'
import {useReading} from '@/components/kit/reading'
import {useTheme} from '@/components/theme'

/** Ends every row that leads somewhere. */
export const RowChevron = () => (
  <Chevron size="sm" style={[useTheme().atoms.text_contrast_low, useReading().mirror]} />
)
