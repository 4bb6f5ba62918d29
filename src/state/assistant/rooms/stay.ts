import {stayWish} from '@/lib/sentences/wishes'

/** Somebody looks for a place to spend the night. */
export const isStayAsk = (input: string): boolean => stayWish(input, new Date()).isStay

/** Where somebody wants to spend the night, if they say so. */
export const stayPlace = (input: string): string | null =>
  stayWish(input, new Date()).place?.value ?? null
