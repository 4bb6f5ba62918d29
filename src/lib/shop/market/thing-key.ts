/** The bar over the picture on a thing's page. */
export const THING_HEAD = 56
const NARROWEST = 0.25

/** Under this key a card's picture flies to the page of the thing. */
export const thingKey = (kind: 'product' | 'service', id: string) => `market/${kind}/${id}`

/** Where on its page the picture of a card lands: at the very top, in its own shape. */
export const thingHeroRect = (width: number, aspect: number) => ({
  x: 0,
  y: 0,
  width,
  height: Math.round(width / Math.max(aspect, NARROWEST)),
})

/** The photos on the page of a service, of which the next one peeks in. */
export const SERVICE_PHOTO = {width: 360, height: 280}
const SERVICE_HEAD = 54

/** The same for a service: under the page's bar, where its first photo begins the row. */
export const servicePhotoPlace = (width: number, safeTop: number, photos: number) => ({
  y: safeTop + SERVICE_HEAD,
  width: photos > 1 ? SERVICE_PHOTO.width : width,
  height: SERVICE_PHOTO.height,
})
