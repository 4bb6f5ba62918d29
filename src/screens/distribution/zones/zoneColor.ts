import type {Theme} from '@/components/theme'

const COLORS: Record<string, string> = {
  teal: '#0E8C8C',
  amber: '#D08700',
  violet: '#7C4DBE',
  rose: '#C43D6B',
  lime: '#5C9A1F',
  sky: '#1E7FC2',
  orange: '#D2600F',
}

/** What a zone is drawn in, by the name of its colour. */
export const zoneColor = (name: string | null | undefined, {palette}: Theme): string =>
  name && Object.hasOwn(COLORS, name) ? COLORS[name]! : palette.contrast_400
