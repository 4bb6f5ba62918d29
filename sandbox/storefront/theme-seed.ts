/*
 * Fills the theme shelf with three themes of one seller, so that the sandbox starts with a live
 * store and two drafts. seedThemes makes a picture function bound to the world, passes it to the
 * builders of the home pages, and adds each theme with its settings, pages and dates. One draft is
 * the live home page with its first two sections changed; the other is a shorter Arabic page. The
 * storefront tests count on the order of the sections and on some of the words, so a change here
 * can break them.
 */
import type {Section} from '@/lib/web-store/kinds'
import {didOf} from '../world/identities'
import {pictureOf} from '../world/market/seed'
import type {World} from '../world/world'
import {FONTS, settingsFor, TEMPLATES} from './templates'
import type {ThemeShelf} from './theme-shelf'

const DAY = 24 * 3600_000
/**
 * Dates count back from the moment of seeding, so the gaps between the themes stay the same
 * whenever the sandbox starts.
 */
const daysAgo = (days: number) => Date.now() - days * DAY

/**
 * Sections made here are visible and have no blocks unless some are given; the one hidden section
 * overrides this with a spread.
 */
const section = (
  type: string,
  settings: Section['settings'],
  blocks: Section['blocks'] = [],
): Section => ({type, settings, blocks, hidden: false})

/** Written over the years by several editors, each with names of its own: the shop shows the blue one. */
const OLD_SETTINGS = {
  accentColor: '#B4552D',
  backgroundColor: '#FFFFFF',
  textColor: '#111111',
  preset: null,
  colors: {
    accent: '#1F5F94',
    primary: '#1F5F94',
    background: '#FBF8F2',
    surface: '#F1EADD',
    text_color: '#1D2530',
    text_muted: '#66605A',
    secondary: '#B4552D',
  },
  typography: {body_font: FONTS.editorial.bodyFont, headingFont: FONTS.editorial.headingFont},
  layout: {border_radius: 12, rtl: false},
  header: {logo_text: 'Bowls by Amina', sticky: true},
  social: {instagram: 'bowls.by.amina'},
}

/**
 * Order and number matter: nightHome replaces the first two of these nine sections, and the tests
 * expect social_feed at index 8, the last. The hours in Ramadan are hidden, yet still take a place
 * in the list.
 */
function homeOf(picture: (scene: string, shape?: 'wide' | 'tall') => string): Section[] {
  return [
    section('announcement', {text: 'The kiln opens on Friday. What survives is here by noon.'}),
    section('editorial_hero', {
      heading: 'Every bowl has a thumb under its foot',
      subheading: 'Thrown one at a time in the medina of Rabat. The thumb is mine.',
      image: picture('roofs dusk'),
      button_label: 'See the bowls',
      height: 'large',
      position: 'bottom-left',
      animation: 'fade-up',
    }),
    section('product_tabs', {heading: 'Out of the last kiln', layout: 'grid', count: 4}, [
      {label: 'For tea', collection: 'collection-amina-1'},
      {label: 'For the table', collection: 'collection-amina-2'},
    ]),
    section('brand_story', {
      heading: 'Eleven spouts, one teapot',
      text: 'I learned from a man who threw away nine pots of ten and smiled each time. I keep three of ten, and smile about as often.\n\nThe clay comes from Salé, the blue from cobalt and olive ash, and the cracks come by themselves. The honest ones are on sale, too.',
      image: picture('teapot green', 'tall'),
      layout: 'image_first',
    }),
    section('collection_list', {
      heading: 'What is it for?',
      layout: 'grid',
      image_shape: 'landscape',
      columns: 2,
    }),
    {
      ...section('rich_text', {
        heading: 'Hours in Ramadan',
        text: 'The workshop opens at ten and closes when it smells of harira.',
        alignment: 'center',
        divider: 'line',
      }),
      hidden: true,
    },
    section('social_proof', {heading: 'After the first tea', count: 3}),
    section('creator_spotlight', {
      heading: 'Amina Haddad',
      text: 'Potter, morning person, loser of arguments with glazes. Come by: Rue des Consuls 14, the door with the blue hand.',
    }),
    section('social_feed', {heading: 'From the workshop', count: 6}),
  ]
}

/**
 * Given to both the live theme and the night draft, as is CONTACT, so the pages of the two differ
 * at home alone.
 */
const ABOUT = [
  section('rich_text', {
    heading: 'About the workshop',
    text: 'One wheel, one kiln, one cat who is not allowed near either.\n\nEverything here was made by two hands. When something is sold out, it is because the hands were asleep.',
    alignment: 'left',
    divider: 'space',
  }),
]
const CONTACT = [
  section('rich_text', {
    heading: 'Come by',
    text: 'Rue des Consuls 14, Rabat. Knock loudly: the wheel is louder.',
    alignment: 'center',
    divider: 'space',
  }),
]

/** A draft that the assistant made before the shop was changed: two sections differ. */
function nightHome(home: Section[]): Section[] {
  // The leading comma skips the shop's announcement, which is replaced below; rest holds the seven
  // sections after the hero, taken over as they are.
  const [, hero, ...rest] = home
  // Spreading first keeps the hero's picture, button and position, and the heading and height
  // written after it win. The hero is copied, so the live page's section stays unchanged.
  const settings = {...hero.settings, heading: 'Tea tastes deeper in the dark', height: 'full'}
  return [
    section('announcement', {text: 'New: bowls for the hours after midnight.'}),
    {...hero, settings},
    ...rest,
  ]
}

/**
 * The tabs section has no blocks here, so productTabs draws a single shelf of up to eight products
 * instead.
 */
const arabicHome = (picture: (scene: string, shape?: 'wide' | 'tall') => string): Section[] => [
  section('announcement', {text: 'ادفع عند الاستلام في كل مدن المغرب.'}),
  section('editorial_hero', {
    heading: 'أوعية تشبه الصباح',
    subheading: 'تُصنع قطعة قطعة في مدينة الرباط العتيقة.',
    image: picture('kitchen'),
    button_label: 'تصفّح الأوعية',
    height: 'large',
    position: 'bottom-left',
    animation: 'fade-up',
  }),
  section('product_tabs', {heading: 'من آخر فرن', layout: 'carousel', count: 8}),
  section('brand_story', {
    heading: 'من الطين إلى المائدة',
    text: 'الطين من سلا، والأزرق من الكوبالت ورماد الزيتون.\n\nأما الشقوق فتأتي وحدها.',
    image: picture('jug sand', 'tall'),
    layout: 'text_first',
  }),
  section('social_proof', {heading: 'قالوا بعد أول كأس', count: 3}),
]

/** One of the sellers has had a web store for long, and two drafts beside it. */
export function seedThemes(world: World, themes: ThemeShelf) {
  const owner = didOf('amina')
  // Pictures are wide unless a builder asks for tall, which both home pages do for the brand
  // story.
  const picture = (scene: string, shape: 'wide' | 'tall' = 'wide') =>
    pictureOf(world, [scene, shape], 'amina-web')
  // One list serves the live theme and the night draft, so the differences that publishing reports
  // come from nightHome.
  const home = homeOf(picture)
  // The one theme marked active, hence the one that visitors see. It was saved two days ago, later
  // than the night draft, whose publishing the tests expect to ask for a review.
  themes.add({
    id: 'theme-amina',
    owner,
    name: 'Bowls by Amina',
    templateId: 'template-clay',
    globalSettings: OLD_SETTINGS,
    pages: {home, about: ABOUT, contact: CONTACT},
    isActive: true,
    madeAt: daysAgo(400),
    savedAt: daysAgo(2),
  })
  // The look comes from the template, and header and social are added because a template holds
  // neither. The ! relies on TEMPLATES having an entry with the slug night.
  themes.add({
    id: 'theme-amina-night',
    owner,
    name: 'Night kiln',
    templateId: 'template-night',
    globalSettings: {
      ...settingsFor(TEMPLATES.find(({slug}) => slug === 'night')!.look),
      header: {logoText: 'Bowls by Amina'},
      social: {instagram: 'bowls.by.amina'},
    },
    pages: {home: nightHome(home), about: ABOUT, contact: CONTACT},
    madeAt: daysAgo(6),
    savedAt: daysAgo(6),
  })
  // The theme names the clay template, but its whole look is given here, so no clay colour comes
  // in. With rtl set in the layout, the page is drawn in Arabic whatever language the visitor asks
  // for.
  themes.add({
    id: 'theme-amina-arabic',
    owner,
    name: 'أوعية أمينة',
    templateId: 'template-clay',
    globalSettings: {
      ...settingsFor({
        backgroundColor: '#F4F8F6',
        textColor: '#12302E',
        accentColor: '#0F6B66',
        colors: {surface: '#E1EFEC', secondary: '#C2600C', textMuted: '#4C6866'},
        typography: FONTS.soft,
        layout: {borderRadius: 18, rtl: true},
      }),
      header: {logoText: 'أوعية أمينة'},
      social: {whatsapp: '+212600000101'},
    },
    pages: {home: arabicHome(picture)},
    madeAt: daysAgo(1),
    savedAt: daysAgo(1),
  })
}
