/*
 * Gives sections, their categories and their settings the names that people read. The tables hold
 * message descriptors and no finished text; each function takes the translating function from its
 * caller, so the language is settled at the call. Sections and settings outside the tables fall
 * back to their key with its marks turned into spaces.
 */
import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {CATEGORIES, SECTION_KINDS, type SectionKind} from './kinds'

/**
 * Typed by the categories themselves, so a new category doesn't compile until it has a name here.
 */
const CATEGORY_NAMES: Record<SectionKind['category'], MessageDescriptor> = {
  top: msg`Top of the page`,
  things: msg`What you sell`,
  story: msg({message: 'Your story', context: 'Sections that tell of a shop'}),
  life: msg`What is going on`,
  code: msg`Your own code`,
}

/**
 * Keyed by plain strings, so the compiler doesn't ask for a missing kind. Every type in
 * SECTION_KINDS needs its pair here, because sectionCatalogue takes the pair apart without a
 * fallback.
 */
const KIND_WORDS: Record<string, [name: MessageDescriptor, description: MessageDescriptor]> = {
  announcement: [msg`Announcement`, msg`One line above everything else`],
  editorial_hero: [
    msg({message: 'Hero', context: 'The large picture at the top of a page'}),
    msg`A large picture with a few words and a button`,
  ],
  collection_list: [msg`Collections`, msg`Your collections, each with its picture`],
  product_tabs: [msg`Products in tabs`, msg`A few products from each of several collections`],
  brand_story: [msg`Brand story`, msg`Where you come from, beside a picture`],
  rich_text: [msg`Text`, msg`A heading and a few paragraphs`],
  logo_bar: [msg`Logos`, msg`A row of marks: press, partners, labels`],
  creator_spotlight: [
    msg({message: 'Portrait', context: 'Of a person'}),
    msg`The person behind the shop`,
  ],
  social_feed: [msg`Your posts`, msg`What you posted last`],
  stories_carousel: [msg`Stories`, msg`The stories of today`],
  live_now: [msg`Live now`, msg`Shown while you are live`],
  social_proof: [msg`Reviews`, msg`What buyers said last`],
  custom_html: [msg`Your own HTML`, msg`Anything that a web page can be`],
}

/**
 * Keys are spelled with underscores, and nameOfSetting looks them up exactly as given:
 * "button_label" is found, "buttonLabel" is not.
 */
const SETTING_NAMES: Record<string, MessageDescriptor> = {
  heading: msg`Heading`,
  subheading: msg`Line below the heading`,
  text: msg`Text`,
  link: msg`Link`,
  background_color: msg`Background colour`,
  image: msg`Picture`,
  button_label: msg`Text of the button`,
  button_link: msg`Link of the button`,
  height: msg`Height`,
  position: msg`Place of the words`,
  animation: msg`Animation`,
  layout: msg`Layout`,
  image_shape: msg`Shape of the pictures`,
  columns: msg`Columns`,
  count: msg`How many`,
  label: msg({message: 'Name', context: 'Of a thing'}),
  collection: msg`Collection`,
  alignment: msg`Alignment`,
  divider: msg`Line below`,
  html: msg`HTML`,
}

/** The translation of the language that the app speaks: `useLingui`'s `t`. */
type Say = (words: MessageDescriptor) => string

/** A kind as people read of it. */
export interface NamedKind extends SectionKind {
  name: string
  description: string
}

/** The catalogue that sections are chosen from, in the language of the app. */
export function sectionCatalogue(say: Say) {
  const kinds: NamedKind[] = SECTION_KINDS.map(kind => {
    const [name, description] = KIND_WORDS[kind.type]
    return {...kind, name: say(name), description: say(description)}
  })
  // Groups follow the order of CATEGORIES, and kinds inside a group keep that of SECTION_KINDS. A
  // category without kinds stays, with an empty list.
  return CATEGORIES.map(category => ({
    category: say(CATEGORY_NAMES[category]),
    kinds: kinds.filter(kind => kind.category === category),
  }))
}

/** What a section is called; a kind that nobody knows is called by its key. */
export const nameOfSection = (say: Say, type: string) =>
  type in KIND_WORDS ? say(KIND_WORDS[type][0]) : type.replace(/[-_]+/g, ' ')

/**
 * A run of hyphens or underscores becomes one space, so a key without an entry such as
 * "button_icon" reads "button icon".
 */
export const nameOfSetting = (say: Say, key: string) =>
  key in SETTING_NAMES ? say(SETTING_NAMES[key]) : key.replace(/[-_]+/g, ' ')
