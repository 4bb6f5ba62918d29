import {count, did, flag, list, or, record, text} from '@/atproto/lexicon/read'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {readRows} from '@/lib/api/mirvak/rows'

/** A shop as the profile of its owner shows it. */
export interface Shop {
  /** Also that of the business project behind it. */
  id: string
  name: string
  ownerDid: string
  /** Its page on the web. */
  publicUrl?: string
  logoUrl?: string
  /** Whether the user follows it. */
  following: boolean
  followers: number
}

const shop = record<Shop>(
  {
    id: text,
    name: text,
    ownerDid: did,
    publicUrl: text,
    logoUrl: text,
    following: or(flag, false),
    followers: or(count, 0),
  },
  ['id', 'name', 'ownerDid'],
)

const PATH = '/api/v1/shops'
const place = (id: string) => `${PATH}/${encodeURIComponent(id)}`

/** The shops of one owner. */
export async function getShopsOf(ownerDid: string, client = getMirvakApiClient()) {
  const path = `${PATH}/of/${encodeURIComponent(ownerDid)}`
  const data = unwrap(await client.getOpen<{shops?: unknown}>(path))
  return readRows<Shop>(list(shop)(data?.shops ?? []), ['id'])
}

export async function getShop(id: string, client = getMirvakApiClient()) {
  const data = unwrap(await client.getOpen<{shop?: unknown}>(place(id)))
  return shop(data?.shop) as Shop | undefined
}

/** Gives what changed with it. */
export async function setShopFollow(id: string, on: boolean, client = getMirvakApiClient()) {
  const path = `${place(id)}/follow`
  type Followed = Partial<Pick<Shop, 'following' | 'followers'>>
  return unwrap(await (on ? client.post<Followed>(path, {}) : client.delete<Followed>(path)))
}
