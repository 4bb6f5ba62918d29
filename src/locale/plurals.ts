type Rule = (value: number) => Intl.LDMLPluralRule

const within = (value: number, from: number, to: number) =>
  Number.isInteger(value) && value >= from && value <= to

const cardinal: Record<string, Rule> = {
  en: n => (n === 1 ? 'one' : 'other'),
  fr(n) {
    if (n < 2) return 'one'
    return n % 1_000_000 === 0 ? 'many' : 'other'
  },
  ar(n) {
    if (n === 0) return 'zero'
    if (n === 1) return 'one'
    if (n === 2) return 'two'
    if (within(n % 100, 3, 10)) return 'few'
    return within(n % 100, 11, 99) ? 'many' : 'other'
  },
}

const ordinal: Record<string, Rule> = {
  en(n) {
    if (within(n % 100, 11, 13)) return 'other'
    return ({1: 'one', 2: 'two', 3: 'few'} as const)[n % 10] ?? 'other'
  },
  fr: n => (n === 1 ? 'one' : 'other'),
  ar: () => 'other',
}

/** The plural forms of the app's languages, for script engines that have none of their own. */
export class AppPluralRules {
  private readonly rule: Rule

  constructor(locales?: string | readonly string[], options?: {type?: 'cardinal' | 'ordinal'}) {
    const code = [locales ?? []].flat()[0]?.slice(0, 2) ?? 'en'
    const rules = options?.type === 'ordinal' ? ordinal : cardinal
    this.rule = rules[code] ?? rules.en!
  }

  select(value: number): Intl.LDMLPluralRule {
    return this.rule(Math.abs(value))
  }
}

if (!Intl.PluralRules) Object.assign(Intl, {PluralRules: AppPluralRules})
