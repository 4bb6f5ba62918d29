/*
 * Maps icon names to drawings of objects, documents, the brand's line glyphs and leisure motifs.
 * Path data comes from shared pieces, from point lists rounded by `form` and `path`, or from
 * strings written in place; `line`, `solid`, `flat` and `dot` then make marks of it. An entry is
 * normally a plain list of marks, while one that needs its own view box or pen is an object.
 * Everything is computed once on import, so the constants must be defined before the table that
 * reads them.
 */
import {BAG, BAG_LOOP, BOOKMARK, FLAME, HEART, PAGE, PAGE_FOLD, SPARKLE, STAR, star} from './pieces'
import {
  box,
  circle,
  type Drawings,
  dot,
  flat,
  flip,
  form,
  line,
  oval,
  path,
  small,
  solid,
  turn,
} from './shape'

/**
 * Draws a left and a right chevron with a slash between them. The chevrons mirror each other about
 * x = 12: 2.5 faces 21.5 and 7.5 faces 16.5, so a change to one side needs its counterpart.
 * `radius` rounds only the middle point of each, since the ends of an open path have no corner.
 * The slash does not depend on it, so the two `CodeBrackets` entries, with 0 and 2, differ at the
 * tips alone.
 */
const brackets = (radius: number) => [
  line(
    path(
      [
        [7.5, 6.75],
        [2.5, 12],
        [7.5, 17.25],
      ],
      radius,
    ),
  ),
  line(
    path(
      [
        [16.5, 6.75],
        [21.5, 12],
        [16.5, 17.25],
      ],
      radius,
    ),
  ),
  line('M13.75 4.5l-3.5 15'),
]
/**
 * These are path strings, not yet marks, so that one entry can outline the rings and another fill
 * them. The table maps them with `ring => line(ring)` and not with a bare `line`: `map` also
 * passes the index, and the second argument of `line` and `solid` is a number that changes the
 * drawing, so the rings would receive 0 and 1 there.
 */
const bullets = [circle(5.25, 7, 2), circle(5.25, 17, 2)]
/**
 * Already a mark, because the outlined and the filled list share it unchanged. Its rows at y 7 and
 * 17 match the centres of `bullets`, and they begin at x 11, which is 3.75 past the rings' right
 * edge at 7.25. `BulletList_Stroke1_Corner0_Rounded` has its own geometry on a 47 by 38 grid and
 * does not follow changes made here.
 */
const bulletLines = line('M11 7h10M11 17h10')
/**
 * The points run clockwise from the top left and are symmetrical about x = 12: the x values of
 * facing points add up to 24, as in 3.9 + 20.1 or 6.2 + 17.8, and facing points carry the same
 * third number. Keep both rules when reshaping a grip. The third number is a corner's own
 * rounding, and since all the points have one, the closing 2 is only a fallback for a point added
 * without it.
 */
const controller = form(
  [
    [3.9, 6, 4.5],
    [20.1, 6, 4.5],
    [22.2, 19.25, 2.3],
    [17.8, 19.25, 2.2],
    [15.25, 15.25, 1],
    [8.75, 15.25, 1],
    [6.2, 19.25, 2.2],
    [1.8, 19.25, 2.3],
  ],
  2,
)
/**
 * The left eye, spanning x 7.3 to 10.7. It is kept as a finished mark because the alien's entry
 * hands it to `flip` for the right eye, which mirrored about x = 12 spans 13.3 to 16.7. Moving
 * this one therefore moves both.
 */
const alienEye = solid('M7.3 10.3c2 0 3.4 1.3 3.4 3.3-2 0-3.4-1.3-3.4-3.3Z', 0.8)

/**
 * Object entries come in two kinds. `paths` holds lists of marks on another grid, as for the 64
 * unit bookmark with its strokes of 3. `stroke` with `pen` holds one raw path string that stays a
 * stroked line; there `box` and `circle` can be joined to more commands because they return path
 * data and the next piece opens with an absolute `M`. In the ticket, the side notches must agree:
 * the right edge goes from 8 down 1.7 to 9.7, then 4.6 to 14.3, and the left edge climbs back
 * through the same heights.
 */
export const things: Drawings = {
  // liked, rated, won
  Bookmark: [line(BOOKMARK)],
  BookmarkDeleteLarge: {
    viewBox: '0 0 64 64',
    paths: [
      [
        line(
          form(
            [
              [14, 7],
              [50, 7],
              [50, 57, 2.5],
              [32, 44, 2],
              [14, 57, 2.5],
            ],
            6,
          ),
          3,
        ),
        line('M26 19.5l12 12M38 19.5l-12 12', 3),
      ],
    ],
  },
  Heart2_Stroke2_Corner0_Rounded: [line(HEART)],
  Heart2_Filled_Stroke2_Corner0_Rounded: [solid(HEART)],
  Star_Stroke2_Corner0_Rounded: [line(STAR)],
  Star_Filled_Corner0_Rounded: [solid(STAR)],
  Trophy_Stroke2_Corner0_Rounded: [
    line(
      path(
        [
          [7.25, 3.5],
          [7.25, 9.25],
        ],
        0,
      ),
    ),
    line('M7.25 3.5h9.5v5.75a4.75 4.75 0 0 1-9.5 0Z'),
    line('M7.25 5.25h-4v1.5a4 4 0 0 0 4 4M16.75 5.25h4v1.5a4 4 0 0 1-4 4M12 14v6.5M8 20.5h8'),
  ],

  // trade and work
  Briefcase_Stroke2_Corner2_Rounded: {
    viewBox: '0 0 24 24',
    stroke: `${box(3, 7.5, 18, 12.5, 3)}M8.5 7.5V6a2 2 0 0 1 2-2h3a2 2 0 0 1 2 2v1.5M3 12.5c5.5 2.7 12.5 2.7 18 0`,
    pen: {strokeWidth: 2, strokeLinecap: 'round', strokeLinejoin: 'round'},
  },
  Coins_Stroke2_Corner0_Rounded: [
    line('M9 3.75c3.3 0 6 1.3 6 3s-2.7 3-6 3-6-1.3-6-3 2.7-3 6-3Z'),
    line('M3 6.75v9.5c0 1.7 2.7 3 6 3M3 11.5c0 1.7 2.7 3 6 3M15 6.75v1.5'),
    line('M15.75 11.25a4.75 4.75 0 1 1 0 9.5 4.75 4.75 0 0 1 0-9.5Z'),
  ],
  CreditCard_Stroke2_Corner0_Rounded: [
    line(box(2.75, 5, 18.5, 14, 3)),
    line('M2.75 9.75h18.5M6.75 15h3.5'),
  ],
  DollarSign_Stroke2_Corner0_Rounded: [
    line(
      'M17 8.25C16.5 6.2 14.7 5 12 5 9.1 5 7.2 6.4 7.2 8.5c0 4.9 10 2.2 10 7.1 0 2-2 3.4-5.1 3.4-2.9 0-4.9-1.3-5.3-3.5M12 2.5V5M12 19v2.5',
    ),
  ],
  Gem_Stroke2_Corner0_Rounded: [
    line(
      form(
        [
          [7, 4.25],
          [17, 4.25],
          [21.25, 9.75],
          [12, 20.25],
          [2.75, 9.75],
        ],
        1.2,
      ),
    ),
    line('M3.25 9.75h17.5M12 19.5l-3.75-9.75L12 4.5l3.75 5.25Z'),
  ],
  Growth_Stroke2_Corner0_Rounded: [
    line('M12 20.25V11'),
    line('M12 14c0-3.7-2.8-6-8.25-6 .2 3.9 3 6 8.25 6Z'),
    line('M12 11c0-4.4 2.8-7 8.25-7 0 4.5-2.8 7-8.25 7Z'),
    line('M6.5 20.25h11'),
  ],
  ShoppingBag_Stroke2_Corner0_Rounded: [line(BAG), line(BAG_LOOP)],
  Ticket_Stroke2_Corner0_Rounded: [
    line(
      'M2.75 8a2 2 0 0 1 2-2h14.5a2 2 0 0 1 2 2v1.7a2.3 2.3 0 0 0 0 4.6V16a2 2 0 0 1-2 2H4.75a2 2 0 0 1-2-2v-1.7a2.3 2.3 0 0 0 0-4.6Z',
    ),
    dot(14.5, 9.2, 0.95),
    dot(14.5, 12, 0.95),
    dot(14.5, 14.8, 0.95),
  ],
  Wallet_Stroke2_Corner0_Rounded: [
    line(
      'M18.25 8V6.25a2 2 0 0 0-2-2H5.75a2.5 2.5 0 0 0 0 5M3.25 6.75v10.5a3 3 0 0 0 3 3h12a2.5 2.5 0 0 0 2.5-2.5v-6a2.5 2.5 0 0 0-2.5-2.5H5.75',
    ),
    dot(16.25, 14.75, 1.15),
  ],
  Trending2_Stroke2_Corner2_Rounded: [
    line(
      path(
        [
          [2.75, 12.5],
          [6.75, 12.5],
          [9.5, 4.5],
          [14.5, 19.5],
          [17.25, 12.5],
          [21.25, 12.5],
        ],
        1,
      ),
    ),
  ],
  Trending3_Stroke2_Corner1_Rounded: [
    line(
      path(
        [
          [2.75, 17.25],
          [9, 11],
          [13, 15],
          [21, 7],
        ],
        0.8,
      ),
    ),
    line('M15.25 6.75h6v6'),
  ],

  // documents, code and screens
  BulletList_Stroke2_Corner0_Rounded: [bullets.map(ring => line(ring)), bulletLines],
  BulletList_Filled_Corner0_Rounded: [bullets.map(ring => solid(ring)), bulletLines],
  BulletList_Stroke1_Corner0_Rounded: {
    viewBox: '0 0 47 38',
    stroke: `${circle(7, 9, 5)}${circle(7, 29, 5)}M20 9h24M20 29h24`,
    pen: {strokeWidth: 2, strokeLinecap: 'round', strokeLinejoin: 'round'},
  },
  CodeBrackets_Stroke2_Corner0_Rounded: brackets(0),
  CodeBrackets_Stroke2_Corner2_Rounded: brackets(2),
  CodeLines_Stroke2_Corner2_Rounded: [
    line('M3.5 6h4M12 6h8.5M3.5 12H12M16.5 12h4M3.5 18h6.5M14.5 18h3'),
  ],
  Document_Stroke2_Corner0_Rounded: [line(PAGE), line(PAGE_FOLD)],
  ListSparkle_Stroke2_Corner0_Rounded: [
    line('M3.75 5.5h16.5M3.75 12h7M3.75 18.5h7'),
    small(0.48, 5, 3.5, line(SPARKLE)),
  ],
  Macintosh_Stroke2_Corner2_Rounded: [
    line(box(4.75, 3, 14.5, 15.5, 3)),
    line(box(8.25, 6.25, 7.5, 5.5, 1)),
    line('M13 15.25h2.75M7 21h10'),
  ],
  Newspaper_Stroke2_Corner2_Rounded: [
    line(
      'M12 6.5c-2.2-1.5-4.7-2.1-7.5-1.9A1.5 1.5 0 0 0 3 6.1v10.8a1.4 1.4 0 0 0 1.5 1.4c2.8-.1 5.3.5 7.5 1.9 2.2-1.4 4.7-2 7.5-1.9a1.4 1.4 0 0 0 1.5-1.4V6.1a1.5 1.5 0 0 0-1.5-1.5c-2.8-.2-5.3.4-7.5 1.9ZM12 6.5v13.7',
    ),
  ],
  PageText_Stroke2_Corner0_Rounded: [
    line(box(4.75, 3.25, 14.5, 17.5, 2)),
    line('M8.5 8h7M8.5 12h7M8.5 16h3.75'),
  ],
  Shapes_Stroke2_Corner0_Rounded: [
    line('M6.75 3.5V10M3.5 6.75H10'),
    line(circle(17.25, 6.75, 3.25)),
    line(box(3.75, 14, 6.25, 6.25, 1)),
    line('M14.5 14.5l5.5 5.5M20 14.5 14.5 20'),
  ],
  Tree_Stroke2_Corner0_Rounded: [
    line(circle(5.75, 5, 2.25)),
    line(
      path(
        [
          [5.75, 7.25],
          [5.75, 18.5],
          [12, 18.5],
        ],
        2.5,
      ),
    ),
    line('M5.75 11.25H12'),
    line(box(12, 9.25, 8.75, 4, 1.5)),
    line(box(12, 16.5, 8.75, 4, 1.5)),
  ],
  Window_Stroke2_Corner2_Rounded: [
    line(box(3, 4, 18, 16, 3.5)),
    line('M3 9.25h18'),
    dot(6.6, 6.7, 0.9),
    dot(9.6, 6.7, 0.9),
  ],

  // the brand's own line glyphs
  MirvakAdd: [flat(box(3, 11.1, 18, 1.8, 0.9)), flat(box(11.1, 3, 1.8, 18, 0.9))],
  MirvakClose: {
    viewBox: '0 0 28 28',
    paths: [[line('M6.5 6.5l15 15M21.5 6.5l-15 15', 2)]],
  },
  MirvakGrid: [
    line(box(3.75, 3.75, 6.5, 6.5, 1.5)),
    line(box(13.75, 3.75, 6.5, 6.5, 1.5)),
    line(box(3.75, 13.75, 6.5, 6.5, 1.5)),
    line(box(13.75, 13.75, 6.5, 6.5, 1.5)),
  ],
  MirvakList: [
    line('M9 5.75h11.5M9 12h11.5M9 18.25h11.5'),
    dot(4.5, 5.75, 1.2),
    dot(4.5, 12, 1.2),
    dot(4.5, 18.25, 1.2),
  ],
  StoryAddOutlineIcon: [
    line('M12 3.25a8.75 8.75 0 1 0 8.75 8.75M18.25 2.75v6M15.25 5.75h6M12 8.75v6.5M8.75 12h6.5'),
  ],

  // interests and play
  Alien_Stroke2_Corner0_Rounded: [
    line(
      'M12 3c4.9 0 8.25 3.2 8.25 7.6 0 5-4.6 10.4-8.25 10.4s-8.25-5.4-8.25-10.4C3.75 6.2 7.1 3 12 3Z',
    ),
    alienEye,
    flip(alienEye),
    line('M10.75 17.25h2.5', 1.4),
  ],
  Apple_Stroke2_Corner0_Rounded: [
    line(
      'M12 8.2c-1.2-1-2.6-1.4-4.1-1.2C5.3 7.4 3.9 9.7 3.9 12.6c0 4.1 2.7 8.2 5.3 8.2 1.1 0 1.8-.5 2.8-.5s1.7.5 2.8.5c2.6 0 5.3-4.1 5.3-8.2 0-2.9-1.4-5.2-4-5.6-1.5-.2-2.9.2-4.1 1.2ZM12 8c0-2.5 1.2-4.2 3.4-5',
    ),
  ],
  Atom_Stroke2_Corner0_Rounded: [
    turn(45, line(oval(12, 12, 10.9, 4.3))),
    turn(-45, line(oval(12, 12, 10.9, 4.3))),
    dot(12, 12, 1.6),
  ],
  Celebrate_Stroke2_Corner0_Rounded: [
    line(
      form(
        [
          [3, 21, 1],
          [8.25, 8.5, 1.2],
          [15.5, 15.75, 1.2],
        ],
        1,
      ),
    ),
    line('M12.25 9.25c1.7-.9 2.5-2.6 2-4.75M15.5 12.5c1.5-1.4 3.2-1.7 5-1M17.5 6.5l1.75-1.75'),
    dot(9.5, 4.25),
    dot(20, 16),
  ],
  ColorPalette_Stroke2_Corner0_Rounded: [
    line(
      'M12 3a9 9 0 1 0 0 18c1.4 0 2.1-.9 2.1-1.9 0-1.3-1-1.7-1-2.9 0-1 .8-1.8 1.9-1.8h2.2A3.8 3.8 0 0 0 21 10.6C21 6.3 17 3 12 3Z',
    ),
    dot(7.4, 12, 1.2),
    dot(9.3, 7.8, 1.2),
    dot(14, 6.9, 1.2),
    dot(17.3, 10.2, 1.2),
  ],
  Explosion_Stroke2_Corner0_Rounded: [line(star(9, 9.6, 5.8, 0.5))],
  Flame_Stroke2_Corner1_Rounded: [line(FLAME)],
  GameController_Stroke2_Corner0_Rounded: [
    line(controller),
    line('M8 8.75v3.5M6.25 10.5h3.5'),
    dot(14.75, 11.75),
    dot(17, 9.5),
  ],
  Lab_Stroke2_Corner0_Rounded: [
    line(
      path(
        [
          [9.25, 3.25],
          [9.25, 9.25, 1],
          [3.25, 20.75],
          [20.75, 20.75],
          [14.75, 9.25, 1],
          [14.75, 3.25],
        ],
        2.3,
      ),
    ),
    line('M7.75 3.25h8.5M6.8 15h10.4'),
  ],
  Pizza_Stroke2_Corner0_Rounded: [
    line(
      form(
        [
          [3.5, 6.5, 1.2],
          [20.5, 6.5, 1.2],
          [12, 21.25, 1],
        ],
        1,
      ),
    ),
    line('M3.25 6.25c5.5-4 12-4 17.5 0'),
    dot(9.75, 10.25, 1.3),
    dot(14, 11.5, 1.3),
    dot(11.75, 15.25, 1.3),
  ],
  Rose_Stroke2_Corner0_Rounded: [
    line(circle(12, 8.25, 5.25)),
    line('M9.3 8c.1-1.7 1.5-2.7 3.1-2.5 1.5.2 2.5 1.5 2.2 3-.2 1.1-1.2 1.9-2.4 1.8M12 13.5v7.75'),
    line('M12 20c.2-2.7 2-4.2 5.25-4.25C17 18.5 15.2 20 12 20Z'),
  ],
  Shaka_Stroke2_Corner0_Rounded: [
    line(
      form(
        [
          [8.3, 21, 1.2],
          [7.6, 17.2, 2],
          [2.3, 11.6, 1.4],
          [4.3, 9.5, 1.4],
          [8.2, 12.6, 0.5],
          [8.2, 8, 1.5],
          [16, 8, 1],
          [18.8, 2.9, 1.5],
          [21.6, 4.3, 1.5],
          [18.6, 14.5, 3],
          [15.9, 21, 1.2],
        ],
        1,
      ),
    ),
    line('M10.9 8v4M13.6 8v4'),
  ],
  Sparkle_Stroke2_Corner0_Rounded: [line(SPARKLE)],
  UFO_Stroke2_Corner0_Rounded: [
    line(oval(12, 12, 9.25, 3.75)),
    line('M7.25 8.8V8a4.75 4.75 0 0 1 9.5 0v.8'),
    line('M7.25 18.4l-1 1.75M12 19v1.75M16.75 18.4l1 1.75'),
  ],
  Zap_Stroke2_Corner0_Rounded: [
    line(
      form(
        [
          [13.25, 2.25],
          [4.25, 13.5],
          [11.25, 13.5],
          [10.75, 21.75],
          [19.75, 10.5],
          [12.75, 10.5],
        ],
        0.9,
      ),
    ),
  ],
}
