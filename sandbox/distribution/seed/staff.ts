import type {Role} from '@/lib/distribution/api/types'

interface Post {
  name: string
  /** Their account here; all others are known to this backend alone. */
  person?: 'youssef' | 'amina' | 'karim'
  role?: Role
  /** Places in the lists of offices and zones. */
  office: number
  zones: number[]
  people: number
  /** The part of them that is confirmed, and how many of those today. */
  confirmed: number
  today?: number
  isOff?: boolean
}

const at = (
  [office, ...zones]: number[],
  [people, confirmed, today]: [number, number, number?],
) => ({office, zones, people, confirmed, today})

export const STAFF: Post[] = [
  {name: 'Youssef B.', person: 'youssef', role: 'super_agent', ...at([0, 0], [0, 0])},
  {name: 'Amina Haddad', person: 'amina', ...at([0, 0, 1, 2], [2400, 0.4, 23])},
  {name: 'Karim Ouali', person: 'karim', isOff: true, ...at([3, 8], [310, 0.12])},
  {name: 'Laïla Chraïbi', ...at([0, 1], [2150, 0.63, 41])},
  {name: 'يونس العمراني', ...at([0, 2], [1980, 0.57, 18])},
  {name: 'Hamza Sebti', ...at([1, 3], [2320, 0.71, 41])},
  {name: 'Ghita Lahlou', ...at([1, 3, 4], [1740, 0.35, 7])},
  {name: 'نزهة المرابط', ...at([1, 4], [1610, 0.82, 12])},
  {name: 'Othmane El Khattabi', ...at([2, 5], [1890, 0.49, 30])},
  {name: 'سعاد الصقلي', ...at([2, 5, 6], [1430, 0.28])},
  {name: 'Mounir Bouzid', ...at([2, 6], [1675, 0.66, 9])},
  {name: 'Wafae Ziani', ...at([3, 7], [1585, 0.44, 15])},
  {name: 'Tarik Benjelloun', ...at([3, 7, 8], [846, 0.93, 3])},
  {name: 'فؤاد الطاهري', ...at([3, 8], [0, 0])},
]

/** In nobody's register yet. */
export const UNASSIGNED = 64
