import {SectionTitle} from '@/components/kit/SectionTitle'
import {atoms as a} from '@/components/theme'

const LARGE = {fontSize: 22, fontWeight: '800'} as const

/** The title of a part of the shop place. */
export const SectionHeader = ({label, small = false}: {label: string; small?: boolean}) => (
  <SectionTitle over="pictures" style={[a.px_lg, a.pb_md, !small && LARGE]}>
    {label}
  </SectionTitle>
)
