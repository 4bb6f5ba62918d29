/*
 * Turns lists of SVG paths into icon components and finds one by the name a topic carries. The
 * components are built once, when the module loads, and share one drawing function.
 */
import Svg, {Path, type SvgProps} from 'react-native-svg'

interface Props extends SvgProps {
  size?: number
  color?: string
}

/**
 * The path is its own key, so an icon must not hold the same path twice. The stroke is measured in
 * the 24 unit box and grows with the size: at 34 it is 1.8 * 34 / 24, or 2.55.
 */
function TablerIcon({
  paths,
  size = 24,
  color = '#fff',
  ...rest
}: Props & {paths: readonly string[]}) {
  return (
    <Svg aria-hidden width={size} height={size} viewBox="0 0 24 24" fill="none" {...rest}>
      {paths.map(path => (
        <Path
          key={path}
          d={path}
          stroke={color}
          strokeWidth={1.8}
          strokeLinecap="round"
          strokeLinejoin="round"
        />
      ))}
    </Svg>
  )
}

/** A glyph of thin lines, out of the paths that it is drawn with. */
const createIcon = (paths: readonly string[]) => (props: Props) => (
  <TablerIcon paths={paths} {...props} />
)

/**
 * The keys are the names topics may give. The book has to stay, as a missing or unknown name falls
 * back to it. The lookup asks for own keys, so "toString" gives the book too.
 */
export const TOPIC_ICON_COMPONENTS = {
  vase: createIcon([
    'M9 3h6M10 3v3c0 1.5-4 3.5-4 8c0 4 2 7 3.5 7h5c1.5 0 3.5-3 3.5-7c0-4.5-4-6.5-4-8V3',
    'M6.3 12.5h11.4',
  ]),
  bowl: createIcon([
    'M3.5 11h17c0 5-3.5 9-8.5 9s-8.5-4-8.5-9Z',
    'M9 8c-1.5-1.5 1.5-2.5 0-4M14 8c-1.5-1.5 1.5-2.5 0-4',
  ]),
  road: createIcon(['M6 20L10 4M18 20L14 4', 'M12 8v1.5M12 13v1.5M12 18v2']),
  wave: createIcon(['M3 9c3-3.5 6-3.5 9 0s6 3.5 9 0', 'M3 15c3-3.5 6-3.5 9 0s6 3.5 9 0']),
  moon: createIcon(['M14.5 4A8.5 8.5 0 1 0 20 14.5A7 7 0 0 1 14.5 4Z', 'M19 4v4M17 6h4']),
  letter: createIcon(['M4 6h16v12H4Z', 'M4.5 6.5L12 13l7.5-6.5']),
  book: createIcon([
    'M12 6.5c-2.5-1.7-5-2-8-2v13c3 0 5.5.3 8 2c2.5-1.7 5-2 8-2v-13c-3 0-5.5.3-8 2Z',
    'M12 6.5v13',
  ]),
}

/** By the name that a topic gives, else a book. */
export const topicIcon = (name: string | null | undefined) =>
  name && Object.hasOwn(TOPIC_ICON_COMPONENTS, name)
    ? TOPIC_ICON_COMPONENTS[name as keyof typeof TOPIC_ICON_COMPONENTS]
    : TOPIC_ICON_COMPONENTS.book
