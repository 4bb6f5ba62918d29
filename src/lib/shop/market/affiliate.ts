interface Offered {
  affiliateLink?: {isOwn?: boolean; affiliateDid?: string}
}

/** Whether this account earns a share of what is sold; its seller has no such share. */
export const isRecommendedBy = ({affiliateLink}: Offered, did: string | undefined) =>
  !!affiliateLink && !affiliateLink.isOwn && affiliateLink.affiliateDid === did
