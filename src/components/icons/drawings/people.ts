/*
 * Draws the faces and people, singly, in groups and with signs beside them. The table joins shared
 * pieces with a few paths of its own, and entries with a view box of their own carry either a
 * stroke with its pen or a list of paths to be outlined.
 */
import {DISC, HEAD, HEART, personAside, SHOULDERS} from './pieces'
import {box, circle, cut, type Drawings, dot, flat, line, small, solid, turn} from './shape'

/**
 * Shared by the sad and the smiling face, at a radius of 1.2 in place of the usual 1.1.
 */
const eyes = [dot(8.9, 10, 1.2), dot(15.1, 10, 1.2)]
const smile = 'M8 14.1c.9 1.5 2.3 2.3 4 2.3s3.1-.8 4-2.3'
/**
 * Head, then shoulders. The shoulders end about 8.8 from the middle, on the line of DISC with its
 * radius of 9, so the figure meets the ring.
 */
const inDisc = [circle(12, 9.9, 2.9), 'M6.25 18.7a6.3 6.3 0 0 1 11.5 0']

/**
 * In StarterPack the cut circle reaches 5.25 + 2 = 7.25, while the ring drawn there reaches 5.25 +
 * 0.85 = 6.1, which leaves 1.15 clear round it. The large PersonX passes a pen of 3, because its
 * coordinates are in a box of 64 and the usual 1.7 belongs to the 24 grid.
 */
export const people: Drawings = {
  EmojiArc_Stroke2_Corner0_Rounded: [
    line(DISC),
    line('M7.2 10.5c.3-1 .9-1.5 1.7-1.5s1.4.5 1.7 1.5M13.4 10.5c.3-1 .9-1.5 1.7-1.5s1.4.5 1.7 1.5'),
    line(smile),
  ],
  EmojiHeartEyes_Stroke2_Corner0_Rounded: [
    line(DISC),
    small(0.27, -3.5, -2, flat(HEART)),
    small(0.27, 3.5, -2, flat(HEART)),
    line(smile),
  ],
  EmojiSad_Stroke2_Corner0_Rounded: [
    line(DISC),
    eyes,
    line('M8.3 16.4c.8-1.3 2.1-2 3.7-2s2.9.7 3.7 2'),
  ],
  EmojiSmile_Stroke2_Corner0_Rounded: [line(DISC), eyes, line(smile)],
  Group3_Stroke2_Corner0_Rounded: [
    line(circle(8.75, 8.25, 3.5)),
    line('M2.5 19.5a6.25 6.25 0 0 1 12.5 0'),
    line('M15 4.95a3.5 3.5 0 0 1 0 6.6M17.75 13.9a6.25 6.25 0 0 1 3.75 5.6'),
  ],
  PeopleRemove2_Stroke2_Corner0_Rounded: [personAside, line('M16.25 10.25h5')],
  PeopleRemove2_Stroke1_Corner0_Rounded: {
    viewBox: '-15 0 65 64',
    stroke: `${circle(13, 20, 10)}M-6 54a19 19 0 0 1 38 0M35 16l9 9M44 16l-9 9`,
    pen: {strokeWidth: 2, strokeLinecap: 'round', strokeLinejoin: 'round'},
  },
  Person_Stroke2_Corner0_Rounded: [line(HEAD), line(SHOULDERS)],
  PersonGroup_Stroke2_Corner2_Rounded: [
    line(circle(12, 8.5, 3)),
    line('M6.75 19a5.25 5.25 0 0 1 10.5 0'),
    line(
      'M5.9 11.2a2.3 2.3 0 1 1 .3-4.5M18.1 11.2a2.3 2.3 0 1 0-.3-4.5M2 17.5a4.2 4.2 0 0 1 2.8-3.4M22 17.5a4.2 4.2 0 0 0-2.8-3.4',
    ),
  ],
  PersonPlus_Stroke2_Corner2_Rounded: [personAside, line('M18.75 7.5V13M16 10.25h5.5')],
  PersonX_Stroke2_Corner0_Rounded_Large: {
    viewBox: '0 0 64 64',
    paths: [
      [
        line(circle(26, 21, 11), 3),
        line('M6 55a20 20 0 0 1 40 0', 3),
        line('M47 19l10 10M57 19 47 29', 3),
      ],
    ],
  },
  StarterPack: {
    viewBox: '0 0 24 24',
    paths: [
      [turn(-12, line(box(3.5, 3, 11.5, 11.5, 2.5))), cut(solid(circle(15.5, 15.5, 5.25), 4))],
      [line(circle(15.5, 15.5, 5.25))],
    ],
  },
  UserCircle_Stroke2_Corner0_Rounded: [line(DISC), line(inDisc[0]), line(inDisc[1])],
  UserCircle_Filled_Corner0_Rounded: [solid(DISC), cut(flat(inDisc[0]), line(inDisc[1]))],
}
