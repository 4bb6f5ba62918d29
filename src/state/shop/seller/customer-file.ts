import {keepForOthers} from '@/lib/files-for-others'

/** Writes a list of customers for another app, and gives its address. */
export const keepCustomerFile = (name: string, text: string) => keepForOthers(name, text)
