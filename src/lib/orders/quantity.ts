import type {I18n} from '@lingui/core'

/** What was sold, and how many of it where that is more than one. */
export const withQuantity = (name: string, quantity: number | undefined, i18n: I18n): string =>
  quantity && quantity > 1 ? `${name} ×\u00a0${i18n.number(quantity)}` : name
