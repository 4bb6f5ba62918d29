import {Storage} from '@/storage'

/** The small Ronda records of this phone: "saved", "settings" and "record". */
export const rondaStore = new Storage({id: 'mirvak_ronda'})
