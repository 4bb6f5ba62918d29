/** The phone's script engine has none of these: what asks for them fails here, too. */
const MISSING = [
  'DisplayNames',
  'DurationFormat',
  'ListFormat',
  'Locale',
  'PluralRules',
  'RelativeTimeFormat',
  'Segmenter',
  'supportedValuesOf',
]

for (const name of MISSING) Reflect.deleteProperty(Intl, name)

export {}
