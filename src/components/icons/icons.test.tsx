/*
 * Renders the icon components into a DOM and reads the resulting `svg` elements, so that sizes,
 * colours, strokes and paths are checked as a browser would receive them. Broad tests walk through
 * the catalogue by name, while narrower ones use imported components with particular props. Small
 * helpers fetch the root of a fresh render and read its size or ink, and the assertions compare
 * plain attribute values. The tests share only the list of names and the catalogue, so they need
 * no order among themselves.
 */
import {render} from '@testing-library/react'
import {type ComponentType, createRef, type ReactElement} from 'react'
import type Svg from 'react-native-svg'
import {expect, test} from 'vitest'
import {ThemeProvider, themes} from '@/components/theme'
import {Briefcase_Stroke2_Corner2_Rounded} from './Briefcase'
import {CogIcon} from './CogIcon'
import {catalogue} from './catalogue'
import {FireIcon} from './FireIcon'
import {Heart2_Stroke2_Corner0_Rounded as Heart} from './Heart2'
import {ImmersiveLikeIcon} from './ImmersiveLikeIcon'
import {InfoCircleIcon} from './InfoCircleIcon'
import {KeyIcon} from './KeyIcon'
import {MagnifyingGlassIcon} from './MagnifyingGlassIcon'
import {MirvakMenu} from './MirvakMenu'
import {MirvakRideGlyph} from './MirvakRideGlyph'
import {MirvakSendGlyph} from './MirvakSendGlyph'
import {MirvakVorn} from './MirvakVorn'
import {ProfileTabLikesIcon} from './ProfileTabLikesIcon'
import {ProfileTabRepostsIcon} from './ProfileTabRepostsIcon'
import {ProfileTabShopIcon} from './ProfileTabShopIcon'
import {ShieldExclamation} from './ShieldExclamation'
import {SquareIcon} from './SquareIcon'
import {StarterPack} from './StarterPack'
import {Stop} from './Stop'

/** Every name that a screen may ask for. */
const NAMES = `
  ArrowBottom_Stroke2_Corner0_Rounded ArrowBoxLeft_Stroke2_Corner0_Rounded
  ArrowBoxLeft_Stroke2_Corner2_Rounded ArrowCornerDownRight_Stroke2_Corner2_Rounded
  ArrowLeft_Stroke2_Corner0_Rounded ArrowOutOfBox_Stroke2_Corner0_Rounded
  ArrowOutOfBoxModified_Stroke2_Corner2_Rounded ArrowRight_Stroke2_Corner0_Rounded
  ArrowRotateClockwise_Stroke2_Corner0_Rounded
  ArrowRotateCounterClockwise_Stroke2_Corner0_Rounded ArrowsDiagonalIn_Stroke2_Corner0_Rounded
  ArrowsDiagonalIn_Stroke2_Corner2_Rounded ArrowsDiagonalOut_Stroke2_Corner0_Rounded
  ArrowsDiagonalOut_Stroke2_Corner2_Rounded ArrowTop_Stroke2_Corner0_Rounded
  ArrowTopCircle_Stroke2_Corner0_Rounded ArrowTopRight_Stroke2_Corner0_Rounded
  ChevronBottom_Stroke2_Corner0_Rounded ChevronLeft_Stroke2_Corner0_Rounded
  ChevronRight_Stroke2_Corner0_Rounded ChevronTop_Stroke2_Corner0_Rounded
  ChevronTopBottom_Stroke2_Corner0_Rounded Download_Stroke2_Corner0_Rounded
  SquareArrowTopRight_Stroke2_Corner0_Rounded TinyChevronBottom_Stroke2_Corner0_Rounded
  Archive_Stroke2_Corner0_Rounded Check_Stroke2_Corner0_Rounded
  CheckThick_Stroke2_Corner0_Rounded CirclePlus_Stroke2_Corner0_Rounded
  Clipboard_Stroke2_Corner2_Rounded DotGrid_Stroke2_Corner0_Rounded
  EditBig_Stroke2_Corner0_Rounded EditBig_Stroke1_Corner0_Rounded Filter_Stroke2_Corner0_Rounded
  FilterMark FilterTimeline_Stroke2_Corner0_Rounded FloppyDisk_Stroke2_Corner0_Rounded
  ListMagnifyingGlass_Stroke2_Corner0_Rounded MagnifyingGlass_Stroke2_Corner0_Rounded
  MagnifyingGlass_Filled_Stroke2_Corner0_Rounded MagnifyingGlassX_Stroke2_Corner0_Rounded
  MagnifyingGlassX_Stroke2_Corner0_Rounded_Large Menu_Stroke2_Corner0_Rounded MirvakClose
  PaintRoller_Stroke2_Corner2_Rounded Pencil_Stroke2_Corner0_Rounded
  PencilLine_Stroke2_Corner0_Rounded PencilLine_Stroke2_Corner2_Rounded
  PlusLarge_Stroke2_Corner0_Rounded PlusSmall_Stroke2_Corner0_Rounded
  QrCode_Stroke2_Corner0_Rounded SettingsGear2_Stroke2_Corner0_Rounded
  SettingsGear2_Filled_Corner0_Rounded SettingsSliderVertical_Stroke2_Corner0_Rounded
  SquareBehindSquare4_Stroke2_Corner0_Rounded TextSize_Stroke2_Corner0_Rounded
  TimesLarge_Stroke2_Corner0_Rounded Trash_Stroke2_Corner0_Rounded Trash_Stroke2_Corner2_Rounded
  Unarchive_Stroke2_Corner0_Rounded Wrench_Stroke2_Corner2_Rounded
  Accessibility_Stroke2_Corner2_Rounded CircleBanSign_Stroke2_Corner0_Rounded
  CircleCheck_Stroke2_Corner0_Rounded CircleInfo_Stroke2_Corner0_Rounded
  CircleQuestion_Stroke2_Corner2_Rounded CircleX_Stroke2_Corner0_Rounded
  Eye_Stroke2_Corner0_Rounded Eye_Stroke2_Corner2_Rounded EyeSlash_Stroke2_Corner0_Rounded
  Flag_Stroke2_Corner0_Rounded Key_Stroke2_Corner2_Rounded Lock_Stroke2_Corner0_Rounded
  Lock_Stroke2_Corner2_Rounded Shield_Stroke2_Corner0_Rounded
  ShieldCheck_Stroke2_Corner0_Rounded ViewEye_Filled Warning_Stroke2_Corner0_Rounded
  At_Stroke2_Corner0_Rounded Bell_Stroke2_Corner0_Rounded Bell_Filled_Corner0_Rounded
  Bell2_Stroke2_Corner0_Rounded Bell2_Filled_Corner0_Rounded Bell2Off_Stroke2_Corner0_Rounded
  Bell2Off_Filled_Corner0_Rounded BellPlus_Stroke2_Corner0_Rounded
  Bubble_Stroke2_Corner2_Rounded Bubble_Stroke2_Corner3_Rounded
  BubbleInfo_Stroke2_Corner2_Rounded BubbleQuestion_Stroke2_Corner0_Rounded
  Bubbles_Stroke2_Corner2_Rounded ChainLink_Stroke2_Corner0_Rounded
  Contacts_Stroke2_Corner2_Rounded Contacts_Filled_Corner2_Rounded
  Envelope_Open_Stroke2_Corner0_Rounded Hashtag_Stroke2_Corner0_Rounded
  Hashtag_Filled_Corner0_Rounded HashtagWide_Stroke1_Corner0_Rounded
  Inbox_Stroke2_Corner0_Rounded Inbox_Filled_Corner0_Rounded Message_Stroke2_Corner0_Rounded
  Message_Stroke2_Corner0_Rounded_Filled Message_Stroke1_Corner0_Rounded_Filled
  Mic_Stroke2_Corner0_Rounded Mic_Filled_Corner0_Rounded Microphone_Stroke2_Corner0_Rounded
  Mute_Stroke2_Corner0_Rounded OpenQuote_Stroke2_Corner0_Rounded
  Paperclip_Stroke2_Corner0_Rounded PaperPlane_Stroke2_Corner0_Rounded Reply ReplyFilled
  WwwLink_Stroke2_Corner0_Rounded Camera_Stroke2_Corner0_Rounded
  Camera_Filled_Stroke2_Corner0_Rounded CC_Stroke2_Corner0_Rounded CC_Filled_Corner0_Rounded
  Image_Stroke2_Corner0_Rounded Image_Stroke1_Corner0_Rounded MusicNote_Stroke2_Corner0_Rounded
  Pause_Stroke2_Corner0_Rounded Pause_Stroke2_Corner2_Rounded Pause_Filled_Corner0_Rounded
  Pause_Filled_Corner2_Rounded Play_Stroke2_Corner0_Rounded Play_Stroke2_Corner2_Rounded
  Play_Filled_Corner0_Rounded Play_Filled_Corner2_Rounded
  SpeakerVolumeFull_Stroke2_Corner0_Rounded StreamingLive_Stroke2_Corner0_Rounded
  VideoClip_Stroke2_Corner0_Rounded VideoClip_Stroke1_Corner0_Rounded
  EmojiArc_Stroke2_Corner0_Rounded EmojiHeartEyes_Stroke2_Corner0_Rounded
  EmojiSad_Stroke2_Corner0_Rounded EmojiSmile_Stroke2_Corner0_Rounded
  Group3_Stroke2_Corner0_Rounded PeopleRemove2_Stroke2_Corner0_Rounded
  PeopleRemove2_Stroke1_Corner0_Rounded Person_Stroke2_Corner0_Rounded
  PersonGroup_Stroke2_Corner2_Rounded PersonPlus_Stroke2_Corner2_Rounded
  PersonX_Stroke2_Corner0_Rounded_Large StarterPack UserCircle_Stroke2_Corner0_Rounded
  UserCircle_Filled_Corner0_Rounded Calendar_Stroke2_Corner0_Rounded
  CalendarClock_Stroke2_Corner0_Rounded CalendarDays_Stroke2_Corner0_Rounded
  Car_Stroke2_Corner2_Rounded Clock_Stroke2_Corner0_Rounded Compass_Stroke2_Corner0_Rounded
  Compass_Filled_Corner0_Rounded Earth_Stroke2_Corner0_Rounded Earth_Stroke2_Corner2_Rounded
  Globe_Stroke2_Corner0_Rounded Home_Stroke2_Corner0_Rounded Home_Stroke2_Corner2_Rounded
  Home_Filled_Corner0_Rounded HomeOpen_Stoke2_Corner0_Rounded HomeOpen_Filled_Corner0_Rounded
  Leaf_Stroke2_Corner0_Rounded Moon_Stroke2_Corner0_Rounded Pin_Stroke2_Corner0_Rounded
  Pin_Filled_Corner0_Rounded PinLocation_Stroke2_Corner0_Rounded Heart2_Stroke2_Corner0_Rounded
  Heart2_Filled_Stroke2_Corner0_Rounded Star_Stroke2_Corner0_Rounded Star_Filled_Corner0_Rounded
  Trophy_Stroke2_Corner0_Rounded Briefcase_Stroke2_Corner2_Rounded
  DollarSign_Stroke2_Corner0_Rounded Growth_Stroke2_Corner0_Rounded
  ShoppingBag_Stroke2_Corner0_Rounded Ticket_Stroke2_Corner0_Rounded
  Trending2_Stroke2_Corner2_Rounded Trending3_Stroke2_Corner1_Rounded
  BulletList_Stroke2_Corner0_Rounded BulletList_Stroke1_Corner0_Rounded
  BulletList_Filled_Corner0_Rounded CodeBrackets_Stroke2_Corner0_Rounded
  CodeBrackets_Stroke2_Corner2_Rounded CodeLines_Stroke2_Corner2_Rounded
  Document_Stroke2_Corner0_Rounded ListSparkle_Stroke2_Corner0_Rounded
  Macintosh_Stroke2_Corner2_Rounded Newspaper_Stroke2_Corner2_Rounded
  PageText_Stroke2_Corner0_Rounded Shapes_Stroke2_Corner0_Rounded Tree_Stroke2_Corner0_Rounded
  Window_Stroke2_Corner2_Rounded Alien_Stroke2_Corner0_Rounded Apple_Stroke2_Corner0_Rounded
  Atom_Stroke2_Corner0_Rounded Celebrate_Stroke2_Corner0_Rounded
  Explosion_Stroke2_Corner0_Rounded GameController_Stroke2_Corner0_Rounded
  Lab_Stroke2_Corner0_Rounded Rose_Stroke2_Corner0_Rounded Shaka_Stroke2_Corner0_Rounded
  Sparkle_Stroke2_Corner0_Rounded UFO_Stroke2_Corner0_Rounded Zap_Stroke2_Corner0_Rounded
  IconTemplate_Stroke2_Corner0_Rounded ArrowShareRight_Stroke2_Corner2_Rounded
  ColorPalette_Stroke2_Corner0_Rounded Flame_Stroke2_Corner1_Rounded
  Live_Stroke2_Corner0_Rounded MicSlash_Stroke2_Corner0_Rounded Share_Stroke2_Corner0_Rounded
  Stitch_Stroke2_Corner0_Rounded Bookmark BookmarkDeleteLarge MirvakGrid MirvakList
  StoryAddOutlineIcon Pizza_Stroke2_Corner0_Rounded Playlist_Stroke2_Corner0_Rounded
  FavoriteIcon LocationIcon AddIcon MinusIcon ChevronLeftRIcon ChevronRightRIcon FilterIcon
  ClockIcon InfoIcon BowlIcon KeyIcon StatisticsIcon StoryAddIcon UserAddIcon ReportIcon
  PlaceIcon CancelIcon TargetIcon SearchRIcon HomeRIcon LinkRIcon DocumentIcon UserCircleIcon
  TextRIcon WrenchIcon DoIcon SmilesIcon StorefrontIcon ServicesIcon ArticleIcon
  NotebookCheckIcon GlobeIcon CalendarAddIcon CubeBoxIcon ShareRIcon PictureStackIcon
  CameraRIcon ComedyIcon EducationIcon FinanceIcon JournalismIcon MusicIcon PoliticsIcon
  TechIcon MagnifyingGlassIcon MagnifyingGlassIcon2 CogIcon UserGroupIcon SquareIcon
  RectWideIcon RectTallIcon ComposeIcon2 InfoCircleIcon HandIcon HashtagIcon ShieldExclamation
  MirvakVorn MirvakVornFilled MirvakMenu MirvakSwap MirvakBack MirvakSend MirvakBasket
  MirvakBasketFilled MirvakLike MirvakShopFilled MirvakAdd MirvakCameraGlyph
  MirvakCameraAddGlyph ProfileTabShopIcon MirvakMicGlyph MirvakRideGlyph MirvakAudioCallGlyph
  MirvakSendGlyph MirvakHeartGlyph MirvakSavedGlyph MirvakShareGlyph MirvakCommentsGlyph
  MirvakStarsGlyph MirvakVideoCallGlyph MirvakSaveGlyph MirvakAiSearchGlyph
  ProfileTabRepostsIcon ProfileTabLikesIcon ImmersiveLikeIcon ImmersiveCommentIcon
  ImmersiveBookmarkIcon ImmersiveShareIcon FireIcon DonateIcon SkipNext SkipPrevious Stop
  Translate Shuffle Repeat Frame`

/**
 * The cast gives up the catalogue's own types so that a plain string can look up an icon. A name
 * that is absent yields `undefined` without a type error, and React then throws on rendering it,
 * which fails the test for that name.
 */
const icons = catalogue as unknown as Record<string, ComponentType<{size?: number}>>

/**
 * Searches only the container of this render, so icons rendered earlier in the same test do not
 * get in the way. The cast hides a possible `null`: an icon that renders no `svg` fails at the
 * first attribute read.
 */
const svgOf = (icon: ReactElement) => render(icon).container.querySelector('svg') as SVGSVGElement
/**
 * Gives width, then height. `Number` turns a missing attribute into 0 and text such as "20px" into
 * NaN, so the attributes must hold bare numbers to match the expected sizes.
 */
const sizeOf = (svg: Element) => [svg.getAttribute('width'), svg.getAttribute('height')].map(Number)
/**
 * Reads the first path in document order. The result is `undefined` where there is no path, `null`
 * where the path has no `fill`, and "none" for a glyph that is only stroked.
 */
const inkOf = (svg: Element) => svg.querySelector('path')?.getAttribute('fill')

// The list begins with a line break, so without `trim` the split would yield an empty first name.
// Each name becomes a test of its own and fails by itself.
test.each(NAMES.trim().split(/\s+/))('%s draws something at the size it is given', name => {
  const Icon = icons[name]
  const svg = svgOf(<Icon size={20} />)
  // Only these three elements count as drawing, so an icon made of `circle` or `line` elements
  // alone would not pass.
  const shapes = [...svg.querySelectorAll('path, rect, ellipse')]
  expect(shapes.length).toBeGreaterThan(0)
  for (const path of svg.querySelectorAll('path')) {
    // Path data must open with a move and hold no capital N or U, neither of which is a path
    // command. A failed calculation is caught this way: "M12 NaN" contains an N. A lone "M" fails
    // too, because something has to follow it.
    expect(path.getAttribute('d')).toMatch(/^M[^NU]+$/)
  }
  // Profile tabs are left out because they may scale what they are given: the shop tab turns 20
  // into 21 in the size table below. Only the width is compared, since an icon that keeps its
  // aspect can have another height.
  if (!name.startsWith('ProfileTab')) expect(sizeOf(svg)[0]).toBe(20)
})

test('a filled form differs from every outline of the same thing', () => {
  // Covers the whole catalogue, not just `NAMES`, and renders without props so that size and
  // colour are at their defaults on both sides of a comparison.
  const drawings = Object.entries(icons).map(([name, Icon]) => {
    // The text before the first underscore names the thing, so `Bell_Filled_Corner0_Rounded` and
    // `Bell_Stroke2_Corner0_Rounded` both give "Bell".
    const [thing] = name.split('_')
    // `_Filled` may stand anywhere in the name, as in `Message_Stroke2_Corner0_Rounded_Filled`.
    // `MirvakVornFilled` has no underscore and so counts as an outline of a thing of its own.
    // `innerHTML` leaves out the attributes of the root, so only the content is compared.
    return {thing, filled: name.includes('_Filled'), drawing: svgOf(<Icon />).innerHTML}
  })
  const outlines = drawings.filter(({filled}) => !filled)
  for (const {thing, drawing} of drawings.filter(({filled}) => filled)) {
    const same = outlines.filter(other => other.thing === thing && other.drawing === drawing)
    // The second argument is the message shown on failure, which names the thing. A filled icon
    // with no outline under the same name passes, as there is nothing to compare it with.
    expect(same, thing).toEqual([])
  }
})

// Each row holds a title, an element and the expected width and height. Zero is where the icons
// part ways: `KeyIcon` and `InfoCircleIcon` keep it, while `CogIcon` falls back to 32. Unusable
// text falls back to a default, and "20px" counts as 20. The cast on 'huge' gets a value past the
// types that they would otherwise refuse. Elements are rendered one at a time, so the empty keys
// have no effect.
test.each<[string, ReactElement, number[]]>([
  ['a token', <Heart key="" size="lg" />, [24, 24]],
  ['a number', <Heart key="" size={13} />, [13, 13]],
  ['a width alone', <Heart key="" width={22} />, [22, 22]],
  ['a menu, which keeps its aspect', <MirvakMenu key="" width={34} />, [34, 24]],
  ['a mark, whatever height it is given', <MirvakVorn key="" width={13} height={40} />, [13, 13]],
  ['a mark whose size is no number', <MirvakVorn key="" size={'huge' as 'lg'} />, [24, 24]],
  ['a filled icon', <KeyIcon key="" />, [24, 24]],
  ['a filled icon of no extent', <KeyIcon key="" size={0} />, [0, 0]],
  ['the small glyph of the brand', <MirvakRideGlyph key="" />, [20, 20]],
  ['an action over a video', <ImmersiveLikeIcon key="" />, [34, 34]],
  ['a section', <FireIcon key="" />, [28, 28]],
  ['the cog', <CogIcon key="" />, [32, 32]],
  ['the cog at 0', <CogIcon key="" size={0} />, [32, 32]],
  ['text with a unit', <MagnifyingGlassIcon key="" size="20px" />, [20, 20]],
  ['text without a number', <MagnifyingGlassIcon key="" size="auto" />, [24, 24]],
  ['an outline that keeps its 0', <InfoCircleIcon key="" size={0} />, [0, 0]],
  ['the tab of reposts', <ProfileTabRepostsIcon key="" size={20} />, [20, 20]],
  ['the tab of likes', <ProfileTabLikesIcon key="" />, [25, 25]],
  ['the tab of the shop', <ProfileTabShopIcon key="" size={20} />, [21, 21]],
])('size: %s', (_, icon, size) => {
  expect(sizeOf(svgOf(icon))).toEqual(size)
})

// The expected colour is compared letter for letter with the `fill` attribute, so "#FFFFFF" and
// "white" would not be equal. The accent row has no `ThemeProvider` around it and expects the
// light palette, which pins the theme used in its absence. In the last row `fill` wins although a
// gradient is named.
test.each<[string, ReactElement, string]>([
  ['its fill before its style', <Heart key="" fill="#112233" style={{color: 'red'}} />, '#112233'],
  ['the last colour of a list', <Heart key="" style={[{color: 'red'}, {color: 'blue'}]} />, 'blue'],
  ['the accent where nothing is said', <Heart key="" />, themes.light.palette.primary_500],
  ['the colour of a filled icon', <KeyIcon key="" style={{color: 'red'}} />, 'red'],
  ['a plane that is white', <MirvakSendGlyph key="" />, '#FFFFFF'],
  ['white over a video', <ImmersiveLikeIcon key="" />, 'rgba(255,255,255,0.9)'],
  ['a section without a colour', <FireIcon key="" style={{margin: 2}} />, '#000000'],
  ['a control, which has no gradient', <Stop key="" fill="red" gradient="sky" />, 'red'],
])('colour: %s', (_, icon, color) => {
  expect(inkOf(svgOf(icon))).toBe(color)
})

test('a pale icon is pale once, and a turned one turns as a whole', () => {
  // Kept apart so that it can sit three lists deep below. The style has to be flattened fully
  // before its colour, opacity and transform can be read.
  const turned = {transform: [{scaleX: -1}]}
  for (const Icon of [Heart, InfoCircleIcon]) {
    const svg = svgOf(<Icon style={[{color: 'red'}, [{opacity: 0.5}, [turned]]]} />)
    // Opacity must arrive once, as an attribute, and not in the inline style as well. Both
    // together would multiply, and 0.5 would show as 0.25.
    expect(svg.getAttribute('opacity')).toBe('0.5')
    expect(svg.style.opacity).toBe('')
    // The transform belongs on the root, where it mirrors the drawing as one. Applied to separate
    // shapes, it could turn each about its own origin.
    expect(svg.style.transform).toBe('scaleX(-1)')
  }
})

// The dark theme is chosen because light is what the colour table expects without a provider; a
// tab that ignored its provider would not match these values.
test('a profile tab follows the theme and its state', () => {
  const tab = (active: boolean) => (
    <ThemeProvider theme="dark">
      <ProfileTabRepostsIcon active={active} />
    </ThemeProvider>
  )
  // Expected colours come from the theme object itself, so a change of palette does not break the
  // test, while a swap of the active and inactive colours does.
  expect(inkOf(svgOf(tab(true)))).toBe(themes.dark.atoms.text.color)
  expect(inkOf(svgOf(tab(false)))).toBe(themes.dark.atoms.text_contrast_medium.color)
})

// Both icons go into a single render because an `id` is meant to be unique in a document. With a
// shared one, `url(#id)` would resolve to the first match, and the second icon would be painted
// with the first one's gradient.
test('gradients on one page keep their own paint', () => {
  const {container} = render(
    <>
      <StarterPack width={40} gradient="sky" />
      <StarterPack width={40} gradient="dusk" />
    </>,
  )
  const ids = [...container.querySelectorAll('linearGradient')].map(({id}) => id)
  // Two distinct ids in all, so each icon must bring exactly one gradient for the pairing below to
  // line up.
  expect(new Set(ids).size).toBe(2)
  const inks = [...container.querySelectorAll('svg')].map(inkOf)
  // Compares in document order: the first icon must point to the first gradient and the second to
  // the second. Distinct ids alone would not show that the references were not crossed.
  expect(inks).toEqual(ids.map(id => `url(#${id})`))
})

// The same `fill` prop ends up in different places. The briefcase is defined by `stroke` and
// `pen`, so the colour goes to its stroke and the width of 2 comes from that pen. The heart is a
// filled form even as an outline, so the colour goes to its fill.
test('a line glyph strokes, a filled one keeps its holes clear', () => {
  const lines = svgOf(<Briefcase_Stroke2_Corner2_Rounded fill="red" />).querySelector('path')
  expect(lines?.getAttribute('fill')).toBe('none')
  expect(lines?.getAttribute('stroke')).toBe('red')
  expect(lines?.getAttribute('stroke-width')).toBe('2')
  const form = svgOf(<Heart fill="red" />).querySelector('path')
  expect(form?.getAttribute('stroke')).toBe('none')
  // Under this rule a point enclosed by two contours is crossed an even number of times and stays
  // empty, which keeps the inside of the outlined heart clear.
  expect(form?.getAttribute('fill-rule')).toBe('evenodd')
})

// Most props pass through to the root, but the view box belongs to the drawing: a caller's "0 0 1
// 1" would crop the 24 unit paths to almost nothing, so it must lose.
test('the root takes what is handed on, but for what the glyph decides', () => {
  const ref = createRef<Svg>()
  const svg = svgOf(<Heart ref={ref} testID="like" aria-hidden viewBox="0 0 1 1" size={16} />)
  expect(svg.dataset.testid).toBe('like')
  expect(svg.getAttribute('aria-hidden')).toBe('true')
  expect(svg.getAttribute('viewBox')).toBe('0 0 24 24')
  // React fills the ref when it commits the render, so this holds only after `svgOf` has run.
  expect(ref.current).not.toBeNull()
})

// Stroke widths are read from the root, not from a path. A width of 0 is raised to a minimum that
// differs by icon, 1 for the square and 1.5 for the shield, while the magnifying glass keeps its
// 0.
test('an outline icon without a stroke of its own keeps the least that shows', () => {
  const strokeOf = (icon: ReactElement) => svgOf(icon).getAttribute('stroke-width')
  expect(strokeOf(<SquareIcon strokeWidth={0} />)).toBe('1')
  expect(strokeOf(<ShieldExclamation strokeWidth={0} />)).toBe('1.5')
  expect(strokeOf(<MagnifyingGlassIcon strokeWidth={0} />)).toBe('0')
  // For this outline the style's colour becomes the stroke of the root, where `inkOf` would not
  // see it.
  expect(svgOf(<ShieldExclamation style={{color: 'red'}} />).getAttribute('stroke')).toBe('red')
})
