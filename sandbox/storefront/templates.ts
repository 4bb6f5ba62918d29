/*
 * Holds the looks and section lists with which a new theme can begin, and turns a look into the
 * settings that a theme stores. The colours, fonts and layout of a template form one Palette;
 * settingsFor copies it and has withBothSpellings add the names that different editors use.
 * Reading direction is no part of the templates: isRtlOf takes it from the request's language, and
 * settingsFor writes it into the layout when told to.
 */
import type {Context} from 'hono'
import type {Wire} from '@/lib/api/mirvak/wire'
import {chosenOfLook, withBothSpellings} from '@/lib/web-store/look/spellings'
import type {Palette} from '@/lib/web-store/look/vars'
import type {Said} from '../backend/studio/templates'
import {inLanguageOf} from '../http/backend'

/**
 * These calls work above the declaration of font because function declarations are hoisted; a
 * const arrow function in its place would fail when the module loads.
 */
export const FONTS = {
  clean: font("'Inter', system-ui, sans-serif"),
  editorial: font("'Inter', system-ui, sans-serif", "'Playfair Display', Georgia, serif"),
  soft: font("'Plus Jakarta Sans', system-ui, sans-serif"),
  classic: font("'Cormorant Garamond', Georgia, serif"),
}

/**
 * With one argument the headings share the body font, as in soft; editorial gives two and sets
 * Playfair Display above Inter.
 */
function font(bodyFont: string, headingFont = bodyFont) {
  return {bodyFont, headingFont}
}

/** A look as settings hold it, under every name by which editors and the page read it. */
export function settingsFor(look: Palette, isRtl = false) {
  // The looks in TEMPLATES are shared, so the settings are built on a deep copy.
  const settings = structuredClone(look) as Wire
  // The other layout values are kept: clay becomes {borderRadius: 12, rtl: true}. When isRtl is
  // false, a look that already has rtl set keeps it.
  if (isRtl) settings.layout = {...look.layout, rtl: true}
  return withBothSpellings(settings, chosenOfLook(look))
}

/** A shop whose first words are Arabic reads from the right. */
export const isRtlOf = (c: Context) => inLanguageOf(c, ['', '', 'rtl']) === 'rtl'

interface Template {
  /**
   * Themes keep this one as their templateId.
   */
  id: string
  /**
   * Requests choose a template by this one, as template_slug.
   */
  slug: string
  /**
   * In the order English, French, Arabic, which is how a visit picks its words.
   */
  name: Said
  look: Palette
  /** The sections of its home page. */
  kinds: string[]
}

/** Looks to begin with. Their pages are filled with what the shop has. */
export const TEMPLATES: Template[] = [
  {
    id: 'template-clay',
    slug: 'clay',
    name: ['Clay', 'Argile', 'طين'],
    look: {
      backgroundColor: '#FBF7F0',
      textColor: '#262019',
      accentColor: '#A5492F',
      colors: {surface: '#F2E9DB', secondary: '#7D8B4A', textMuted: '#6E6253'},
      typography: FONTS.editorial,
      layout: {borderRadius: 12},
    },
    kinds: ['announcement', 'editorial_hero', 'product_tabs', 'brand_story', 'social_proof'],
  },
  {
    id: 'template-night',
    slug: 'night',
    name: ['Night', 'Nuit', 'ليل'],
    look: {
      backgroundColor: '#14120F',
      textColor: '#F5EEE2',
      accentColor: '#E0A13A',
      colors: {surface: '#211D18', secondary: '#D9778C', textMuted: '#B3A793'},
      typography: FONTS.classic,
      layout: {borderRadius: 0},
    },
    kinds: ['editorial_hero', 'collection_list', 'product_tabs', 'creator_spotlight'],
  },
  {
    id: 'template-gallery',
    slug: 'gallery',
    name: ['Gallery', 'Galerie', 'معرض'],
    look: {
      backgroundColor: '#FFFFFF',
      textColor: '#111111',
      accentColor: '#111111',
      colors: {surface: '#F4F4F2', secondary: '#8A8A85', textMuted: '#63635F'},
      typography: FONTS.clean,
      layout: {borderRadius: 0},
    },
    kinds: ['editorial_hero', 'product_tabs', 'rich_text', 'social_feed'],
  },
  {
    id: 'template-souk',
    slug: 'souk',
    name: ['Souk', 'Souk', 'سوق'],
    look: {
      backgroundColor: '#F3F8F7',
      textColor: '#12302E',
      accentColor: '#0F6B66',
      colors: {surface: '#E1EFEC', secondary: '#C2600C', textMuted: '#4C6866'},
      typography: FONTS.soft,
      layout: {borderRadius: 18},
    },
    kinds: ['announcement', 'editorial_hero', 'collection_list', 'product_tabs', 'social_proof'],
  },
]
