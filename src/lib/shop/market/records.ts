/** A service or a stay as a list gives it. */
export interface ServiceRecord {
  id: string
  title: string
  description?: string
  images?: string[]
  /** Not a number where its seller names a price for each job. */
  price: number
  currency?: string
  durationMinutes?: number | null
  createdAt?: string
  postUri?: string | null
  sellerDid: string
  sellerDisplayName?: string | null
  sellerHandle?: string | null
  sellerAvatar?: string | null
}
