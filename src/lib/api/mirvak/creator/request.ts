import {formQuery, ifSet} from '@/lib/api/mirvak/request'

export const CREATOR = '/api/v1/creator'

/** A list of the creator's tools; what says nothing is left out of the address. */
export const listPath = (path: string, query: Parameters<typeof ifSet>[0]) =>
  formQuery(`${CREATOR}/${path}`, ifSet(query))
