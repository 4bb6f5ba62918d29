/*
 * Sets a section title in the style meant for pictures, with the library's side padding.
 */
import {SectionTitle} from '@/components/kit/SectionTitle'
import {SPACE} from '@/lib/library/look'

export const SectionHeader = ({label}: {label: string}) => (
  <SectionTitle over="pictures" style={{paddingHorizontal: SPACE.lg, paddingBottom: 10}}>
    {label}
  </SectionTitle>
)
