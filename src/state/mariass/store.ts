import {Storage} from '@/storage'

/** The small Mariass records of this phone: "saved", "settings", "record", "tips" and "table". */
export const mariassStore = new Storage({id: 'mirvak_mariass'})
