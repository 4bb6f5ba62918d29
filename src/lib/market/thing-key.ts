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
