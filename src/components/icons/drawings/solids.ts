/**
 * The icons with view boxes of their own: the filled set, the brand's and the media icons. They lie
 * on the same 24 grid as all others and are scaled up to their box when they are written, so a
 * line is as heavy in each.
 */
import {
  BAG,
  BAG_LOOP,
  BOOKMARK,
  BUBBLE,
  CALENDAR,
  CAMERA,
  CHECK,
  clearing,
  DISC,
  exclamation,
  FLAME,
  FORWARD,
  GLOBE,
  GRIP,
  HEART,
  house,
  LENS,
  MICROPHONE,
  MICROPHONE_CRADLE,
  PAGE,
  PAGE_FOLD,
  PLACE,
  PLANE,
  personAside,
  SPARKLE,
  STAR,
  star,
  WRENCH,
} from './pieces'
import {
  box,
  circle,
  cut,
  dot,
  flat,
  flip,
  form,
  line,
  type Marks,
  move,
  path,
  polar,
  small,
  solid,
  turn,
} from './shape'

/**
 * Groups marks under one fill setting, so that an icon can put parts with and without holes side
 * by side.
 */
export interface Part {
  marks: Marks
  /**
   * Set by open and left out by part.
   */
  holes?: boolean
}

/**
 * Coordinates stay on the 24 grid whatever the box is. In a box of 28 one unit of the drawing
 * becomes 28 / 24, about 1.17, and a line of 1.7 becomes about 1.98. A scale of 1 means that the
 * marks are already in units of the box.
 */
export interface Solid {
  /** Width and height of the view box. */
  box: number | [number, number]
  parts: Part[]
  /** Units of the box in one unit of the drawing, where that isn't box over grid. */
  scale?: number
  /** What else the module hands to its template. */
  options?: Record<string, unknown>
}

/**
 * Takes marks or lists of marks as they come; nested lists are flattened when they are outlined.
 */
const part = (...marks: Marks[]): Part => ({marks})
/** A part whose holes come from the even-odd rule. */
const open = (...marks: Marks[]): Part => ({marks, holes: true})

/**
 * The number sizes the box alone: the parts are still drawn about (12, 12), not about 14.
 */
const of28 = (...parts: Part[]): Solid => ({box: 28, parts})
const of24 = (...parts: Part[]): Solid => ({box: 24, parts})

/**
 * Points right, with its tip at (15.5, 12). It is centred on the grid, so a turn of 180 gives the
 * left one in the same place.
 */
const chevron = line('M8.5 5l7 7-7 7')
const cross = line('M5.25 5.25l13.5 13.5M18.75 5.25l-13.5 13.5')
/**
 * The shaft ends at (17.75, 6.25), the very corner where the two sides of the head meet.
 */
const northEast = line('M6.25 17.75l11.5-11.5M8.25 6.25h9.5v9.5')
/**
 * Already a line, since it is just drawn here. Its feet stand at y 20.25, on the floor of house.
 */
const door = line(
  path(
    [
      [9.25, 20.25],
      [9.25, 14],
      [14.75, 14],
      [14.75, 20.25],
    ],
    1,
  ),
)
/**
 * The upper left corner of a frame. DoIcon gets the other three by turning it: at 90 the corner
 * (4, 4) goes to (20, 4).
 */
const bracket = line(
  path(
    [
      [4, 8.5],
      [4, 4],
      [8.5, 4],
    ],
    2,
  ),
)
/**
 * Centred on (18.75, 10.25), in the room that personAside leaves at the right. Mirrored together
 * with the figure, it moves to x 5.25.
 */
const plusAside = line('M18.75 7.5V13M16 10.25h5.5')

/**
 * Order counts inside a part. In SmilesIcon the cut clears the overlap out of the right disc
 * before the left ring is drawn, so the ring stays hollow. In NotebookCheckIcon the check is moved
 * by 0.5 because the cover spans 5 to 20 and its middle is at 12.5; small scales the path before
 * the pen, so the check keeps the full line weight.
 */
export const filledSet: Record<string, Solid> = {
  FavoriteIcon: of24(part(solid(STAR))),
  LocationIcon: of28(part(line(PLANE))),
  AddIcon: of28(part(line('M12 4v16M4 12h16'))),
  MinusIcon: of28(part(line('M4 12h16'))),
  ChevronLeftRIcon: of28(part(turn(180, chevron))),
  ChevronRightRIcon: of28(part(chevron)),
  FilterIcon: of28(
    part(
      line(circle(8, 7.25, 2.75)),
      line('M3.25 7.25h2M10.75 7.25h10M3.25 16.75h10M18.75 16.75h2'),
      line(circle(16, 16.75, 2.75)),
    ),
  ),
  ClockIcon: of28(part(line(DISC), line('M12 7v5.25l3.5 2.1'))),
  InfoIcon: of28(part(line(DISC), dot(12, 8), line('M12 11.5v5'))),
  BowlIcon: of24(
    open(
      line(
        'M3 10.75h18c0 3.7-2.4 6.7-5.9 8H8.9C5.4 17.45 3 14.45 3 10.75ZM9.25 18.75v2h5.5v-2M11.25 7.5 19.25 2.5M15.5 7.5l5.75-2.75',
      ),
    ),
  ),
  KeyIcon: of28(
    open(
      line(circle(8, 16, 5)),
      line('M11.6 12.4 20.25 3.75M17.25 6.75 20 9.5M14.25 9.75l1.9 1.9'),
    ),
    part(dot(8, 16, 1.4)),
  ),
  StatisticsIcon: of28(
    part(
      line(
        path(
          [
            [3.25, 14.5],
            [8.75, 9],
            [12.5, 12.75],
            [20.25, 5],
          ],
          0.8,
        ),
      ),
      line('M15.25 4.5h5.5V10M3.25 20.25h17.5'),
    ),
  ),
  StoryAddIcon: of28(
    part(
      line(
        path(
          [
            [12.25, 4],
            [4, 4],
            [4, 20],
            [20, 20],
            [20, 11.75],
          ],
          4,
        ),
      ),
    ),
    open(line(circle(12, 12, 3.25))),
    part(line('M19 2.25v5.5M16.25 5h5.5')),
  ),
  ReportIcon: of28(part(line(octagon()), exclamation(7.5, 16.25))),
  PlaceIcon: of28(part(line(PLACE), line(circle(12, 10.25, 2.6)))),
  CancelIcon: of28(part(cross)),
  TargetIcon: of28(
    part(
      line(circle(12, 12, 6.75)),
      line('M12 2.75V7.5M12 16.5v4.75M2.75 12H7.5M16.5 12h4.75'),
      dot(12, 12, 1.3),
    ),
  ),
  SearchRIcon: of28(open(line(LENS), line(GRIP))),
  HomeRIcon: of28(part(line(house(1.5)), door)),
  LinkRIcon: of28(part(northEast)),
  DocumentIcon: of28(open(line(PAGE), line(PAGE_FOLD))),
  UserCircleIcon: of28(
    part(line(DISC), line(circle(12, 9.9, 2.9)), line('M6.25 18.7a6.3 6.3 0 0 1 11.5 0')),
  ),
  TextRIcon: of28(
    part(
      line('M2.5 18.75 7.75 5.25 13 18.75M4.4 14.25h6.7M21 12v6.75'),
      line(circle(17.75, 15.4, 3.25)),
    ),
  ),
  WrenchIcon: of28(open(line(WRENCH))),
  DoIcon: of24(
    open(bracket),
    open(turn(90, bracket)),
    open(turn(180, bracket)),
    open(turn(-90, bracket)),
    open(line(circle(12, 10.25, 2.5)), line('M12 12.75v3.75')),
  ),
  SmilesIcon: of28(
    open(flat(circle(15.25, 12, 6.85)), cut(flat(circle(8.75, 12, 6))), line(circle(8.75, 12, 6))),
  ),

  StorefrontIcon: of28(
    open(
      line(
        'M3 9 4.7 4.7A1.5 1.5 0 0 1 6.1 3.75h11.8a1.5 1.5 0 0 1 1.4.95L21 9a3 3 0 0 1-6 0 3 3 0 0 1-6 0 3 3 0 0 1-6 0Z',
      ),
      line(
        path(
          [
            [4.75, 12],
            [4.75, 20.25],
            [19.25, 20.25],
            [19.25, 12],
          ],
          1.8,
        ),
      ),
      line(
        path(
          [
            [9.5, 20.25],
            [9.5, 15],
            [14.5, 15],
            [14.5, 20.25],
          ],
          1,
        ),
      ),
    ),
  ),
  ServicesIcon: of28(
    open(line('M4 16.25a8 8 0 0 1 16 0Z'), line('M2.75 19.75h18.5M12 8.25V5M10 4.75h4')),
  ),
  ArticleIcon: of28(
    open(line(box(3.75, 3.75, 16.5, 16.5, 2.5)), line('M7.75 8h8.5M7.75 12h8.5M7.75 16h4.5')),
  ),
  NotebookCheckIcon: of28(
    open(
      line(box(5, 3, 15, 18, 2.5)),
      line('M3 8h2M3 12h2M3 16h2'),
      small(0.95, 0.5, 0, line(CHECK)),
    ),
  ),
  GlobeIcon: of28(open(GLOBE)),
  CalendarAddIcon: of28(open(CALENDAR, line('M12 12.25v5.5M9.25 15h5.5'))),
  CubeBoxIcon: of28(
    open(
      line(
        form(
          [
            [12, 2.75],
            [20.25, 7.25],
            [20.25, 16.75],
            [12, 21.25],
            [3.75, 16.75],
            [3.75, 7.25],
          ],
          1.5,
        ),
      ),
      line('M4.25 7.6 12 12l7.75-4.4M12 12v8.75M7.9 5l8.1 4.6'),
    ),
  ),
  ShareRIcon: of28(open(line(FORWARD))),
  PictureStackIcon: of28(
    open(
      line(box(3, 7, 14.5, 14, 2.5)),
      line('M3 18l3.3-3.2a2 2 0 0 1 2.7 0L15.25 21'),
      dot(12.75, 11.5, 1.3),
      line(
        path(
          [
            [7, 3.25],
            [21, 3.25],
            [21, 16.5],
          ],
          2.5,
        ),
      ),
    ),
  ),
  CameraRIcon: of28(open(line(CAMERA), line(circle(12, 13, 3.75)))),

  // the topics
  ComedyIcon: of28(
    part(line('M8 13.5c1 1.7 2.3 2.5 4 2.5s3-.8 4-2.5')),
    part(dot(8.6, 9.75, 1.2)),
    part(dot(15.4, 9.75, 1.2)),
    open(
      line(
        'M5 4.1c4.6 1.2 9.4 1.2 14 0a1 1 0 0 1 1.25 1v6.4c0 5.2-3.3 8.9-8.25 9.5-4.95-.6-8.25-4.3-8.25-9.5V5.1a1 1 0 0 1 1.25-1Z',
      ),
    ),
  ),
  EducationIcon: of28(
    open(
      line(
        form(
          [
            [12, 4.5],
            [21.75, 9.25],
            [12, 14],
            [2.25, 9.25],
          ],
          0.8,
        ),
      ),
      line('M6.25 11.5v4.25c0 1.5 2.6 3.25 5.75 3.25s5.75-1.75 5.75-3.25V11.5M21 9.75V16'),
    ),
  ),
  FinanceIcon: of28(
    part(
      line(box(3.5, 16, 14, 4.25, 1.6)),
      line(box(6.5, 9.9, 14, 4.25, 1.6)),
      line(box(4.5, 3.8, 14, 4.25, 1.6)),
    ),
  ),
  JournalismIcon: of28(
    part(line('M3.5 5.25h8M7.5 5.25v7.25')),
    part(line('M15 8h3')),
    part(line('M15 12.5h5.5')),
    part(line('M3.5 18h17')),
  ),
  MusicIcon: of28(
    part(
      line(circle(6.25, 17.75, 2.75)),
      line(circle(17, 15.75, 2.75)),
      line('M9 17.75V6l10.75-2.25v12M9 9.75l10.75-2.25'),
    ),
  ),
  PoliticsIcon: of28(
    part(dot(8.25, 15, 1.4)),
    open(
      line(DISC),
      line(
        path(
          [
            [9.75, 3.3],
            [9.75, 11],
            [14.25, 11],
            [14.25, 20.7],
          ],
          1,
        ),
      ),
    ),
  ),
  TechIcon: of28(part(line('M10.5 17.75h3')), open(line(box(6, 2.75, 12, 18.5, 2.75)))),
}

/** The same, whose side can also be given as `width`. */
export const filledByWidth: Record<string, Solid> = {
  UserAddIcon: of28(part(flip(personAside, plusAside))),
}

/**
 * Must stay a function declaration: ReportIcon calls it while the table above is being built,
 * before this line is reached. The offset of 22.5 puts corners at 67.5 and 112.5 degrees, level
 * with each other, so the shape has flat sides at top and bottom.
 */
function octagon() {
  return form(
    Array.from({length: 8}, (_, i) => polar(12, 12, 9.7, i * 45 + 22.5)),
    1,
  )
}

const handset =
  'M5.6 3.5h2.7a1.7 1.7 0 0 1 1.65 1.25l.75 2.75a1.7 1.7 0 0 1-.45 1.65L8.8 10.6a13 13 0 0 0 4.6 4.6l1.45-1.45a1.7 1.7 0 0 1 1.65-.45l2.75.75a1.7 1.7 0 0 1 1.25 1.65v2.7a2.1 2.1 0 0 1-2.3 2.1A16.3 16.3 0 0 1 3.5 5.8a2.1 2.1 0 0 1 2.1-2.3Z'
/**
 * The cut follows the solid and takes a slit out of it, 1.5 wide and from x 6.5 to 12.25 before
 * its round ends. In the other order the slit would be filled again.
 */
const send = [
  solid(
    form(
      [
        [3.8, 3.8],
        [20.8, 12],
        [3.8, 20.2],
        [6.1, 12, 0.4],
      ],
      0.9,
    ),
  ),
  cut(line('M6.5 12h5.75', 1.5)),
]
/**
 * Both camera glyphs share this list. The one with the plus clears a round of 4.5 out of it first;
 * the plus reaches 2.75 + 0.85 = 3.6, which leaves a gap of 0.9.
 */
const cameraAside = [line(CAMERA), line(circle(12, 13, 3.75))]
/**
 * The radius of 5 is what the corners ask for, and bend gives them at most half of their shorter
 * side. The top ones get 5, the lower right 4.625 from a side of 9.25, and the lower left 2.5 from
 * a side of 5.
 */
const roundedBubble = form(
  [
    [3, 4.25],
    [21, 4.25],
    [21, 17.5],
    [11.75, 17.5, 0.8],
    [8, 20.9, 0.8],
    [8, 17.5, 0.3],
    [3, 17.5],
  ],
  5,
)

/** Two arrows that chase each other round a loop. */
const chase = [
  line(
    path(
      [
        [8, 6.25],
        [18.25, 6.25],
        [18.25, 16],
      ],
      4,
    ),
  ),
  line('M15 13l3.25 3.25L21.5 13'),
]

/**
 * Entries that need options spread the result of of28 or of24 and add to it. The small sparkles
 * take a pen of 0.8 because a pen isn't scaled with its path: 18 wide at 0.36 is 6.48, and the
 * usual 1.7 would swell that to 8.18 instead of 7.28. MirvakAiSearchGlyph draws the circle of LENS
 * with a gap at the upper right, and its sparkle sits there, at (18.6, 5.25). RepostsGlyph can use
 * chase twice because turn returns copies and leaves the list as it was.
 */
export const brandGlyphs: Record<string, Solid> = {
  FilterMark: {
    ...of28(
      part(
        line(circle(16, 7.25, 2.75)),
        line('M3.25 7.25h10M18.75 7.25h2M3.25 16.75h2M10.75 16.75h10'),
        line(circle(8, 16.75, 2.75)),
      ),
    ),
    options: {size: 21},
  },
  RepostsGlyph: of28(open(chase, turn(180, chase))),
  MirvakStarsGlyph: of28(
    open(small(0.8, -2, 1.5, line(SPARKLE)), small(0.36, 6.75, -6.25, solid(SPARKLE, 0.8))),
  ),
  MirvakMicGlyph: of28(open(line(MICROPHONE)), part(line(MICROPHONE_CRADLE))),
  MirvakCameraGlyph: of28(open(cameraAside)),
  MirvakRideGlyph: {...of28(part(line(PLANE))), options: {size: 20}},
  MirvakAudioCallGlyph: of28(part(line(handset))),
  MirvakVideoCallGlyph: of28(
    open(
      line(box(2.75, 5.75, 12.75, 12.5, 2.75)),
      line(
        form(
          [
            [15.5, 10.7, 0.4],
            [21.25, 7],
            [21.25, 17],
            [15.5, 13.3, 0.4],
          ],
          0.9,
        ),
      ),
    ),
  ),
  MirvakSendGlyph: {...of24(part(send)), options: {color: '#FFFFFF'}},
  MirvakCameraAddGlyph: of28(
    open(cameraAside, clearing(19.25, 5.25, 4.5), line('M19.25 2.5V8M16.5 5.25H22')),
  ),
  MirvakHeartGlyph: of28(part(line(HEART))),
  MirvakSaveGlyph: of24(open(line(BOOKMARK))),
  MirvakSavedGlyph: of24(open(solid(BOOKMARK))),
  MirvakShareGlyph: of28(open(line(FORWARD))),
  MirvakCommentsGlyph: {box: 16, parts: [part(line(roundedBubble))]},
  MirvakAiSearchGlyph: of28(
    open(
      line('M13.2 3.94A7.25 7.25 0 1 0 17.97 10.1'),
      line(GRIP),
      small(0.42, 6.6, -6.75, solid(SPARKLE, 0.8)),
    ),
  ),
}

/**
 * The rim with two handles that lean inwards, shared by the outlined and the filled basket.
 */
const basketRim = [line('M2.75 10.25h18.5M5.75 10.25 9.75 4M18.25 10.25 14.25 4')]
/**
 * Starts at y 13 to stay clear of the rim. The rim's line ends at 10.25 + 0.85 = 11.1 and the
 * filled body begins at 13 - 0.85 = 12.15, so a strip of about 1 shows between them.
 */
const basketBody = form(
  [
    [4.6, 13],
    [19.4, 13],
    [18, 20.5],
    [6, 20.5],
  ],
  2,
)

/**
 * MirvakMenu is drawn in units of its own box, hence the scale of 1. Its bars are flat, so no pen
 * widens them, and they cover 0 to 1.5, 5.25 to 6.75 and 10.5 to 12, which fills the height
 * exactly. In MirvakBasketFilled the slits are cut in the same part as the body, after it; the rim
 * is in a part of its own.
 */
export const brandMarks: Record<string, Solid> = {
  MirvakMenu: {
    box: [17, 12],
    scale: 1,
    options: {ownWidth: 17},
    parts: [
      open(
        flat(box(0, 0, 17, 1.5, 0.75)),
        flat(box(0, 5.25, 17, 1.5, 0.75)),
        flat(box(0, 10.5, 17, 1.5, 0.75)),
      ),
    ],
  },
  MirvakSwap: {
    box: 20,
    options: {ownWidth: 20},
    parts: [open(line('M7 4.25v15.5M3 15.75l4 4 4-4M17 19.75V4.25M13 8.25l4-4 4 4'))],
  },
  MirvakBack: of24(part(turn(180, chevron))),
  MirvakSend: of24(part(send)),
  MirvakBasket: of28(
    open(
      basketRim,
      line(
        path(
          [
            [4.5, 10.25],
            [6.25, 20.25],
            [17.75, 20.25],
            [19.5, 10.25],
          ],
          2,
        ),
      ),
      line('M10 13.75l.4 3M14 13.75l-.4 3'),
    ),
  ),
  MirvakBasketFilled: of28(
    part(basketRim),
    open(solid(basketBody), cut(line('M9.9 15l.4 3.3M14.1 15l-.4 3.3', 1.5))),
  ),
  MirvakLike: of24(part(solid(HEART))),
  MirvakShopFilled: of24(part(solid(BAG), line(BAG_LOOP))),
}

/**
 * Puts all its marks into a single part with holes. At this size one unit of the drawing is 34 /
 * 24, about 1.42 units of the box.
 */
const of34 = (...marks: Marks[]): Solid => ({box: 34, parts: [open(...marks)]})

/**
 * The bookmark is written out in full because of34 sets holes and this one leaves them unset.
 */
export const immersive: Record<string, Solid> = {
  ImmersiveLikeIcon: of34(solid(HEART)),
  ImmersiveCommentIcon: of34(solid(BUBBLE)),
  ImmersiveBookmarkIcon: {box: 34, parts: [part(solid(BOOKMARK))]},
  ImmersiveShareIcon: of34(solid(FORWARD)),
}

/** In units of its 28 box: a ring of 2, 12 outside. */
const ring = [flat(circle(12, 12, 12 * (24 / 28))), cut(flat(circle(12, 12, 10 * (24 / 28))))]

/**
 * The star and the ring are separate parts for a reason: the ring ends in a cut of radius 10 * 24
 * / 28, about 8.57, which would erase a star drawn before it in the same list. The star's middle
 * is a little low, at 12.4, because it reaches further up than down.
 */
export const sections: Record<string, Solid> = {
  FireIcon: of28(part(line(FLAME))),
  DonateIcon: of28(open(line(star(5, 5.7, 2.8, 0.3, 12.4))), open(ring)),
}

/**
 * In units of an 18 box, not of the 24 grid, and with a pen of 1.8 to match.
 */
const corner = line(
  path(
    [
      [1.9, 5.9],
      [1.9, 1.9],
      [5.9, 1.9],
    ],
    1.5,
  ),
  1.8,
)
/**
 * turn works about (12, 12), but the middle of an 18 box is (9, 9), so the corner is moved by 3,
 * turned and moved back. At 90 the corner (1.9, 1.9) goes to (4.9, 4.9), then (19.1, 4.9), then
 * (16.1, 1.9).
 */
const about9 = (degrees: number) => move(-3, -3, turn(degrees, move(3, 3, corner)))
/**
 * The upper half of the loop, from the left side up and across to an arrowhead at (19.5, 6.25). A
 * turn of 180 about the middle supplies the lower half, with its head at the left.
 */
const loop = [
  line(
    path(
      [
        [4, 11],
        [4, 6.25],
        [19.5, 6.25],
      ],
      3.5,
    ),
  ),
  line('M16.25 3 19.5 6.25 16.25 9.5'),
]

/**
 * The skip icons mirror each other by their numbers: the bar at 15.5 to 17.9 becomes 6.1 to 8.5,
 * which is 24 less either end. In Shuffle the second strand breaks off at (9.15, 15.15) and goes
 * on at (13.85, 8.85), which lets the first one pass through the gap. Frame builds one part for
 * each of its four corners, at a scale of 1 because corner is already in units of the box.
 */
export const transport: Record<string, Solid> = {
  SkipNext: of24(part(flat('M4 5l9 7-9 7Z')), part(flat(box(15.5, 5, 2.4, 14, 1.2)))),
  SkipPrevious: of24(part(flat(box(6.1, 5, 2.4, 14, 1.2))), part(flat('M20 5l-9 7 9 7Z'))),
  Stop: of24(part(flat(box(6, 6, 12, 12, 2.5)))),
  Translate: of24(
    part(
      line(
        'M2.75 5.5h9.5M7.5 3v2.5M10.4 5.5c-.9 3.8-3.4 6.5-7.15 7.75M4.9 8.5c1 2.1 2.8 3.7 5.35 4.5',
      ),
    ),
    open(line('M11.75 20.75l4.75-10.5 4.75 10.5M13.4 17.25h6.2')),
  ),
  Shuffle: of24(
    part(
      line(
        'M3 6.75h2.25c1.7 0 2.9.8 3.9 2.1l4.7 6.3c1 1.3 2.2 2.1 3.9 2.1h3M17.5 14l3.25 3.25-3.25 3.25',
      ),
    ),
    part(
      line(
        'M3 17.25h2.25c1.7 0 2.9-.8 3.9-2.1M13.85 8.85c1-1.3 2.2-2.1 3.9-2.1h3M17.5 3.5l3.25 3.25L17.5 10',
      ),
    ),
  ),
  RepeatAll: of24(part(loop, turn(180, loop))),
  RepeatOne: of24(part(loop, turn(180, loop), line('M10.75 10.5 12.25 9.75v4.5', 1.5))),
  Frame: {box: 18, scale: 1, parts: [0, 90, 180, 270].map(degrees => open(about9(degrees)))},
}
