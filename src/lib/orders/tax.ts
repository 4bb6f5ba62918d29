import {roundMoney, type Sum} from '@/lib/currency/sums'

/** Value-added tax by country, as fractions. */
export const VAT_RATES: Readonly<Record<string, number>> = {
  SA: 0.15,
  AE: 0.05,
  EG: 0.14,
  JO: 0.16,
  KW: 0,
  QA: 0,
  BH: 0.1,
  OM: 0.05,
  IQ: 0.15,
  LB: 0.11,
  MA: 0.2,
  FR: 0.2,
  DE: 0.19,
  GB: 0.2,
  IT: 0.22,
  ES: 0.21,
  NL: 0.21,
  TR: 0.2,
  PK: 0.17,
}

export function getTaxRate(country: string): number {
  const code = country.trim().toUpperCase()
  return Object.hasOwn(VAT_RATES, code) ? VAT_RATES[code] : 0
}

/** Prices include the tax: so much of the sum is tax. */
export const taxWithin = ({amount, currency}: Sum, rate: number) =>
  roundMoney((amount * rate) / (1 + rate), currency)
