/** East and north of the middle of Rabat, in kilometres. */
export type Spot = [east: number, north: number]

export interface Street {
  /** As maps write it, in each script. */
  name: string
  arabic: string
  district: string
  city: 'Rabat' | 'Salé' | 'Fès' | 'Essaouira'
  /** A station or a square is one spot, a street begins and ends. */
  from: Spot
  to?: Spot
}

const MIDDLE = {lat: 34.02, lng: -6.83}
const KM_PER_DEGREE = 111.32
const KM_PER_DEGREE_EAST = KM_PER_DEGREE * Math.cos((MIDDLE.lat * Math.PI) / 180)

export const pointAt = ([east, north]: Spot, middle = MIDDLE) => ({
  lat: middle.lat + north / KM_PER_DEGREE,
  lng: middle.lng + east / KM_PER_DEGREE_EAST,
})

/** Name, the same in Arabic, where it begins and where it ends. */
const TABLE: Record<string, [name: string, arabic: string, from: Spot, to?: Spot][]> = {
  'Rabat/Hassan': [
    ['Avenue Mohammed V', 'شارع محمد الخامس', [-0.6, 0.39], [-0.41, -0.78]],
    ['Avenue Allal Ben Abdellah', 'شارع علال بن عبد الله', [-0.35, 0.42], [-0.18, -0.72]],
    ['Avenue Hassan II', 'شارع الحسن الثاني', [-2.3, -0.45], [0.75, 0.55]],
    ['Avenue Moulay Hassan', 'شارع مولاي الحسن', [-0.42, -0.62], [0.85, 0.05]],
    ['Rue Patrice Lumumba', 'زنقة باتريس لومومبا', [0.02, 0.32], [0.12, -0.34]],
    ['Avenue de la Victoire', 'شارع النصر', [-1.2, -0.12], [-0.95, -1.6]],
    ['Place Pietri', 'ساحة بيتري', [-0.08, -0.18]],
    ['Gare de Rabat-Ville', 'محطة الرباط المدينة', [-0.5, -0.36]],
    ['Tour Hassan', 'صومعة حسان', [0.62, 0.36]],
  ],
  'Rabat/Médina': [
    ['Avenue Laalou', 'شارع العلو', [-1.35, 0.85], [-0.5, 1.12]],
    ['Rue des Consuls', 'زنقة القناصل', [-0.28, 1.05], [-0.2, 0.37]],
    ['Rue Souika', 'زنقة السويقة', [-1.02, 0.42], [-0.22, 0.66]],
    ['Place Bab el Had', 'ساحة باب الأحد', [-1.05, 0.08]],
    ['Kasbah des Oudayas', 'قصبة الأوداية', [-0.52, 1.3]],
  ],
  'Rabat/Océan': [
    ['Boulevard de la Résistance', 'شارع المقاومة', [-2.5, -0.55], [-1.15, 0.18]],
    ['Avenue Al Mansour Eddahbi', 'شارع المنصور الذهبي', [-2.3, -0.05], [-1.2, 0.6]],
  ],
  'Rabat/Agdal': [
    ['Avenue Fal Ould Oumeir', 'شارع فال ولد عمير', [-2.45, -2.05], [-1.55, -3.25]],
    ['Avenue de France', 'شارع فرنسا', [-2.95, -2.1], [-1.9, -3.45]],
    ['Avenue Ibn Sina', 'شارع ابن سينا', [-2.9, -3.1], [-1.2, -2.35]],
    ['Rue Oukaïmeden', 'زنقة أوكايمدن', [-2.72, -2.62], [-1.7, -2.18]],
    ['Rue Oued Ziz', 'زنقة واد زيز', [-2.5, -2.95], [-1.55, -2.52]],
    ['Jardin d’Essais', 'حديقة التجارب', [-1.75, -1.35]],
    ['Gare de Rabat-Agdal', 'محطة الرباط أكدال', [-2.35, -2.22]],
  ],
  'Rabat/Hay Riad': [
    ['Avenue Annakhil', 'شارع النخيل', [-4.1, -5.2], [-2.9, -4.1]],
    ['Avenue Mehdi Ben Barka', 'شارع المهدي بن بركة', [-3.6, -5.5], [-1.9, -4.35]],
  ],
  'Salé/Tabriquet': [
    ['Boulevard Mohammed VI', 'شارع محمد السادس', [1.55, 2.05], [3.3, 4.2]],
    ['Avenue Lalla Asmaa', 'شارع للا أسماء', [1.95, 3.3], [3.55, 2.6]],
    ['Gare de Salé-Ville', 'محطة سلا المدينة', [1.85, 2.2]],
  ],
  'Salé/Médina': [
    ['Rue Souk el Ghezel', 'زنقة سوق الغزل', [0.95, 2.5], [1.5, 3.05]],
    ['Place Bab Lamrissa', 'ساحة باب المريسة', [1.25, 2.02]],
    ['Marina Bouregreg', 'مارينا أبي رقراق', [0.86, 1.62]],
  ],
  'Fès/Médina': [
    ['Talaa Kebira', 'الطالعة الكبيرة', [168.9, 1.62], [169.9, 1.32]],
    ['Talaa Sghira', 'الطالعة الصغيرة', [168.9, 1.5], [169.8, 1.05]],
    ['Derb Touil', 'الدرب الطويل', [169.6, 1.55], [169.8, 1.85]],
    ['Place Bab Boujloud', 'ساحة باب بوجلود', [168.8, 1.58]],
  ],
  'Fès/Ville Nouvelle': [
    ['Avenue des Almohades', 'شارع الموحدين', [167.3, 0.9], [168.3, 0.3]],
    ['Route d’Imouzzer', 'طريق إيموزار', [167.6, 0.2], [166.9, -1.6]],
    ['Gare de Fès', 'محطة فاس', [167.5, 1.2]],
  ],
  'Essaouira/Médina': [['Rue du Vent', 'زنقة الريح', [-271.5, -279.3], [-271.2, -279.6]]],
}

/** As maps write them for who reads Arabic. */
export const DISTRICTS: Record<string, string> = {
  Hassan: 'حسان',
  Médina: 'المدينة القديمة',
  Océan: 'المحيط',
  Agdal: 'أكدال',
  'Hay Riad': 'حي الرياض',
  Tabriquet: 'تابريكت',
  'Ville Nouvelle': 'المدينة الجديدة',
}

/** Streets, stations and squares on both sides of the river, some of Fès, and one by the sea. */
export const STREETS: Street[] = Object.entries(TABLE).flatMap(([part, streets]) => {
  const [city, district] = part.split('/') as [Street['city'], string]
  return streets.map(([name, arabic, from, to]) => ({name, arabic, district, city, from, to}))
})

const LAST_NUMBER = 200

/** Where a house of a street stands; the middle of it without a number. */
export function houseAt({from, to = from}: Street, number?: number) {
  const part = number === undefined ? 0.5 : (number % LAST_NUMBER) / LAST_NUMBER
  return pointAt([from[0] + (to[0] - from[0]) * part, from[1] + (to[1] - from[1]) * part])
}

/** An address of this world, as somebody would save it. */
export function placeAt(name: string, number?: number) {
  const street = STREETS.find(one => one.name === name)
  if (!street) throw new Error(`No street is called ${name}`)
  const {district, city} = street
  const label = [number === undefined ? name : `${name} ${number}`, district, city].join(', ')
  return {...houseAt(street, number), label, city}
}
