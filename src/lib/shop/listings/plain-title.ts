const PRICE_UNIT = /\((?:per night|par nuit|لليلة|per day|par jour|per hour|par heure)\)\s*$/i

/** A title without the unit of its price, which stands beside the price already. */
export const plainTitle = (title: string): string => title.replace(PRICE_UNIT, '').trim()
