let pages = 0

/** A page that follows the ride itself: it tells the live job more, and sooner. */
export function showsRide(): () => void {
  pages++
  return () => {
    pages--
  }
}

export const isRideShown = () => pages > 0
