import type {CommerceProduct} from '@/lib/api/mirvak/commerce/types'

/** Whether this account earns a share of what the product sells; its seller has no such share. */
export const isRecommendedBy = (
  {affiliateLink}: Pick<CommerceProduct, 'affiliateLink'>,
  did: string | undefined,
) => !!affiliateLink && !affiliateLink.isOwn && affiliateLink.affiliateDid === did
