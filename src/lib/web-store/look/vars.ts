/** What the look of a web store is read from. Settings come with more, and carry it through. */
export interface Palette {
  backgroundColor?: unknown
  textColor?: unknown
  accentColor?: unknown
  colors?: Group
  typography?: Group
  layout?: Group
}

type Group = Readonly<Record<string, unknown>> | null

/** CSS custom properties of the store's page, by name. */
export type PreviewVars = Record<string, string>

/** Tells the store's page how it looks from now on. What it doesn't name stays as it is. */
export interface PreviewMessage {
  type: 'studio:update-css-vars'
  vars: PreviewVars
}

export const previewMessage = (vars: PreviewVars): PreviewMessage => ({
  type: 'studio:update-css-vars',
  vars,
})

/** The variables of a look, in the order in which the page lists them. */
export function paletteToVars(palette: Palette): PreviewVars {
  const {colors, typography, layout} = palette
  const radius = Number(layout?.borderRadius ?? layout?.border_radius)
  const corner = (more: number) => (Number.isFinite(radius) ? `${radius + more}px` : undefined)
  const vars = {
    '--store-bg': palette.backgroundColor,
    '--store-text': palette.textColor,
    '--store-primary': palette.accentColor,
    '--store-bg-secondary': colors?.surface,
    '--store-secondary': colors?.secondary,
    '--store-text-muted': colors?.textMuted ?? colors?.text_muted,
    '--store-font': typography?.bodyFont ?? typography?.body_font,
    '--store-font-heading': typography?.headingFont ?? typography?.heading_font,
    '--store-radius-sm': Number.isFinite(radius) ? `${Math.max(0, radius - 4)}px` : undefined,
    '--store-radius': corner(0),
    '--store-radius-lg': corner(4),
    '--store-radius-xl': corner(8),
  }
  return Object.fromEntries(Object.entries(vars).flatMap(([name, value]) => entryOf(name, value)))
}

const entryOf = (name: string, value: unknown): [string, string][] =>
  (typeof value === 'string' && value) || Number.isFinite(value) ? [[name, String(value)]] : []
