/*
 * Maps icon names to the marks that draw signs of state, help, privacy and safety. Path data,
 * shared or written in place, is wrapped by `line`, `flat` or `cut` into marks, and a name holds a
 * list of them. The table is built once on import, so the constants it uses must stand above it.
 */
import {CHECK, CROSS, DISC, EYE, exclamation, KEY, QUESTION, SHIELD, slash} from './pieces'
import {box, circle, cut, type Drawings, dot, flat, form, line} from './shape'

/**
 * Nested as a list inside its entry, not spread. The dot at y 8 sits over a stem running from 11.5
 * to 16.5.
 */
const info = [dot(12, 8), line('M12 11.5v5')]

/**
 * `radius` reaches the body alone. The shackle starts and ends at y 10.25, the top edge of the
 * body, so moving one means moving the other.
 */
const padlock = (radius: number) => [
  line(box(4.5, 10.25, 15, 10.5, radius)),
  line('M8 10.25V7.25a4 4 0 0 1 8 0v3M12 14.25v2.5'),
]

/**
 * Order counts in `ViewEye_Filled`: the dot of 2.1 comes after the cut of 3.85 in which it stands.
 */
export const status: Drawings = {
  Accessibility_Stroke2_Corner2_Rounded: [
    line(DISC),
    dot(12, 7.3, 1.25),
    line('M7.75 10.25c2.8.9 5.7.9 8.5 0M12 10.9v2.6M9.5 17.25 12 13.5l2.5 3.75'),
  ],
  CircleBanSign_Stroke2_Corner0_Rounded: [line(DISC), line('M5.65 5.65l12.7 12.7')],
  CircleCheck_Stroke2_Corner0_Rounded: [line(DISC), line(CHECK)],
  CircleInfo_Stroke2_Corner0_Rounded: [line(DISC), info],
  CircleQuestion_Stroke2_Corner2_Rounded: [line(DISC), line(QUESTION), dot(12, 16.75)],
  CircleX_Stroke2_Corner0_Rounded: [line(DISC), line(CROSS)],
  Eye_Stroke2_Corner0_Rounded: [line(EYE), line(circle(12, 12, 3))],
  Eye_Stroke2_Corner2_Rounded: [
    line(
      'M3.1 13.4a2.6 2.6 0 0 1 0-2.8C5.3 7.5 8.4 5.75 12 5.75s6.7 1.75 8.9 4.85a2.6 2.6 0 0 1 0 2.8c-2.2 3.1-5.3 4.85-8.9 4.85s-6.7-1.75-8.9-4.85Z',
    ),
    line(circle(12, 12, 3)),
  ],
  EyeSlash_Stroke2_Corner0_Rounded: [line(EYE), line('M12 9a3 3 0 0 1 3 3'), slash],
  Flag_Stroke2_Corner0_Rounded: [
    line('M5 21V4.25c2.3-1.1 4.7-1.1 7 0s4.7 1.1 7 0v9.75c-2.3 1.1-4.7 1.1-7 0s-4.7-1.1-7 0'),
  ],
  Key_Stroke2_Corner2_Rounded: KEY,
  Lock_Stroke2_Corner0_Rounded: padlock(2),
  Lock_Stroke2_Corner2_Rounded: padlock(4),
  Shield_Stroke2_Corner0_Rounded: [line(SHIELD)],
  ShieldCheck_Stroke2_Corner0_Rounded: [line(SHIELD), line('M8.5 12l2.5 2.5 4.5-5')],
  ViewEye_Filled: [flat(EYE), line(EYE), cut(flat(circle(12, 12, 3.85))), dot(12, 12, 2.1)],
  Warning_Stroke2_Corner0_Rounded: [
    line(
      form(
        [
          [12, 2.6],
          [22.1, 20.25],
          [1.9, 20.25],
        ],
        2.2,
      ),
    ),
    exclamation(9, 16.9),
  ],
}
