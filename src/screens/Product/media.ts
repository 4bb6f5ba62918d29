/** Products carry the addresses of videos among those of their pictures. */
export const isVideo = (address: string) => /\.(mp4|mov|webm|m3u8)$/i.test(address.split(/[?#]/)[0])
