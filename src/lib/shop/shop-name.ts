import {WEB_HOST} from '@/lib/links/hosts'

const ENDING = `.${WEB_HOST}`.toLowerCase()

/** A shop's name. That it stands on our site goes without saying. */
export const shopName = (name: string) =>
  name.toLowerCase().endsWith(ENDING) ? name.slice(0, -ENDING.length) : name
