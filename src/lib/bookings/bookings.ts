/** A visit or a stay that somebody has booked. */
export interface Booking {
  id: string
  status: string
  startsAt: string
  endsAt?: string
  serviceTitle?: string
  sellerDid?: string
}

/** Past is what has ended: soon comes first, and what is long ago comes last. */
export function groupMyBookings(bookings: readonly Booking[], now = Date.now()) {
  const startOf = ({startsAt}: Booking) => Date.parse(startsAt)
  const isUpcoming = (booking: Booking) => Date.parse(booking.endsAt ?? booking.startsAt) > now
  const inOrder = [...bookings].sort((a, b) => startOf(a) - startOf(b))
  return {
    upcoming: inOrder.filter(isUpcoming),
    past: inOrder.filter(booking => !isUpcoming(booking)).reverse(),
  }
}
