import {Path} from 'react-native-svg'
import {MARK_PATH, STAR_BOX} from '@/components/star/star'

const [LEFT, TOP, WIDTH] = STAR_BOX.split(' ').map(Number)

const LINE = 0.032

interface Props {
  ink: string
  size: number
  /** A line around a faint star, in place of a full one. */
  outline?: boolean
}

/** The brand's star in the middle of a card. */
export const Mark = ({ink, size, outline = false}: Props) => (
  <Path
    d={MARK_PATH}
    transform={`translate(${50 - size / 2} ${70 - size / 2}) scale(${size / WIDTH}) translate(${-LEFT} ${-TOP})`}
    fill={ink}
    fillOpacity={outline ? 0.2 : 0.92}
    {...(outline && {stroke: ink, strokeWidth: LINE * WIDTH, strokeLinejoin: 'round'})}
  />
)
