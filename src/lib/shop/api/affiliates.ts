import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {readRows} from '@/lib/api/mirvak/rows'
import {
  apiCall,
  COMMERCE,
  formQuery,
  idInPath,
  ifSet,
  unwrapPaginated,
} from '@/lib/trade/api/request'
import type {CommerceProduct} from '@/lib/trade/api/types'
import {readProducts} from './products'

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

export interface AffiliateEarnings {
  totalDiamonds: number
  totalSales: number
  totalClicks: number
  totalLinks: number
}

/** Somebody who recommends the shop's things, and what came of it. */
export interface AffiliateLine {
  did: string
  handle?: string
  sales: number
  clicks: number
  activeLinks: number
  diamondsEarned: number
}

export interface SellerAffiliates {
  affiliates: AffiliateLine[]
  settlement?: {note?: string}
}

export interface AffiliateApplication {
  id: string
  productId?: string
  status: string
  message?: string
  createdAt?: string
  applicant?: {did: string; handle?: string; displayName?: string; avatar?: string}
  product?: {id: string; title: string; image?: string}
}

/** What may be promoted, for how much, and what became of the own application. */
export type PromotedProduct = CommerceProduct & {
  commissionPercent?: number
  application?: string | null
}

export const getAffiliateLinks = async (
  options: {limit?: number; cursor?: string} = {},
  client = getMirvakApiClient(),
) =>
  unwrapPaginated(
    await client.get(formQuery(`${AFFILIATE}/links?`, ifSet(options))),
    'links',
    rows => readRows<AffiliateLink>(rows, ['id']),
  )

export const createAffiliateLink = (link: {productId: string}) =>
  apiCall<AffiliateLink>('POST', `${AFFILIATE}/links`, link)

export const getAffiliateEarnings = async (client = getMirvakApiClient()) =>
  unwrap(await client.get<AffiliateEarnings>(`${AFFILIATE}/earnings`))

export const getSellerAffiliates = async (days: number, client = getMirvakApiClient()) =>
  unwrap(await client.get<SellerAffiliates>(formQuery(`${AFFILIATE}/sellers`, {days})))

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
  const path = formQuery(`${AFFILIATE}/marketplace?`, ifSet({sort, category, limit, offset}))
  const reply = unwrap(await client.get<{products: unknown}>(path))
  return {...reply, products: readProducts(reply.products) as PromotedProduct[]}
}

export const getAffiliateApplications = async (
  {status}: {status?: string} = {},
  client = getMirvakApiClient(),
) =>
  readRows<AffiliateApplication>(
    unwrap(await client.get(formQuery(`${AFFILIATE}/applications`, ifSet({status})))),
    ['id'],
  )

export const applyForAffiliate = (application: {productId: string; message?: string}) =>
  apiCall<AffiliateApplication>('POST', `${AFFILIATE}/applications`, application)

export const updateAffiliateApplication = ({
  applicationId,
  action,
}: {
  applicationId: string
  action: 'approve' | 'reject'
}) =>
  apiCall<AffiliateApplication>('PATCH', `${AFFILIATE}/applications/${idInPath(applicationId)}`, {
    action,
  })

export const updateAffiliateConfig = ({
  productId,
  ...settings
}: {
  productId: string
  [setting: string]: unknown
}) => apiCall('PATCH', `${COMMERCE}/products/${idInPath(productId)}/affiliate`, settings)
