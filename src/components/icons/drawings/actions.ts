/*
 * Draws the action icons, such as the bin, the pencils and the magnifying glasses, as lists of
 * marks. Helpers such as path, form and box turn coordinates into path data, line and solid turn
 * path data into marks, and cut takes a shape out of the marks before it. Shapes that several
 * icons share stand first, as constants or as a function of the corner radius. draw.ts reads the
 * exported map, has its marks outlined and writes the icon modules, so a key here becomes the name
 * that screens import.
 */
import {DISC, GEAR, GRIP, LENS, PLUS, pencil, WRENCH} from './pieces'
import {box, circle, cut, type Drawings, dot, flat, form, line, path, solid} from './shape'

/**
 * The lid ends at y 3.75 + 4.75 = 8.5, which is where the two sides of the open case begin, so
 * moving one means moving the other. Both archive icons nest this list as a single entry and add
 * their own sign inside the case.
 */
const archive = [
  line(box(3, 3.75, 18, 4.75, 1.5)),
  line(
    path(
      [
        [4.75, 8.5],
        [4.75, 20.25],
        [19.25, 20.25],
        [19.25, 8.5],
      ],
      2,
    ),
  ),
]

/**
 * An open path: it starts at the middle of the top edge, runs round by the left and the bottom,
 * and stops halfway up the right edge. The top right corner is left free for the pencil.
 */
const EDIT_BOX = path(
  [
    [12, 4.25],
    [4, 4.25],
    [4, 20],
    [19.75, 20],
    [19.75, 12],
  ],
  2.5,
)
/**
 * Like EDIT_BOX, this stays plain path data, because EditBig_Stroke1 joins the two strings with +
 * for its stroke, while EditBig_Stroke2 wraps them in line.
 */
const EDIT_PENCIL = pencil(9, 15, 14.75)

/**
 * The radius rounds just the bottom corners of the can; lid and handle stay the same in both bins.
 * The can narrows from 13 units at the lid (5.5 to 18.5) to 11.2 at the bottom (6.4 to 17.6), and
 * its open ends meet the lid at y 6.5.
 */
const bin = (radius: number) => [
  line('M3.75 6.5h16.5'),
  line(
    path(
      [
        [8.75, 6.5],
        [8.75, 3.25],
        [15.25, 3.25],
        [15.25, 6.5],
      ],
      1.5,
    ),
  ),
  line(
    path(
      [
        [5.5, 6.5],
        [6.4, 20.75],
        [17.6, 20.75],
        [18.5, 6.5],
      ],
      radius,
    ),
  ),
  line('M10 11v5M14 11v5'),
]

const lens = line(LENS)
/**
 * Centred on 10.75, 10.75 for the small lens. The large variant has a grid of 64, so it draws its
 * own cross, centred on 28, 28 like its circle.
 */
const smallCross = 'M8.5 8.5l4.5 4.5M13 8.5 8.5 13'

/**
 * A list is outlined into one path. An object brings its own viewBox, and either lists of marks in
 * paths or a ready stroke with its pen. Order matters within a list: SquareBehindSquare4 fills the
 * back square, cuts the widened front square out of it, then draws the front outline, which the
 * cut would remove if it came last.
 */
export const actions: Drawings = {
  Archive_Stroke2_Corner0_Rounded: [archive, line('M10 12.5h4')],
  Check_Stroke2_Corner0_Rounded: [line('M4.25 12.75 9.5 18 19.75 6.5')],
  CheckThick_Stroke2_Corner0_Rounded: [line('M4.75 12.75 9.5 17.5 19.25 6.5', 3.2)],
  CirclePlus_Stroke2_Corner0_Rounded: [line(DISC), line(PLUS)],
  Clipboard_Stroke2_Corner2_Rounded: [
    line(
      path(
        [
          [8.75, 4.75],
          [4.75, 4.75],
          [4.75, 21],
          [19.25, 21],
          [19.25, 4.75],
          [15.25, 4.75],
        ],
        3.5,
      ),
    ),
    line(box(8.75, 3, 6.5, 3.75, 1.5)),
  ],
  DotGrid_Stroke2_Corner0_Rounded: [dot(5, 12, 1.75), dot(12, 12, 1.75), dot(19, 12, 1.75)],
  EditBig_Stroke2_Corner0_Rounded: [line(EDIT_BOX), line(EDIT_PENCIL)],
  EditBig_Stroke1_Corner0_Rounded: {
    viewBox: '0 0 24 24',
    stroke: EDIT_BOX + EDIT_PENCIL,
    pen: {strokeWidth: 1.05, strokeLinecap: 'round', strokeLinejoin: 'round'},
  },
  Filter_Stroke2_Corner0_Rounded: [
    line(
      form(
        [
          [3.25, 4.25],
          [20.75, 4.25],
          [14.25, 12.25, 0.8],
          [14.25, 18.25, 0.8],
          [9.75, 20.75, 0.8],
          [9.75, 12.25, 0.8],
        ],
        1.2,
      ),
    ),
  ],
  FilterTimeline_Stroke2_Corner0_Rounded: [
    line('M6.5 4.5v15M2.75 15.75l3.75 3.75 3.75-3.75'),
    line('M13 5.5h8M13 12h5.5M13 18.5h3'),
  ],
  FloppyDisk_Stroke2_Corner0_Rounded: [
    line(
      form(
        [
          [4, 4],
          [16, 4, 1.2],
          [20, 8, 1.2],
          [20, 20],
          [4, 20],
        ],
        2,
      ),
    ),
    line(
      path(
        [
          [8, 4],
          [8, 8.25],
          [14.5, 8.25],
          [14.5, 4],
        ],
        1,
      ),
    ),
    line(
      path(
        [
          [7.5, 20],
          [7.5, 13.25],
          [16.5, 13.25],
          [16.5, 20],
        ],
        1,
      ),
    ),
  ],
  ListMagnifyingGlass_Stroke2_Corner0_Rounded: [
    line('M3.75 5.5h16.5M3.75 12h5.5M3.75 18.5h5.5'),
    line(circle(15.75, 14, 3.75)),
    line('M18.5 16.75l2.5 2.5'),
  ],
  MagnifyingGlass_Stroke2_Corner0_Rounded: [lens, line(GRIP)],
  MagnifyingGlass_Filled_Stroke2_Corner0_Rounded: [solid(LENS), line(GRIP, 2.6)],
  MagnifyingGlassX_Stroke2_Corner0_Rounded: [lens, line(GRIP), line(smallCross)],
  MagnifyingGlassX_Stroke2_Corner0_Rounded_Large: {
    viewBox: '0 0 64 64',
    paths: [
      [
        line(circle(28, 28, 20), 3),
        line('M42.5 42.5 56 56', 3),
        line('M21.5 21.5l13 13M34.5 21.5l-13 13', 3),
      ],
    ],
  },
  Menu_Stroke2_Corner0_Rounded: [line('M3.5 6h17M3.5 12h17M3.5 18h17')],
  PaintRoller_Stroke2_Corner2_Rounded: [
    line(box(3.5, 3.5, 13.75, 5.75, 2)),
    line(
      path(
        [
          [17.25, 6.25],
          [20.75, 6.25],
          [20.75, 12],
          [11, 12],
          [11, 15.25],
        ],
        2,
      ),
    ),
    line(box(9.15, 15.25, 3.7, 5.75, 1.5)),
  ],
  Pencil_Stroke2_Corner0_Rounded: [line(pencil(3.75, 20.25, 21)), line('M13.9 6.8l3.3 3.3')],
  PencilLine_Stroke2_Corner0_Rounded: [line(pencil(3.75, 18.5, 19)), line('M12.75 20.5h7.75')],
  PencilLine_Stroke2_Corner2_Rounded: [line(pencil(3.75, 18.5, 19, 2.3)), line('M12.75 20.5h7.75')],
  PlusLarge_Stroke2_Corner0_Rounded: [line('M12 4v16M4 12h16')],
  PlusSmall_Stroke2_Corner0_Rounded: [line('M12 6.75v10.5M6.75 12h10.5')],
  QrCode_Stroke2_Corner0_Rounded: [
    line(box(3.75, 3.75, 6.25, 6.25, 1.2)),
    line(box(14, 3.75, 6.25, 6.25, 1.2)),
    line(box(3.75, 14, 6.25, 6.25, 1.2)),
    line('M14 14h2.5M20.25 14v2.75M14 17.5v2.75h2.25M20.25 20.25h-.1'),
  ],
  SettingsGear2_Stroke2_Corner0_Rounded: [line(GEAR), line(circle(12, 12, 2.9))],
  SettingsGear2_Filled_Corner0_Rounded: [solid(GEAR), cut(flat(circle(12, 12, 2.9)))],
  SettingsSliderVertical_Stroke2_Corner0_Rounded: [
    line('M7 3.5v8.5M7 17.5v3M17 3.5v3M17 12v8.5'),
    line(circle(7, 14.75, 2.75)),
    line(circle(17, 9.25, 2.75)),
  ],
  SquareBehindSquare4_Stroke2_Corner0_Rounded: [
    solid(box(9, 4, 11, 11)),
    cut(solid(box(4, 9, 11, 11), 4)),
    line(box(4, 9, 11, 11)),
  ],
  TextSize_Stroke2_Corner0_Rounded: [line('M2.75 5h11.5M8.5 5v14M14 11.25h7.25M17.6 11.25V19')],
  TimesLarge_Stroke2_Corner0_Rounded: [line('M5.25 5.25l13.5 13.5M18.75 5.25l-13.5 13.5')],
  Trash_Stroke2_Corner0_Rounded: bin(2),
  Trash_Stroke2_Corner2_Rounded: bin(4),
  Unarchive_Stroke2_Corner0_Rounded: [archive, line('M12 11.5v5.5M9.5 14.5 12 17l2.5-2.5')],
  Wrench_Stroke2_Corner2_Rounded: [line(WRENCH)],
}
