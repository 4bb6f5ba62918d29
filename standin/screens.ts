import {isInReach} from './owner/aim'
import type {Phone} from './phone'

const LIST = 'routeList'
const SOON_MS = 5000

/** The app's own list of its screens, from which each of them can be opened. Internal builds have it. */
export class ScreenList {
  constructor(private readonly phone: Phone) {}

  async names() {
    await this.show()
    const ids = [...this.phone.fabric.views()].map(({props}) => String(props.testID))
    const names = new Set(ids.flatMap(id => /^open-(.+)/.exec(id)?.[1] ?? []))
    // It is what stands in front.
    names.delete('RouteList')
    return [...names]
  }

  async open(name: string) {
    const {hand} = this.phone
    await this.show()
    const press = () => hand.touch(`open-${name}`, {most: SOON_MS})
    await press().catch(async () => {
      // The page before came only after it was left, and lies over the list.
      await this.leave()
      await this.show()
      await press()
    })
    await hand.until(() => !this.isInFront(), `The screen ${name}`)
    await hand.rest(200, 2000)
  }

  async leave() {
    this.phone.engine.emit('hardwareBackPress')
    await this.phone.hand.rest(100, 1000)
  }

  /** Some pages lie over the screen, and are none of its stack. */
  private isInFront = () => {
    const {hand, fabric} = this.phone
    const list = hand.byId(LIST)
    return list !== undefined && isInReach(fabric, list)
  }

  private async show() {
    const {hand, engine} = this.phone
    if (this.isInFront()) return
    engine.emit('url', {url: 'mirvak://internal/screens'})
    await hand.until(this.isInFront, 'The list of screens')
    await hand.rest(100, 1500)
  }
}
