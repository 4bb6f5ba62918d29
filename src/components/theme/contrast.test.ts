/*
 * Holds the three themes to a contrast of at least 4.5 between writing and its ground, the ratio
 * that WCAG level AA asks for text of normal size. Each test collects named pairs of ink and
 * ground, and `faint` must return an empty list for them. Its comparison is negated so that a
 * ratio that is not a number counts as a failure too. Fills that let the ground through are first
 * blended with `over`, because their contrast depends on what lies below.
 */
import {expect, test} from 'vitest'
import {
  type ButtonColor,
  type ButtonVariant,
  buttonLook,
  buttonTextStyle,
} from '@/components/Button/look'
import {legacyThemes} from '@/components/legacy-theme/themes'
import {
  DANGER_LIGHT,
  INFO_LIGHT,
  PURPLE_LIGHT,
  paletteWithAccent,
  STATUS_FILL,
  STATUS_FILL_PRESSED,
  SUCCESS_LIGHT,
  statusColors,
  themes,
  WARNING_LIGHT,
} from '.'
import {contrast, over} from './testing'

/** Every pair that falls short, so that a failure names them all. */
const faint = (pairs: [what: string, ink: string, ground: string][]) =>
  pairs
    .map(([what, ink, ground]) => ({what, ink, ground, ratio: contrast(ink, ground)}))
    .filter(({ratio}) => !(ratio >= 4.5))

const all = [themes.light, themes.dim, themes.dark]

test.each(all)('texts of the $name theme stand out from their grounds', theme => {
  const {atoms, palette: p} = theme
  const accent = paletteWithAccent(theme)
  // The four text inks must hold on all three grounds, which makes twelve pairs a theme. The
  // colours in `onGround` are measured on `atoms.bg` alone.
  const grounds = [atoms.bg, atoms.bg_contrast_25, atoms.bg_contrast_50]
  const status = Object.entries(statusColors(theme)) as [string, string][]
  const inks: [string, string][] = [
    ['text', atoms.text.color],
    ['high', atoms.text_contrast_high.color],
    ['medium', atoms.text_contrast_medium.color],
    ['low', atoms.text_contrast_low.color],
  ]
  // The inks follow the theme's scheme, but the `_LIGHT` fills are the same in every theme. What
  // differs is the ground that shines through, so each fill is blended over this theme's `bg`
  // before it is measured.
  const {danger, success, warning, info, purple} = statusColors(theme)
  const onFaint: [string, string][] = [
    [danger, DANGER_LIGHT],
    [success, SUCCESS_LIGHT],
    [warning, WARNING_LIGHT],
    [info, INFO_LIGHT],
    [purple, PURPLE_LIGHT],
  ]
  const onGround: [string, string][] = [
    ['accent', p.primary_600],
    ['good', theme.scheme === 'dark' ? p.positive_500 : p.positive_700],
    ['bad', p.negative_500],
    ['bad, strong', p.negative_600],
    ['older link', legacyThemes[theme.name].palette.default.link],
    ['older icon', legacyThemes[theme.name].palette.default.icon],
    ...status,
  ]
  expect(
    faint([
      ...grounds.flatMap(({backgroundColor}) =>
        inks.map(([what, ink]) => [what, ink, backgroundColor] as [string, string, string]),
      ),
      ...onGround.map(
        ([what, ink]) => [what, ink, atoms.bg.backgroundColor] as [string, string, string],
      ),
      ['inverted', atoms.text_inverted.color, p.contrast_975],
      ['on a faint accent', accent.accent_700, accent.accent_100],
      ['badge', p.primary_600, p.primary_25],
      ...onFaint.map(
        ([ink, fill]) =>
          ['on its light', ink, over(fill, atoms.bg.backgroundColor)] as [string, string, string],
      ),
    ]),
  ).toEqual([])
})

// These fills are constants outside the themes, so one run covers them all.
test('white stands on every status fill', () => {
  const fills = [...Object.entries(STATUS_FILL), ...Object.entries(STATUS_FILL_PRESSED)]
  expect(faint(fills.map(([role, fill]) => [role, '#FFFFFF', fill]))).toEqual([])
})

/**
 * The type checks that each entry is a button colour, not that the list is complete: a new colour
 * goes untested until it is added here.
 */
const COLORS: ButtonColor[] = [
  'primary',
  'primary_subtle',
  'secondary',
  'secondary_inverted',
  'negative',
  'negative_subtle',
  'success',
  'warning',
  'info',
  'purple',
]

test.each(all)('what is written in a button of the $name theme can be read', theme => {
  // Ten colours, three variants, in a surface or not, disabled or not: 120 combinations a theme,
  // each giving one pair at rest.
  const pairs: [string, string, string][] = []
  for (const color of COLORS) {
    for (const variant of ['solid', 'ghost', 'outline'] satisfies ButtonVariant[]) {
      for (const inSurface of [false, true]) {
        for (const disabled of [false, true]) {
          const props = {theme, color, variant, inSurface, disabled}
          const ink = buttonTextStyle(props).color
          const {base, hover} = buttonLook(props)
          const under = inSurface ? theme.atoms.bg_contrast_25 : theme.atoms.bg
          const what = [color, variant, inSurface && 'in a surface', disabled && 'off'].join(' ')
          // A look without a background of its own is read against whatever lies under the button.
          pairs.push([what, ink, String(base.backgroundColor ?? under.backgroundColor)])
          // Only buttons outside a surface get a second pair, for the hover fill blended over the
          // theme's `bg`. The ink stays the one used at rest.
          if (hover.backgroundColor && !inSurface) {
            const pressed = over(String(hover.backgroundColor), under.backgroundColor)
            pairs.push([`${what} pressed`, ink, pressed])
          }
        }
      }
    }
  }
  expect(faint(pairs)).toEqual([])
})
