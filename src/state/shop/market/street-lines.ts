import type {MessageDescriptor} from '@lingui/core'
import {msg, plural} from '@lingui/core/macro'
import type {FoodStore} from '@/lib/food/api/records'
import {isOpenNow} from '@/lib/food/kitchen'
import type {MarketThing, ThingRibbon} from '@/lib/shop/market/things'
import type {Street} from '@/state/shop/market/street'

/** One line of news from the street. */
export interface StreetLine {
  key: string
  text: string
  onPress?: () => void
}

interface Means {
  translate: (message: MessageDescriptor) => string
  open: (thing: MarketThing) => void
  openKitchen: (kitchen: FoodStore) => void
}

export function streetLines(
  {stalls, kitchens, things}: Street,
  {translate, open, openKitchen}: Means,
): StreetLine[] {
  const lines: StreetLine[] = []
  const openStalls = stalls.filter(({openNow}) => openNow).length
  if (openStalls) {
    const text = translate(
      msg`${plural(openStalls, {one: '# shop is open now', other: '# shops are open now'})}`,
    )
    lines.push({key: 'open', text})
  }

  const kitchen = kitchens.find(
    one => isOpenNow(one) && one.eta_minutes && one.delivers_here !== false,
  )
  if (kitchen) {
    const {name} = kitchen
    const minutes = kitchen.eta_minutes ?? 0
    lines.push({
      key: `k:${kitchen.handle}`,
      text: translate(
        msg`${plural(minutes, {one: `${name} delivers in # minute`, other: `${name} delivers in # minutes`})}`,
      ),
      onPress: () => openKitchen(kitchen),
    })
  }

  const tell = (
    kind: ThingRibbon['kind'],
    textOf: (thing: MarketThing, value: number) => string,
  ) => {
    const thing = things.find(({ribbon}) => ribbon?.kind === kind)
    const {ribbon} = thing ?? {}
    if (!thing || !ribbon) return
    const text = textOf(thing, 'value' in ribbon ? ribbon.value : 0)
    lines.push({key: thing.key, text, onPress: () => open(thing)})
  }
  tell('off', ({title, seller: {name}}, value) =>
    translate(msg`${title} costs ${value}% less at ${name}`),
  )
  tell('new', ({title, seller: {name}}) => translate(msg`New at ${name}: ${title}`))
  tell('left', ({title, seller: {name}}, value) =>
    translate(
      msg`${plural(value, {one: 'Only # left', other: 'Only # left'})} at ${name}: ${title}`,
    ),
  )
  return lines
}
