/*
 * Draws the calendars, clocks, maps, homes and other signs of place and time. Forms that serve
 * both an outlined and a filled icon are strings above the table, where line draws the edge, solid
 * fills it and cut removes it. The entries otherwise put shared pieces and small paths together in
 * drawing order.
 */
import {CALENDAR, clearing, DISC, GLOBE, house, PLACE} from './pieces'
import {box, circle, cut, type Drawings, dot, flat, form, line, path, solid} from './shape'

/**
 * The corners lie in pairs opposite each other through (12, 12), so the needle is centred in the
 * disc.
 */
const needle = form(
  [
    [16.4, 7.6, 0.6],
    [13.7, 13.7, 0.6],
    [7.6, 16.4, 0.6],
    [10.3, 10.3, 0.6],
  ],
  0.5,
)
/**
 * Three open coastlines, each starting on or close to the edge of DISC, about 9 from the middle.
 */
const land =
  'M3.4 9.25c1.7.3 2.9.2 4.1-.2 1.3-.5 1.3-1.6 2.3-2.3 1-.7 2.2-1.4 2-3.7M20.9 10.75c-1.4-.7-3-.8-4.6-.4-1.9.5-2.8 1.8-2.5 3.2.3 1.3 1.5 1.6 2.1 2.7.6 1.1.3 2.5-.1 3.8M4.75 17.25c1.7-.5 3-.3 3.7.6.6.8.5 1.7.3 2.5'
/**
 * Open at the bottom, where the floor of the house at y 20.25 closes it. The filled home adds a Z
 * to make it a form that can be cut out.
 */
const door = path(
  [
    [9.25, 20.25],
    [9.25, 14],
    [14.75, 14],
    [14.75, 20.25],
  ],
  1,
)
/**
 * House and doorway in one outline: the edge turns in at the floor, round the opening and out
 * again. Filled, it therefore keeps the doorway open without a cut.
 */
const doorway = form(
  [
    [12, 3],
    [20.25, 9.75],
    [20.25, 20.25, 1.8],
    [14.75, 20.25, 0.8],
    [14.75, 14, 0.8],
    [9.25, 14, 0.8],
    [9.25, 20.25, 0.8],
    [3.75, 20.25, 1.8],
    [3.75, 9.75],
  ],
  1.3,
)
/**
 * Mirrored about x 12. The base is at y 15.25, where the icons start the line of the point.
 */
const pin = form(
  [
    [7.75, 3.25, 1],
    [16.25, 3.25, 1],
    [14.75, 6.25],
    [14.75, 9.5],
    [18, 12.75],
    [18, 15.25, 0.8],
    [6, 15.25, 0.8],
    [6, 12.75],
    [9.25, 9.5],
    [9.25, 6.25],
  ],
  0.9,
)

/**
 * CalendarClock clears a round of 6.4 before it draws the clock, whose ring reaches 4.25 + 0.85 =
 * 5.1, so 1.3 stays empty round it. With the clearing after the ring, the clock would be wiped out
 * as well.
 */
export const places: Drawings = {
  Calendar_Stroke2_Corner0_Rounded: CALENDAR,
  CalendarClock_Stroke2_Corner0_Rounded: [
    CALENDAR,
    clearing(17, 16.75, 6.4),
    line(circle(17, 16.75, 4.25)),
    line('M17 14.75v2l1.3 1'),
  ],
  CalendarDays_Stroke2_Corner0_Rounded: [
    CALENDAR,
    dot(8, 13.5),
    dot(12, 13.5),
    dot(16, 13.5),
    dot(8, 17),
    dot(12, 17),
  ],
  Bed_Stroke2_Corner2_Rounded: [
    line('M3 5.5v13.5M3 15.75h18M21 19v-5a3 3 0 0 0-3-3h-6v4.75'),
    line(circle(7.5, 11.25, 1.75)),
  ],
  Car_Stroke2_Corner2_Rounded: [
    line(
      path(
        [
          [4.9, 10.75],
          [6.75, 4.75],
          [17.25, 4.75],
          [19.1, 10.75],
        ],
        2,
      ),
    ),
    line(box(3.25, 10.75, 17.5, 7, 2.2)),
    line('M6 18v2M18 18v2'),
    dot(7.25, 14.25),
    dot(16.75, 14.25),
  ],
  Clock_Stroke2_Corner0_Rounded: [line(DISC), line('M12 7v5.25l3.5 2.1')],
  Compass_Stroke2_Corner0_Rounded: [line(DISC), line(needle)],
  Compass_Filled_Corner0_Rounded: [solid(DISC), cut(flat(needle))],
  Earth_Stroke2_Corner0_Rounded: [line(DISC), line(land)],
  Earth_Stroke2_Corner2_Rounded: [line(DISC), line(land)],
  Globe_Stroke2_Corner0_Rounded: GLOBE,
  Home_Stroke2_Corner0_Rounded: [line(house(1.5)), line(door)],
  Home_Filled_Corner0_Rounded: [solid(house(1.5)), cut(flat(`${door}Z`))],
  Home_Stroke2_Corner2_Rounded: [line(house(3)), line('M9 20.25V16a3 3 0 0 1 6 0v4.25')],
  HomeOpen_Stoke2_Corner0_Rounded: [line(doorway)],
  HomeOpen_Filled_Corner0_Rounded: [solid(doorway)],
  IconTemplate_Stroke2_Corner0_Rounded: [
    line(DISC),
    line('M12 3c-4.5 5.5-4.5 12.5 0 18M12 3c4.5 5.5 4.5 12.5 0 18M3.5 9.25h17M3.5 14.75h17'),
  ],
  Leaf_Stroke2_Corner0_Rounded: [
    line('M11 21V12.5'),
    line('M11 12.5c-4.7 0-7.6-2.8-8-8.5 5 .2 8 3.2 8 8.5Z'),
    line('M11 16.5c0-4.7 3.5-7.7 10-7.5-.1 4.9-3.9 7.5-10 7.5Z'),
  ],
  Moon_Stroke2_Corner0_Rounded: [line('M20.6 14.2A8.9 8.9 0 1 1 9.8 3.4a7.9 7.9 0 0 0 10.8 10.8Z')],
  Pin_Stroke2_Corner0_Rounded: [line(pin), line('M12 15.25v6')],
  Pin_Filled_Corner0_Rounded: [solid(pin), line('M12 15.25v6')],
  PinLocation_Stroke2_Corner0_Rounded: [line(PLACE), line(circle(12, 10.25, 2.6))],
}
