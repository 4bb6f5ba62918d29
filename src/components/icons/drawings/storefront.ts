/** What the pages of a web store are made of, and what is done to it. Solid, so that they stand out on a tile. */
import {EYE, HEART, pencil, SPARKLE, star} from './pieces'
import {box, circle, cut, dot, flat, form, line, type Marks, small, solid, turn} from './shape'
import type {Solid} from './solids'

/**
 * Puts all marks into one part with `holes` set. The box is fixed at 24, so a drawing on another
 * grid has to write out its `Solid`, as `AnnouncementIcon` does with 32.
 */
const of24 = (...marks: Marks[]): Solid => ({box: 24, parts: [{marks, holes: true}]})

/**
 * Runs from 3.5 to 20.5 both ways, which centres it on 12.
 */
const CARD = box(3.5, 3.5, 17, 17, 3)
/** What is written on a solid form. */
const written = (d: string) => cut(line(d, 1.6))

/**
 * The stem runs from 19.5 to 4.5, centred on 12, so the half turn in `MoveDownIcon` keeps the same
 * extent.
 */
const arrowUp = line('M12 19.5v-15M5.75 10.75 12 4.5l6.25 6.25')
/**
 * The left page: its inner edge lies on x = 12 and its outer edge stands 1.75 higher, at 4.75
 * against 6.5.
 */
const page = form(
  [
    [12, 6.5, 0.6],
    [12, 19.25, 0.6],
    [2.75, 17.5, 1.5],
    [2.75, 4.75, 1.5],
  ],
  1,
)
const otherPage = form(
  [
    [12, 6.5, 0.6],
    [21.25, 4.75, 1.5],
    [21.25, 17.5, 1.5],
    [12, 19.25, 0.6],
  ],
  1,
)

/**
 * Built while the module loads. `AllSectorsIcon` crosses three x values with three y values into
 * nine dots, (5, 5), (5, 12), (5, 19), (12, 5) and so on, then spreads them because `of24` takes
 * marks as separate arguments.
 */
export const sectionKinds: Record<string, Solid> = {
  AnnouncementIcon: {
    box: 32,
    parts: [
      {
        marks: [
          solid('M4.25 9.5h4L16 5.25v13.5L8.25 14.5h-4Z', 2),
          line('M7.25 15.5l1 4.25', 2.4),
          line('M19.25 9.25a4 4 0 0 1 0 5.5'),
        ],
        holes: true,
      },
    ],
  },
  RichTextIcon: of24(flat(CARD), written('M8 8.25h8M8 12h8M8 15.75h4.5')),
  CollectionListIcon: of24(
    flat(box(3.25, 3.25, 8, 8, 2.2)),
    flat(box(12.75, 3.25, 8, 8, 2.2)),
    flat(box(3.25, 12.75, 8, 8, 2.2)),
    flat(box(12.75, 12.75, 8, 8, 2.2)),
  ),
  LogoBarIcon: of24(
    flat(circle(4.9, 12, 2.6)),
    flat(turn45(12, 12, 3.7)),
    flat(box(16.7, 9.6, 4.8, 4.8, 1.2)),
    line('M3 19h18M3 5h18', 1.4),
  ),
  SocialFeedIcon: of24(flat(CARD), small(0.55, 0, 0, cut(flat(HEART)))),
  CustomHtmlIcon: of24(
    flat(CARD),
    written('M9 8.75 5.9 12 9 15.25M15 8.75 18.1 12 15 15.25M13 8l-2 8'),
  ),
  ProductTabsIcon: of24(
    flat(box(3, 4, 5.2, 3.4, 1.2)),
    flat(box(9.4, 4, 5.2, 3.4, 1.2)),
    flat(box(15.8, 4, 5.2, 3.4, 1.2)),
    flat(box(3, 9, 18, 11.5, 2.4)),
    written('M9.25 13a2.75 2.75 0 0 0 5.5 0'),
  ),
  StoriesCarouselIcon: of24(flat(box(7.25, 3, 9.5, 18, 2.6)), line('M3.25 7v10M20.75 7v10', 2)),
  LiveNowIcon: of24(
    dot(12, 12, 2.7),
    line(
      'M7.9 7.9a5.8 5.8 0 0 0 0 8.2M16.1 7.9a5.8 5.8 0 0 1 0 8.2M5.2 5.2a9.6 9.6 0 0 0 0 13.6M18.8 5.2a9.6 9.6 0 0 1 0 13.6',
    ),
  ),
  SocialProofIcon: of24(
    solid(
      'M5.5 4.25h13a1.75 1.75 0 0 1 1.75 1.75v9a1.75 1.75 0 0 1-1.75 1.75H12l-4.25 3.5v-3.5H5.5A1.75 1.75 0 0 1 3.75 15V6A1.75 1.75 0 0 1 5.5 4.25Z',
      1,
    ),
    cut(flat(star(5, 4.6, 2.1, 0.3, 10.8))),
  ),
  CreatorSpotlightIcon: of24(
    flat(circle(10, 8.25, 4.25)),
    flat('M2.25 20.5a7.75 7.75 0 0 1 15.5 0Z'),
    small(0.36, 7.4, -5.9, solid(SPARKLE, 1)),
  ),
  EditorialHeroIcon: of24(
    flat(box(2.5, 4.5, 19, 15, 3)),
    cut(flat(circle(16.5, 9, 1.7))),
    written('M6 12.75h6.5M6 16h3.75'),
  ),
  BrandStoryIcon: of24(solid(page, 0.8), solid(otherPage, 0.8), cut(line('M12 6v14', 1.3))),
  AllSectorsIcon: of24(...[5, 12, 19].flatMap(x => [5, 12, 19].map(y => dot(x, y, 2.1)))),
}

/**
 * `PreviewEyeIcon` repeats the marks of `ViewEye_Filled` in status.ts, and `UnhideIcon` those of
 * `Eye_Stroke2_Corner0_Rounded`. They are separate copies, so a change to one does not reach the
 * other.
 */
export const pageActions: Record<string, Solid> = {
  PreviewEyeIcon: of24(flat(EYE), line(EYE), cut(flat(circle(12, 12, 3.85))), dot(12, 12, 2.1)),
  ArrowDownIcon: of24(line('M5.5 8.75 12 15.25l6.5-6.5')),
  PenIcon: of24(line(pencil(4, 20, 18.5)), line('M13.9 6.6l3.5 3.5')),
  MoveUpIcon: of24(arrowUp),
  MoveDownIcon: of24(turn(180, arrowUp)),
  UnhideIcon: of24(line(EYE), line(circle(12, 12, 3))),
  DeleteIcon: of24(
    line(
      'M4 6.25h16M9 6.25V4.5A1.25 1.25 0 0 1 10.25 3.25h3.5A1.25 1.25 0 0 1 15 4.5v1.75M10 10.75v5.5M14 10.75v5.5',
    ),
    line('M5.75 6.25l.85 12.65a2 2 0 0 0 2 1.85h6.8a2 2 0 0 0 2-1.85l.85-12.65'),
  ),
}

/**
 * Has to stay a function declaration: `sectionKinds` calls it above this point during loading,
 * which works only because declarations are hoisted. A `const` arrow here would throw on import.
 */
function turn45(x: number, y: number, reach: number) {
  // `reach` is the distance from centre to corner, not a side. For (12, 12, 3.7) the corners are
  // (12, 8.3), (15.7, 12), (12, 15.7) and (8.3, 12).
  return form(
    [
      [x, y - reach],
      [x + reach, y],
      [x, y + reach],
      [x - reach, y],
    ],
    1,
  )
}
