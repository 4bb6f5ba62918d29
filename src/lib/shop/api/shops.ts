import {count, did, flag, having, id, list, need, or, row, text} from '@/atproto/lexicon/read'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {idInPath} from '@/lib/api/mirvak/request'

/** A shop as the profile of its owner shows it. */
export interface Shop {
  /** Also that of the business project behind it. */
  id: string
  name: string
  ownerDid: string
  address?: string
  city?: string
  /** Its page on the web. */
  publicUrl?: string
  logoUrl?: string
  /** Whether the user follows it. */
  following: boolean
  followers: number
}

const readShop = row<Shop>({
  id: need(id),
  name: need(text),
  ownerDid: need(did),
  address: text,
  city: text,
  publicUrl: text,
  logoUrl: text,
  following: or(flag, false),
  followers: or(count, 0),
})

const PATH = '/api/v1/shops'
const place = (id: string) => `${PATH}/${idInPath(id)}`

/** The shops of one owner. */
export async function getShopsOf(ownerDid: string, client = getMirvakApiClient()) {
  const path = `${PATH}/of/${idInPath(ownerDid)}`
  return unwrap(await client.getOpen(path), having({shops: or(list(readShop), [])})).shops
}

/** For a page that knows a shop by its id alone; the app's own road is `getShopsOf` its owner. */
export async function getShop(id: string, client = getMirvakApiClient()) {
  return unwrap(await client.getOpen(place(id)), having({shop: readShop})).shop
}

/** Gives what changed with it. */
export async function setShopFollow(id: string, on: boolean, client = getMirvakApiClient()) {
  const path = `${place(id)}/follow`
  const reply = await (on ? client.post(path, {}) : client.delete(path))
  return unwrap(reply, having({following: flag, followers: count}))
}
