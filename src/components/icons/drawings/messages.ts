/*
 * Draws the icons for talk, bells, mail, microphones and links as data that is built once, when
 * the module loads. An entry is either a list of marks on the 24 grid or, where it has a view box
 * of its own, a stroke with its pen. The constants above the table are used more than once, and
 * stay bare strings where two icons treat them differently. Marks lie in drawing order, so a cut
 * must follow what it takes from.
 */
import {
  BELL,
  BELL_SWING,
  BUBBLE,
  clearing,
  ENVELOPE_FOLD,
  MICROPHONE,
  MICROPHONE_CRADLE,
  PLANE,
  QUESTION,
  ROUND_BELL,
  SPEAKER,
  slash,
  squareBubble,
} from './pieces'
import {
  box,
  circle,
  cut,
  type Drawings,
  dot,
  flat,
  form,
  line,
  move,
  path,
  solid,
  turn,
} from './shape'

/**
 * The rim runs along y 16.75, where ROUND_BELL closes, and reaches 1.75 past it on both sides.
 */
const roundBell = line('M3.5 16.75h17M10 20.5h4')
/** A bell whose rim ends at the bar that strikes it out. */
const struckBell = line('M3.5 16.75h13M10 20.5h4')
/**
 * Both icons stroke this string, the filled one with a pen of 2.8, because open lines enclose
 * nothing that solid could fill.
 */
const hashtag = 'M4.5 8.75h16M3.5 15.25h16M9.75 3.75l-2 16.5M16.25 3.75l-2 16.5'
/**
 * Spaced 4.1 apart about x 12.3, the middle of BUBBLE's round. Drawn dots take a radius of 1.05,
 * cut ones 1.25.
 */
const dots = (radius: number) => [
  dot(8.2, 11.5, radius),
  dot(12.3, 11.5, radius),
  dot(16.4, 11.5, radius),
]
const tray = form(
  [
    [6.3, 4.25],
    [17.7, 4.25],
    [20.75, 13.25, 1],
    [20.75, 19.75],
    [3.25, 19.75],
    [3.25, 13.25, 1],
  ],
  2,
)
/**
 * The steps across add up to 17.5, so the line runs from 3.25 to 20.75, side to side of the tray.
 * Change both together, or the ends no longer meet.
 */
const slot = 'M3.25 13.25h4.5l1.7 2.75h5.1l1.7-2.75h4.5'
/**
 * x is the left edge of the mark. The dot covers x to x + 6.6, and the tail starts half a pen,
 * 0.85, further in, so that its outer edge is flush with the dot.
 */
const quote = (x: number) => [
  dot(x + 3.3, 14.9, 3.3),
  line(`M${x + 0.85} 14.9c0-4.2 1.7-7.1 5.15-8.65`),
]
const addressBook = box(5, 3, 15, 18, 2.5)
/**
 * Head, then shoulders, as strings: the filled icon cuts the head as a flat form but the shoulders
 * as a line.
 */
const contact = [circle(12.5, 9.75, 2.4), 'M8.5 16.5a4.1 4.1 0 0 1 8 0']
/**
 * The ticks end at x 5, on the left side of addressBook, and so join its outline.
 */
const marks = line('M3 8h2M3 12h2M3 16h2')

/**
 * Where slash is used it comes last, since its cut clears just what was drawn before it. BellPlus
 * depends on order too: clearing empties a round of 4.6, then the plus, with arms of 2.75 and 0.85
 * of pen, takes up 3.6 of it and leaves a gap of 1.
 */
export const messages: Drawings = {
  At_Stroke2_Corner0_Rounded: [
    line(circle(12, 12, 3.9)),
    line('M15.9 8.25v5.25a2.55 2.55 0 0 0 5.1 0V12a9 9 0 1 0-3.7 7.3'),
  ],
  Bell_Stroke2_Corner0_Rounded: [line(BELL), line(BELL_SWING)],
  Bell_Filled_Corner0_Rounded: [solid(BELL), line(BELL_SWING)],
  Bell2_Stroke2_Corner0_Rounded: [line(ROUND_BELL), roundBell],
  Bell2_Filled_Corner0_Rounded: [solid(ROUND_BELL), roundBell],
  Bell2Off_Stroke2_Corner0_Rounded: [line(ROUND_BELL), struckBell, slash],
  Bell2Off_Filled_Corner0_Rounded: [solid(ROUND_BELL), struckBell, slash],
  BellPlus_Stroke2_Corner0_Rounded: [
    line(BELL),
    line(BELL_SWING),
    clearing(18.25, 5.75, 4.6),
    line('M18.25 3v5.5M15.5 5.75H21'),
  ],
  Bubble_Stroke2_Corner2_Rounded: [line(squareBubble(3))],
  Bubble_Stroke2_Corner3_Rounded: [line(squareBubble(5.5))],
  BubbleInfo_Stroke2_Corner2_Rounded: [line(squareBubble(3)), dot(12, 7.5), line('M12 10.5v3.5')],
  BubbleQuestion_Stroke2_Corner0_Rounded: [
    line(
      form(
        [
          [3.75, 3.5],
          [20.25, 3.5],
          [20.25, 18, 2],
          [14.75, 18, 0.5],
          [12, 21, 0.8],
          [9.25, 18, 0.5],
          [3.75, 18, 2],
        ],
        2,
      ),
    ),
    move(0, -1.8, line(QUESTION), dot(12, 16.75)),
  ],
  Bubbles_Stroke2_Corner2_Rounded: [
    line(
      path(
        [
          [6.5, 15.25],
          [3, 15.25],
          [3, 3.75],
          [16.5, 3.75],
          [16.5, 7],
        ],
        3,
      ),
    ),
    line(
      form(
        [
          [9.25, 9.75, 2.5],
          [21, 9.75, 2.5],
          [21, 18.5, 2.5],
          [19, 18.5, 0.3],
          [19, 21.25, 0.8],
          [15.25, 18.5, 0.6],
          [9.25, 18.5, 2.5],
        ],
        2.5,
      ),
    ),
  ],
  ChainLink_Stroke2_Corner0_Rounded: turn(
    -45,
    line('M8.75 15.75H6.25a3.75 3.75 0 0 1 0-7.5h5a3.75 3.75 0 0 1 3.4 5.3'),
    turn(180, line('M8.75 15.75H6.25a3.75 3.75 0 0 1 0-7.5h5a3.75 3.75 0 0 1 3.4 5.3')),
  ),
  Contacts_Stroke2_Corner2_Rounded: [line(addressBook), marks, line(contact[0]), line(contact[1])],
  Contacts_Filled_Corner2_Rounded: [
    solid(addressBook),
    marks,
    cut(flat(contact[0]), line(contact[1])),
  ],
  Envelope_Open_Stroke2_Corner0_Rounded: [
    line(
      path(
        [
          [3.5, 10.25],
          [3.5, 20.5],
          [20.5, 20.5],
          [20.5, 10.25],
        ],
        2,
      ),
    ),
    line(ENVELOPE_FOLD),
    line(
      path(
        [
          [6.75, 12.25],
          [6.75, 3.5],
          [17.25, 3.5],
          [17.25, 12.25],
        ],
        1.5,
      ),
    ),
    line('M10.25 7.75h3.5'),
  ],
  Hashtag_Stroke2_Corner0_Rounded: [line(hashtag)],
  Hashtag_Filled_Corner0_Rounded: [line(hashtag, 2.8)],
  HashtagWide_Stroke1_Corner0_Rounded: {
    viewBox: '0 0 46 46',
    stroke: 'M5 16.5h37M4 30.5h37M17.5 5l-4 36M32.5 5l-4 36',
    pen: {strokeWidth: 2, strokeLinecap: 'round', strokeLinejoin: 'round'},
  },
  Inbox_Stroke2_Corner0_Rounded: [line(tray), line(slot)],
  Inbox_Filled_Corner0_Rounded: [solid(tray), cut(line(slot))],
  Message_Stroke2_Corner0_Rounded: [line(BUBBLE), dots(1.05)],
  Message_Stroke2_Corner0_Rounded_Filled: [solid(BUBBLE), cut(dots(1.25))],
  Message_Stroke1_Corner0_Rounded_Filled: {
    viewBox: '0 0 51 51',
    stroke: form(
      [
        [5, 7],
        [46, 7],
        [46, 37],
        [23, 37, 1],
        [13, 45.5, 1],
        [13, 37, 0.5],
        [5, 37],
      ],
      5,
    ),
    pen: {strokeWidth: 2, strokeLinecap: 'square', strokeLinejoin: 'round'},
  },
  Mic_Stroke2_Corner0_Rounded: [line(MICROPHONE), line(MICROPHONE_CRADLE)],
  Mic_Filled_Corner0_Rounded: [solid(MICROPHONE), line(MICROPHONE_CRADLE)],
  MicSlash_Stroke2_Corner0_Rounded: [line(MICROPHONE), line(MICROPHONE_CRADLE), slash],
  Microphone_Stroke2_Corner0_Rounded: [
    line(box(9, 3, 6, 10, 3)),
    line('M5.75 10.25a6.25 6.25 0 0 0 12.5 0M12 16.5v4M8 20.75h8'),
  ],
  Mute_Stroke2_Corner0_Rounded: [
    move(1.5, 0, line(SPEAKER)),
    line('M17 8.5a4.8 4.8 0 0 1 0 7'),
    slash,
  ],
  OpenQuote_Stroke2_Corner0_Rounded: [quote(3), quote(13.4)],
  Paperclip_Stroke2_Corner0_Rounded: [
    line(
      'M20 11.25l-7.9 7.9a4.95 4.95 0 0 1-7-7l8.2-8.2a3.3 3.3 0 0 1 4.7 4.7l-8 8a1.7 1.7 0 0 1-2.4-2.4l7.2-7.2',
    ),
  ],
  PaperPlane_Stroke2_Corner0_Rounded: [line(PLANE), line('M10.8 13.2l4.2-4.2')],
  Reply: [line(BUBBLE)],
  ReplyFilled: [solid(BUBBLE)],
  WwwLink_Stroke2_Corner0_Rounded: {
    viewBox: '0 0 24 24',
    stroke: 'M9.5 7.5H7a4.5 4.5 0 0 0 0 9h2.5M14.5 7.5H17a4.5 4.5 0 0 1 0 9h-2.5M8.5 12h7',
    pen: {strokeWidth: 2, strokeLinecap: 'round', strokeLinejoin: 'round'},
  },
}
