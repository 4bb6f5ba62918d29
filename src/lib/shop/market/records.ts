/** A service or a stay as a list gives it. */
export interface ServiceRecord {
  id: string
  title: string
  description?: string
  images?: string[]
  /** There is none where its seller names it for each job. */
  price: number | null
  currency?: string
  durationMinutes?: number | null
  createdAt?: string
  postUri?: string | null
  sellerDid: string
  sellerDisplayName?: string | null
  sellerHandle?: string | null
  sellerAvatar?: string | null
  /** The shop that it belongs to. */
  sellerName?: string
}
