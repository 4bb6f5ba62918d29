/*
 * Draws the icons for cameras, captions, pictures, sound and playback. Outlined and filled
 * variants share their path data: the one wraps it in line, the other in solid, with inner details
 * cut out. Two icons skip the outliner and hand over a stroke on a grid of 46 with its own pen.
 * draw.ts reads the exported map and writes the modules from it.
 */
import {CAMERA, FRAME, SPEAKER} from './pieces'
import {box, circle, cut, type Drawings, dot, flat, form, line, oval, solid, turn} from './shape'

/**
 * Two open arcs of radius 2.5, the second 7 units to the right of the first. CC_Stroke2 draws them
 * as lines, and CC_Filled cuts the same lines out of the solid box.
 */
const letters = 'M10.5 10.2a2.5 2.5 0 1 0 0 3.6M17.5 10.2a2.5 2.5 0 1 0 0 3.6'
const captions = box(3, 4.25, 18, 15.5, 2.5)

/**
 * Gives path data, which the icons map to marks with bar => line(bar). Passing line itself to map
 * would hand it the index as its second argument, the line's weight. The bars are 5 wide, so a
 * radius of 2.5 makes their ends fully round.
 */
const pause = (radius: number) => [box(5, 4.25, 5, 15.5, radius), box(14, 4.25, 5, 15.5, radius)]
/**
 * The corners lie evenly above and below y 12. A larger radius draws the tip further back from
 * 20.9, so the rounder variant also looks shorter.
 */
const play = (radius: number) =>
  form(
    [
      [6, 3.25],
      [20.9, 12],
      [6, 20.75],
    ],
    radius,
  )

/**
 * Cuts come after what they cut and before what must survive them. In StreamingLive, a disc of
 * radius 3.9 is cut out of the screen's corner and a dot of 2.3 is set in it, which leaves a clear
 * ring of 1.6. In VideoClip, the four y values are the middles of the film's holes, so 5.4 gives a
 * hole from 4.5 to 6.3 on both sides.
 */
export const media: Drawings = {
  Camera_Stroke2_Corner0_Rounded: [line(CAMERA), line(circle(12, 13, 3.75))],
  Camera_Filled_Stroke2_Corner0_Rounded: [solid(CAMERA), cut(flat(circle(12, 13, 3.75)))],
  CC_Stroke2_Corner0_Rounded: [line(captions), line(letters)],
  CC_Filled_Corner0_Rounded: [solid(captions), cut(line(letters))],
  Image_Stroke2_Corner0_Rounded: [
    line(FRAME),
    dot(8.9, 8.9, 1.6),
    line('M3.75 16.75l3.6-3.3a2 2 0 0 1 2.7 0l7.4 6.8M14 16.8l1.9-1.7a2 2 0 0 1 2.7 0l1.65 1.5'),
  ],
  Image_Stroke1_Corner0_Rounded: {
    viewBox: '0 0 46 46',
    stroke: `${box(5, 5, 36, 36, 5)}${circle(16, 16, 3.5)}M5 33l8.2-8a4 4 0 0 1 5.6 0L35 41M27 33.2l3.7-3.6a4 4 0 0 1 5.6 0L41 34.2`,
    pen: {strokeWidth: 1.5, strokeLinecap: 'round', strokeLinejoin: 'miter'},
  },
  MediaMirvak_Rounded: [
    line(box(2.75, 6.5, 14.75, 14.75, 3.25)),
    solid(
      form(
        [
          [8.1, 10.6],
          [13.6, 13.9],
          [8.1, 17.2],
        ],
        0.6,
      ),
    ),
    line('M7.5 2.75h9.75a4 4 0 0 1 4 4v9.75'),
  ],
  Live_Stroke2_Corner0_Rounded: [
    dot(12, 12, 2.2),
    line(
      'M8.1 15.9a5.5 5.5 0 0 1 0-7.8M15.9 8.1a5.5 5.5 0 0 1 0 7.8M5.15 18.85a9.7 9.7 0 0 1 0-13.7M18.85 5.15a9.7 9.7 0 0 1 0 13.7',
    ),
  ],
  MusicNote_Stroke2_Corner0_Rounded: [
    line(circle(8.75, 17.25, 3.25)),
    line('M12 17.25V3.25c.6 3.4 5.5 3.6 5.5 8.25'),
  ],
  Pause_Stroke2_Corner0_Rounded: pause(1).map(bar => line(bar)),
  Pause_Filled_Corner0_Rounded: pause(1).map(bar => solid(bar)),
  Pause_Stroke2_Corner2_Rounded: pause(2.5).map(bar => line(bar)),
  Pause_Filled_Corner2_Rounded: pause(2.5).map(bar => solid(bar)),
  Play_Stroke2_Corner0_Rounded: [line(play(0.8))],
  Play_Filled_Corner0_Rounded: [solid(play(0.8))],
  Play_Stroke2_Corner2_Rounded: [line(play(2.3))],
  Play_Filled_Corner2_Rounded: [solid(play(2.3))],
  Playlist_Stroke2_Corner0_Rounded: [
    line('M3.75 5.5h16.5M3.75 12h6.5M3.75 18.5h6.5'),
    line(
      form(
        [
          [14, 10.5],
          [21.25, 15.25],
          [14, 20],
        ],
        0.8,
      ),
    ),
  ],
  SpeakerVolumeFull_Stroke2_Corner0_Rounded: [
    line(SPEAKER),
    line('M15.5 8.9a4.5 4.5 0 0 1 0 6.2M18.3 6.1a8.4 8.4 0 0 1 0 11.8'),
  ],
  Stitch_Stroke2_Corner0_Rounded: [
    line('M3.25 20.75 12.9 11.1'),
    turn(45, line(oval(12, 5, 2.15, 5.25))),
    line('M17.25 7.25c3.7 2.2 4 5.2 1.9 7-1.9 1.6-4.4 1.6-4.4 3.7 0 1.8 2 2.6 5.5 2.55'),
  ],
  StreamingLive_Stroke2_Corner0_Rounded: [
    line(box(3, 5, 18, 15, 2.5)),
    line(circle(12, 11.25, 2.4)),
    line('M7.5 20a4.5 4.5 0 0 1 9 0'),
    cut(flat(circle(20, 5.75, 3.9))),
    dot(20, 5.75, 2.3),
  ],
  VideoClip_Stroke2_Corner0_Rounded: [
    solid(FRAME),
    cut(flat(box(8, 4.6, 8, 6.5, 1)), flat(box(8, 12.9, 8, 6.5, 1))),
    cut(
      [5.4, 9.8, 14.2, 18.6].flatMap(y => [
        flat(box(4.6, y - 0.9, 1.8, 1.8, 0.5)),
        flat(box(17.6, y - 0.9, 1.8, 1.8, 0.5)),
      ]),
    ),
  ],
  VideoClip_Stroke1_Corner0_Rounded: {
    viewBox: '0 0 46 46',
    stroke: `${box(5, 5, 36, 36, 5)}M13.5 5v36M32.5 5v36M13.5 23h19M5 14h8.5M5 23h8.5M5 32h8.5M32.5 14H41M32.5 23H41M32.5 32H41`,
    pen: {strokeWidth: 2, strokeLinecap: 'square', strokeLinejoin: 'round'},
  },
}
