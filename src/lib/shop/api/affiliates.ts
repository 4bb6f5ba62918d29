/*
 * Reads and changes what a shop's affiliates deal with: links, earnings, sellers' affiliates,
 * applications and the products open to promotion. Each getter builds a path under the commerce
 * API, fetches it through a client that a caller may replace, and hands the answer to one of the
 * row readers declared above it. Those readers decide which fields must be there and which fall
 * back to a default. The writing functions go through apiCall instead, take no client and apply
 * none of these readers to what comes back.
 */
import {date, having, id, list, need, number, or, row, rows, text} from '@/atproto/lexicon/read'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {apiCall, formQuery, idInPath, ifSet} from '@/lib/api/mirvak/request'
import {readRows} from '@/lib/api/mirvak/rows'
import {COMMERCE, unwrapPaginated} from '@/lib/trade/api/request'
import {type CommerceProduct, readCommerceProduct} from '@/lib/trade/api/types'

const AFFILIATE = `${COMMERCE}/affiliate`

export interface AffiliateLink {
  id: string
  productId?: string
  productTitle?: string
  image?: string
  url?: string
  clicks?: number
  sales?: number
  /** What it has earned. */
  diamonds?: number
}

/**
 * Only the id is wrapped in need. The other fields stay optional in the type, so a caller has to
 * cope with a link that has no title, address or counts.
 */
const readAffiliateLink = row<AffiliateLink>({
  id: need(id),
  productId: id,
  productTitle: text,
  image: text,
  url: text,
  clicks: number,
  sales: number,
  diamonds: number,
})

export interface AffiliateEarnings {
  totalDiamonds: number
  totalSales: number
  totalClicks: number
  totalLinks: number
}

/**
 * Totals fall back to 0, which lets the interface promise plain numbers: an answer with only
 * totalSales 3 reads as 3 sales and 0 for the rest.
 */
const readAffiliateEarnings = row<AffiliateEarnings>({
  totalDiamonds: or(number, 0),
  totalSales: or(number, 0),
  totalClicks: or(number, 0),
  totalLinks: or(number, 0),
})

/** Somebody who recommends the shop's things, and what came of it. */
export interface AffiliateLine {
  did: string
  handle?: string
  sales: number
  clicks: number
  activeLinks: number
  diamondsEarned: number
}

const readAffiliateLine = row<AffiliateLine>({
  did: need(text),
  handle: text,
  sales: or(number, 0),
  clicks: or(number, 0),
  activeLinks: or(number, 0),
  diamondsEarned: or(number, 0),
})

interface SellerAffiliates {
  affiliates: AffiliateLine[]
  settlement?: {note?: string}
}

/**
 * Without a list this gives an empty one, so callers can loop over affiliates unchecked, while
 * settlement and its note may both be undefined.
 */
const readSellerAffiliates = row<SellerAffiliates>({
  affiliates: or(list(readAffiliateLine), []),
  settlement: row({note: text}),
})

export interface AffiliateApplication {
  id: string
  productId?: string
  status: string
  message?: string
  createdAt?: string
  applicant?: {did: string; handle?: string; displayName?: string; avatar?: string}
  product?: {id: string; title: string; image?: string}
}

/**
 * An application that comes without a status counts as 'pending'. The applicant and the product
 * have required keys of their own, did and id.
 */
const readAffiliateApplication = row<AffiliateApplication>({
  id: need(id),
  productId: id,
  status: or(text, 'pending'),
  message: text,
  createdAt: date,
  applicant: row({did: need(text), handle: text, displayName: text, avatar: text}),
  product: row({id: need(id), title: or(text, ''), image: text}),
})

/** What may be promoted, for how much, and what became of the own application. */
export type PromotedProduct = CommerceProduct & {
  commissionPercent?: number
  application?: string | null
}

/**
 * Spreading the fields of the commerce reader keeps both in step: a field added there is read
 * here, too.
 */
const readPromotedProduct = row<PromotedProduct>({
  ...readCommerceProduct.fields,
  commissionPercent: number,
  application: text,
})

export const getAffiliateLinks = async (
  options: {limit?: number; cursor?: string} = {},
  client = getMirvakApiClient(),
) =>
  unwrapPaginated(
    await client.get(formQuery(`${AFFILIATE}/links?`, ifSet(options))),
    'links',
    rows => readRows(rows, readAffiliateLink),
  )

export const createAffiliateLink = (link: {productId: string}) =>
  apiCall('POST', `${AFFILIATE}/links`, link)

export const getAffiliateEarnings = async (client = getMirvakApiClient()) =>
  unwrap(await client.get(`${AFFILIATE}/earnings`), readAffiliateEarnings)

export const getSellerAffiliates = async (days: number, client = getMirvakApiClient()) =>
  unwrap(await client.get(formQuery(`${AFFILIATE}/sellers`, {days})), readSellerAffiliates)

export interface AffiliateMarketplaceFilters {
  sort?: string
  category?: string
  limit?: number
  offset?: number
}

/** What may be promoted. */
export async function getAffiliateMarketplace(
  {sort, category, limit, offset}: AffiliateMarketplaceFilters = {},
  client = getMirvakApiClient(),
) {
  // Naming the four filters keeps anything else the caller's object carries out of the query.
  const path = formQuery(`${AFFILIATE}/marketplace?`, ifSet({sort, category, limit, offset}))
  return unwrap(await client.get(path), having({products: or(list(readPromotedProduct), [])}))
}

export const getAffiliateApplications = async (
  {status}: {status?: string} = {},
  client = getMirvakApiClient(),
) =>
  unwrap(
    await client.get(formQuery(`${AFFILIATE}/applications`, ifSet({status}))),
    rows(readAffiliateApplication),
  )

export const applyForAffiliate = (application: {productId: string; message?: string}) =>
  apiCall('POST', `${AFFILIATE}/applications`, application)

export const updateAffiliateApplication = ({
  applicationId,
  action,
}: {
  applicationId: string
  action: 'approve' | 'reject'
}) =>
  apiCall('PATCH', `${AFFILIATE}/applications/${idInPath(applicationId)}`, {
    action,
  })

/**
 * The productId goes into the path only, and whatever else is passed becomes the body: {productId:
 * 'p1', commissionPercent: 10} sends {commissionPercent: 10}. Since any setting name is accepted,
 * the compiler won't catch a misspelt one.
 */
export const updateAffiliateConfig = ({
  productId,
  ...settings
}: {
  productId: string
  [setting: string]: unknown
}) => apiCall('PATCH', `${COMMERCE}/products/${idInPath(productId)}/affiliate`, settings)
