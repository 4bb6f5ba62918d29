/*
 * Builds the editor's icons from lists of SVG path strings. createTablerIcon turns a list into a
 * component that draws each path as a rounded line of width 2 on a 24 by 24 grid, and circle
 * writes the path of a full circle, since only paths are accepted. The icons are made once, when
 * the module loads; size and colour come from the props at render.
 */
import Svg, {Path, type SvgProps} from 'react-native-svg'
import {type IconComponent, useCommonSVGProps} from '@/components/icons/template'

/** The editor's own kind of icon: lines of one width on a grid of 24. */
export const createTablerIcon =
  (paths: string[]): IconComponent =>
  props => {
    // The fill is taken out because it colours the lines: callers pass fill as for other icons,
    // and it becomes the stroke while the shapes stay hollow. The paths are their own keys, so one
    // icon must not list the same path twice.
    const {fill, width, height, style, gradient, ref, ...rest} = useCommonSVGProps(props)
    return (
      <Svg
        fill="none"
        {...rest}
        ref={ref}
        viewBox="0 0 24 24"
        width={width}
        height={height}
        style={style as SvgProps['style']}
      >
        {gradient}
        {paths.map(path => (
          <Path
            key={path}
            d={path}
            stroke={fill}
            strokeWidth={2}
            strokeLinecap="round"
            strokeLinejoin="round"
            fill="none"
          />
        ))}
      </Svg>
    )
  }

/**
 * Two half arcs, because an arc that ends where it starts draws nothing. It begins at the leftmost
 * point: circle(6, 6.5, 2.5) moves to 3.5 6.5, goes 5 to the right along one half and 5 back along
 * the other.
 */
const circle = (x: number, y: number, r: number) =>
  `M${x - r} ${y}a${r} ${r} 0 1 0 ${2 * r} 0a${r} ${r} 0 1 0 ${-2 * r} 0`

// What is done to a clip
export const CutIcon = createTablerIcon([
  circle(6, 6.5, 2.5),
  circle(6, 17.5, 2.5),
  'M8.2 8L20 17.5',
  'M8.2 16L20 6.5',
])
export const SplitIcon = createTablerIcon([
  'M12 3v18',
  'M8 7H5a1 1 0 0 0-1 1v8a1 1 0 0 0 1 1h3',
  'M16 7h3a1 1 0 0 1 1 1v8a1 1 0 0 1-1 1h-3',
])
/**
 * The sheet behind is an open line that stops where the front one begins, as hollow shapes would
 * not cover it.
 */
export const DuplicateIcon = createTablerIcon([
  'M10 8h9a1 1 0 0 1 1 1v10a1 1 0 0 1-1 1H10a2 2 0 0 1-2-2v-8a2 2 0 0 1 2-2z',
  'M16 4H6a2 2 0 0 0-2 2v10',
])
export const ReplaceIcon = createTablerIcon([
  'M4 8h15',
  'M15 4l4 4l-4 4',
  'M20 17H5',
  'M9 13l-4 4l4 4',
])
export const TurnIcon = createTablerIcon([
  'M19.5 13a7.5 7.5 0 1 1-2.2-6.3L20 9.2',
  'M20 4v5.2h-5.2',
])
/**
 * Two closed triangles, each 3.5 away from the middle line at x = 12.
 */
export const MirrorIcon = createTablerIcon(['M12 3v18', 'M8.5 7L3.5 17h5z', 'M15.5 7l5 10h-5z'])
export const DeleteIcon = createTablerIcon([
  'M4 7h16',
  'M9 7V5a1 1 0 0 1 1-1h4a1 1 0 0 1 1 1v2',
  'M6 7l.8 11.2a2 2 0 0 0 2 1.8h6.4a2 2 0 0 0 2-1.8L18 7',
  'M10 11v5',
  'M14 11v5',
])
export const UndoIcon = createTablerIcon(['M8 5L4 9l4 4', 'M4 9h10a5.5 5.5 0 0 1 0 11h-3'])
/**
 * The undo arrow reflected about x = 12: 8 becomes 16, 4 becomes 20 and 14 becomes 10.
 */
export const RedoIcon = createTablerIcon(['M16 5l4 4l-4 4', 'M20 9H10a5.5 5.5 0 0 0 0 11h3'])

// Tools
export const TextToolIcon = createTablerIcon(['M5 7V5h14v2', 'M12 5v14', 'M9 19h6'])
export const FiltersIcon = createTablerIcon([
  circle(12, 8.5, 4.5),
  circle(8, 15, 4.5),
  circle(16, 15, 4.5),
])
/**
 * The last path is a line of 0.01, which the round caps turn into a dot as wide as the stroke. The
 * sticker's eyes are drawn the same way.
 */
export const SpeedIcon = createTablerIcon([
  'M5.6 18a9 9 0 1 1 12.8 0',
  'M12 13l3.5-4.5',
  'M12 13v.01',
])
/**
 * The lines end at the edges of the knobs, so none runs through a hollow circle: the upper knob
 * spans 11 to 16, the lower one 6 to 11. Moving a knob means changing the lines beside it.
 */
export const AdjustIcon = createTablerIcon([
  'M4 8h7',
  circle(13.5, 8, 2.5),
  'M16 8h4',
  'M4 16h2',
  circle(8.5, 16, 2.5),
  'M11 16h9',
])
export const StickerIcon = createTablerIcon([
  circle(12, 12, 8.5),
  'M8.5 14a4 4 0 0 0 7 0',
  'M9 9.5v.01',
  'M15 9.5v.01',
])
export const FilmIcon = createTablerIcon([
  'M5 5h14a1 1 0 0 1 1 1v12a1 1 0 0 1-1 1H5a1 1 0 0 1-1-1V6a1 1 0 0 1 1-1z',
  'M8.5 5v14',
  'M15.5 5v14',
])
export const FormatIcon = createTablerIcon(['M7 3v13a1 1 0 0 0 1 1h13', 'M3 7h13a1 1 0 0 1 1 1v13'])

// Transitions
export const TransitionIcon = createTablerIcon([circle(9, 12, 5.5), circle(15, 12, 5.5)])
export const FadeIcon = createTablerIcon([
  'M5 5h14a1 1 0 0 1 1 1v12a1 1 0 0 1-1 1H5a1 1 0 0 1-1-1V6a1 1 0 0 1 1-1z',
  'M12 5v14',
  'M12 12l6.5-6.5',
  'M12 18l7.5-7.5',
])
export const SlideLeftIcon = createTablerIcon(['M20 5v14', 'M16 12H4', 'M9 7l-5 5l5 5'])
/**
 * The left slide reflected about x = 12, so a change to one has to be mirrored in the other.
 */
export const SlideRightIcon = createTablerIcon(['M4 5v14', 'M8 12h12', 'M15 7l5 5l-5 5'])
/**
 * Lens, handle and the horizontal bar, which alone makes the minus of zooming out. Zooming in adds
 * an upright bar through the lens's centre at 10.5.
 */
const GLASS = [circle(10.5, 10.5, 6.5), 'M15.3 15.3L20 20', 'M8 10.5h5']
export const ZoomInIcon = createTablerIcon([...GLASS, 'M10.5 8v5'])
export const ZoomOutIcon = createTablerIcon(GLASS)

// Styles of texts
export const BoldIcon = createTablerIcon([
  'M7 5h6a3.5 3.5 0 0 1 0 7H7z',
  'M7 12h7a3.5 3.5 0 0 1 0 7H7z',
])
export const ItalicIcon = createTablerIcon(['M11 5h6', 'M7 19h6', 'M14 5l-4 14'])
export const UnderlineIcon = createTablerIcon(['M7 5v5a5 5 0 0 0 10 0V5', 'M6 19h12'])
export const StrokeIcon = createTablerIcon(['M5 4h14v5h-4.5v11h-5V9H5z'])
export const ShadowIcon = createTablerIcon([
  'M5 4h9a1 1 0 0 1 1 1v9a1 1 0 0 1-1 1H5a1 1 0 0 1-1-1V5a1 1 0 0 1 1-1z',
  'M9 20h9a2 2 0 0 0 2-2V9',
])

/**
 * The stems start at the right edges of the two heads: 7 + 3 = 10 and 17 + 3 = 20. The line runs
 * up from 10 17, across to 20 4 and down 11 to 20 15.
 */
export const MusicIcon = createTablerIcon([circle(7, 17, 3), circle(17, 15, 3), 'M10 17V6l10-2v11'])
