import type {I18n} from '@lingui/core'

/** A fraction in percentage points; null for what nobody knows. */
export const points = (fraction?: number | null) =>
  fraction === undefined || fraction === null ? null : fraction * 100

/** 12.34 points as "12.3%". */
export const percentText = (i18n: Pick<I18n, 'number'>, value: number, most = 1) =>
  i18n.number(value / 100, {style: 'percent', maximumFractionDigits: most})

/** By which fraction something has grown; nothing where there was nothing before. */
export const grownBy = (now?: number, before?: number) =>
  before && now !== undefined ? now / before - 1 : undefined
