/**
 * The kinds of sections that a page of a web store is made of. The app's editors read them, and so does
 * whatever draws the page; their words are the app's (`words.ts`).
 */
export interface Section {
  type: string
  settings: Record<string, unknown>
  /**
   * The repeated items of a section, such as the tabs of `product_tabs`, each keyed by the kind's
   * block settings.
   */
  blocks: Record<string, unknown>[]
  /**
   * Missing counts as shown: `toStored` writes it out as false.
   */
  hidden?: boolean
}

export interface Setting {
  /**
   * The name under which the value stands in a section's `settings`, or in one of its blocks.
   */
  key: string
  kind: 'text' | 'long' | 'choice' | 'color' | 'number' | 'image' | 'switch'
  /** What a choice is made from; "collections" are the seller's own. */
  options?: readonly string[] | 'collections'
  min?: number
  max?: number
  step?: number
  /** What a new section begins with. */
  first?: unknown
}

export interface SectionKind {
  type: string
  category: Category
  /**
   * Without `blocks`, the kind has no repeated items.
   */
  schema: {settings: readonly Setting[]; blocks?: readonly Setting[]}
}

/**
 * `as const` keeps the literal names, so `Category` follows this list and a kind with any other
 * category fails to compile.
 */
export const CATEGORIES = ['top', 'things', 'story', 'life', 'code'] as const
type Category = (typeof CATEGORIES)[number]

const text = (key: string): Setting => ({key, kind: 'text'})
const long = (key: string): Setting => ({key, kind: 'long'})
const image = (key = 'image'): Setting => ({key, kind: 'image'})
/**
 * A new section begins with the first option. To begin with another, spread the result and set
 * `first` after the spread, as the hero's `height` does; before it, the spread would overwrite it.
 */
const choice = (key: string, ...options: string[]): Setting => ({
  key,
  kind: 'choice',
  options,
  first: options[0],
})
/**
 * Mind the order of the numbers: `number('count', 3, 12, 3, 6)` runs from 3 to 12 in steps of 3
 * and begins with 6.
 */
const number = (key: string, min: number, max: number, step: number, first: number): Setting => ({
  key,
  kind: 'number',
  min,
  max,
  step,
  first,
})

/**
 * Puts a `heading` before the settings of every kind made here. `custom_html` is written out in
 * the list because it has none.
 */
const kind = (
  category: Category,
  type: string,
  settings: Setting[],
  blocks?: Setting[],
): SectionKind => ({type, category, schema: {settings: [text('heading'), ...settings], blocks}})

const SHELF = choice('layout', 'grid', 'carousel')

/**
 * Stored sections point here by `type`, so renaming one leaves the sections saved under the old
 * name without a kind.
 */
export const SECTION_KINDS: readonly SectionKind[] = [
  kind('top', 'announcement', [
    text('text'),
    text('link'),
    {key: 'background_color', kind: 'color'},
  ]),
  kind('top', 'editorial_hero', [
    text('subheading'),
    image(),
    text('button_label'),
    text('button_link'),
    {...choice('height', 'small', 'medium', 'large', 'full', 'cinematic'), first: 'large'},
    choice('position', 'bottom-left', 'bottom-center', 'bottom-right', 'top-left'),
    choice('animation', 'fade-up', 'fade', 'none'),
  ]),
  kind('things', 'collection_list', [
    SHELF,
    {...choice('image_shape', 'portrait', 'square', 'landscape'), first: 'square'},
    number('columns', 1, 4, 1, 2),
  ]),
  kind(
    'things',
    'product_tabs',
    [SHELF, number('count', 4, 12, 4, 4)],
    [text('label'), {key: 'collection', kind: 'choice', options: 'collections'}],
  ),
  kind('story', 'brand_story', [
    long('text'),
    image(),
    choice('layout', 'image_first', 'text_first', 'stacked', 'editorial'),
  ]),
  kind('story', 'rich_text', [
    long('text'),
    choice('alignment', 'left', 'center', 'right'),
    {...choice('divider', 'line', 'dots', 'space'), first: 'space'},
  ]),
  kind('story', 'logo_bar', [], [image(), text('link')]),
  kind('story', 'creator_spotlight', [long('text'), image()]),
  kind('life', 'social_feed', [number('count', 3, 12, 3, 6)]),
  kind('life', 'stories_carousel', []),
  kind('life', 'live_now', []),
  kind('life', 'social_proof', [number('count', 3, 12, 3, 3)]),
  {type: 'custom_html', category: 'code', schema: {settings: [long('html')]}},
]

/**
 * Undefined for a type that isn't listed, which a stored section may well hold.
 */
export const kindOfSection = (type: string) => SECTION_KINDS.find(kind => kind.type === type)

/**
 * Only undefined is left out, so a first value of 0, false or '' would be kept. For
 * `editorial_hero` this gives height "large", position "bottom-left" and animation "fade-up", and
 * no keys for its texts and image.
 */
const firstsOf = (settings: readonly Setting[] = []) =>
  Object.fromEntries(
    settings.flatMap(({key, first}) => (first === undefined ? [] : [[key, first]])),
  )

export const newSection = ({type, schema}: SectionKind): Section => ({
  type,
  settings: firstsOf(schema.settings),
  blocks: [],
  hidden: false,
})

/**
 * For a tab of `product_tabs` this is {}, as neither of its fields has a first value.
 */
export const newBlock = (fields: readonly Setting[]): Record<string, unknown> => firstsOf(fields)

/** The settings of a repeated item, in either form in which a kind can tell them. */
export function blockFields(def?: {
  schema?: {blocks?: readonly Setting[] | {settings?: readonly Setting[]}}
}): readonly Setting[] {
  // Either a bare list or a record with `settings`; a missing definition gives an empty list. The
  // cast is needed because `Array.isArray` doesn't rule out readonly arrays in the other branch.
  const blocks = def?.schema?.blocks
  return (Array.isArray(blocks) ? blocks : (blocks as {settings?: Setting[]})?.settings) ?? []
}

/** What is stored of a section, whatever an editor keeps with it. */
export const toStored = ({type, settings, blocks, hidden}: Section): Section => ({
  type,
  settings,
  blocks,
  hidden: !!hidden,
})
