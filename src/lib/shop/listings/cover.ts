/** Listings carry the addresses of videos among those of their pictures. */
export const isVideo = (address: string) => /\.(mp4|mov|webm|m3u8)$/i.test(address.split(/[?#]/)[0])

/** What a list shows of a listing: its first picture that stands still. */
export const coverOf = ({images}: {images?: readonly string[]}) =>
  images?.find(address => !isVideo(address))
