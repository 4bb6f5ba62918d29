interface Seller {
  sellerHandle?: string | null
  sellerDisplayName?: string | null
  sellerAvatar?: string | null
}

/** A record that tells who sells it, if only because its profile does. */
export const withSeller = <Record extends Seller>(record: Record, seller: Seller): Record => ({
  ...record,
  sellerHandle: record.sellerHandle || seller.sellerHandle,
  sellerDisplayName: record.sellerDisplayName || seller.sellerDisplayName,
  sellerAvatar: record.sellerAvatar || seller.sellerAvatar,
})
