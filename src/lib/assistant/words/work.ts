const says = (text: string, patterns: RegExp[], phrases: string[]) => {
  const words = text.trim().toLowerCase()
  return (
    words !== '' &&
    (patterns.some(pattern => pattern.test(words)) ||
      phrases.some(phrase => words.includes(phrase)))
  )
}

/** Somebody wants to drive for the service. */
export const isDriverAsk = (text: string) =>
  says(
    text,
    [
      /\b(be|become|work as|sign up as|register as)\s+(a\s+)?(driver|courier)\b/,
      /\bi\s+(want|wanna|would like)\s+to\s+(be|become|drive)\b.*\b(driver|courier|drive)\b/,
      /\bdevenir\s+(chauffeur|livreur)\b/,
      /\b(je veux|j['’]aimerais)\b.*\b(chauffeur|livreur)\b/,
    ],
    ['أريد أن أصبح سائق', 'بغيت نخدم سائق', 'نبغي نكون سائق'],
  )

/** Somebody wants to bring food or parcels. */
export const isCourierAsk = (text: string) =>
  says(
    text,
    [
      /\b(be|become|work as|sign up as|register as)\s+(a\s+)?(courier|delivery (driver|rider|guy))\b/,
      /\bi\s+(want|wanna|would like)\s+to\s+(deliver|be a courier|become a courier)\b/,
      /\bdevenir\s+livreur\b/,
      /\b(je veux|j['’]aimerais)\b.*\blivreur\b/,
    ],
    ['أريد أن أصبح موصل', 'بغيت نخدم ليفرور'],
  )
