import {Storage} from '@/storage'

/** The small Voz records of this phone: "settings", "saved" and "record". */
export const vozStore = new Storage({id: 'mirvak_sig'})
