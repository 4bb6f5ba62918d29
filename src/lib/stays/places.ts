import type {Point} from '@/lib/places/geocode'

/** The town that the text of a place names: what follows its last comma, else all of it. */
export const cityOf = (place: string): string => place.split(/[,،]/).at(-1)!.trim()

const rounded = (degrees: number) => Math.round(degrees * 100) / 100

/** About a kilometre: small moves of a map ask for nothing new. */
export const roundedPoint = ({lat, lng}: Point): Point => ({lat: rounded(lat), lng: rounded(lng)})
