export interface HouseName {
  ar: string
  latin: string
}

/** Tables keep a house player's name as its place in this list, so the order never changes. */
export const HOUSE_NAMES: readonly HouseName[] = [
  {ar: 'لالة', latin: 'Lalla'},
  {ar: 'توتو', latin: 'Toutou'},
  {ar: 'مريم', latin: 'Mariem'},
  {ar: 'عيشتو', latin: 'Aïchetou'},
  {ar: 'خديجتو', latin: 'Khadijetou'},
  {ar: 'فاطمتو', latin: 'Fatimetou'},
  {ar: 'منينة', latin: 'Mounina'},
  {ar: 'زينبو', latin: 'Zeinebou'},
  {ar: 'السالكة', latin: 'Salka'},
  {ar: 'ميمونة', latin: 'Mamouna'},
  {ar: 'أمينتو', latin: 'Aminetou'},
  {ar: 'هندو', latin: 'Hindou'},
  {ar: 'نانا', latin: 'Nana'},
]

const written = ({ar, latin}: HouseName, arabic: boolean) => (arabic ? ar : latin)

/** Different names, drawn at random. There are thirteen. */
export function pickHouseNames(count: number, arabic: boolean): string[] {
  const left = [...HOUSE_NAMES]
  const names: string[] = []
  while (names.length < count && left.length > 0) {
    const [name] = left.splice(Math.floor(Math.random() * left.length), 1)
    names.push(written(name, arabic))
  }
  return names
}

export function houseNameAt(index: number, arabic: boolean): string {
  const {length} = HOUSE_NAMES
  return written(HOUSE_NAMES[((Math.floor(index) % length) + length) % length], arabic)
}

/** The same house player in the other script, or null when the name is nobody's of the house. */
export function houseNameIn(name: string, arabic: boolean): string | null {
  const known = HOUSE_NAMES.find(({ar, latin}) => ar === name || latin === name)
  return known ? written(known, arabic) : null
}
