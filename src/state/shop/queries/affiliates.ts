import {
  type AffiliateMarketplaceFilters,
  applyForAffiliate,
  createAffiliateLink,
  getAffiliateApplications,
  getAffiliateEarnings,
  getAffiliateLinks,
  getAffiliateMarketplace,
  getSellerAffiliates,
  updateAffiliateApplication,
  updateAffiliateConfig,
} from '@/lib/shop/api/affiliates'
import {useCommerceMutation, useCommerceQuery} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS} from '@/state/trade/queries/keys'
import {useCommercePages} from '@/state/trade/queries/pages'
import {useSureMutation} from '@/state/trade/queries/sure'

const {
  affiliateLinks,
  affiliateEarnings,
  affiliateMarketplace,
  affiliateApplications,
  sellerProducts,
} = COMMERCE_QUERY_KEYS

export const useAffiliateLinksQuery = () =>
  useCommercePages([affiliateLinks], cursor => getAffiliateLinks({cursor, limit: 20}))

/** For a partner who makes a link by hand; the app has no page for it. */
export const useCreateAffiliateLinkMutation = () =>
  useCommerceMutation(createAffiliateLink, [affiliateLinks])

export const useAffiliateEarningsQuery = () =>
  useCommerceQuery([affiliateEarnings], getAffiliateEarnings, {staleTime: 60_000, isOwn: true})

/** Who promotes the seller's products, over so many days. */
export const useSellerAffiliatesQuery = (days = 30, enabled = true) =>
  useCommerceQuery(['commerce-seller-affiliates', days], () => getSellerAffiliates(days), {
    staleTime: 300_000,
    enabled,
    keepsLast: true,
  })

export const useAffiliateMarketplaceQuery = (filters: AffiliateMarketplaceFilters = {}) =>
  useCommerceQuery(
    [affiliateMarketplace, filters.sort, filters.category],
    () => getAffiliateMarketplace({...filters, limit: 50}),
    {staleTime: 120_000},
  )

export const useApplyForAffiliateMutation = () =>
  useCommerceMutation(applyForAffiliate, [affiliateMarketplace, affiliateApplications])

export const useSureApplyForAffiliateMutation = () =>
  useSureMutation(
    useApplyForAffiliateMutation(),
    async ({productId}) =>
      (await getAffiliateMarketplace({limit: 50})).products.some(
        ({id, application}) => id === productId && !!application,
      ),
    [affiliateMarketplace],
  )

export const useAffiliateApplicationsQuery = (status?: string) =>
  useCommerceQuery(
    [affiliateApplications, status],
    () => (status ? getAffiliateApplications({status}) : getAffiliateApplications()),
    {staleTime: 30_000},
  )

export const useUpdateAffiliateApplicationMutation = () =>
  useCommerceMutation(updateAffiliateApplication, [affiliateApplications])

const DECIDED = {approve: 'approved', reject: 'rejected'}

export const useSureUpdateAffiliateApplicationMutation = () =>
  useSureMutation(
    useUpdateAffiliateApplicationMutation(),
    async ({applicationId, action}) =>
      (await getAffiliateApplications({status: DECIDED[action]})).some(
        ({id}) => id === applicationId,
      ),
    [affiliateApplications],
  )

/** For a shop that sets its terms for partners; the app has no page for it. */
export const useUpdateAffiliateConfigMutation = () =>
  useCommerceMutation(updateAffiliateConfig, [sellerProducts])
