import type {Fabric} from '../views/fabric'
import type {Fields} from '../views/fields'
import {type Node, textOf} from '../views/nodes'
import {isScrolling, reveal, scrollTo} from '../views/scroll'
import {isInReach} from './aim'
import {press} from './touch'

/** A busy machine takes its time. */
const WAIT_MS = 20_000
const LOOK_MS = 30

/** What one calls a thing by: its testID, its label or its text, or words among these. */
export type Name = string | RegExp

const isText = ({name}: Node) => /^RCT(Selectable)?Text$/.test(name)
const isField = ({name}: Node) => name === 'AndroidTextInput'
const isButton = (node: Node) =>
  (node.props.onClick || node.props.onResponderGrant) && !isScrolling(node)
const isOff = ({props}: Node) => props.accessibilityState?.disabled === true

/** Somebody who looks for things on the phone's screen and touches them. */
export class Hand {
  constructor(
    private readonly fabric: Fabric,
    private readonly fields: Fields,
  ) {}

  /** What goes wrong from now on went wrong by this. */
  private does(what: string) {
    this.fabric.engine.faults.during = what
  }

  /** What lies on top was drawn last. */
  find = (is: (node: Node) => unknown): Node | undefined => [...this.fabric.views()].findLast(is)

  byId = (id: string) => this.find(({props}) => props.testID === id)

  /** A button goes before a text of the same name. */
  named(name: Name, is: (node: Node) => unknown = () => true) {
    const isNamed = (node: Node, isWhole: boolean) => {
      const {testID, accessibilityLabel, placeholder} = node.props
      const words = [testID, accessibilityLabel, placeholder, isWhole && textOf(node)]
      return typeof name === 'string' ? words.includes(name) : name.test(words.join(' '))
    }
    return (
      this.find(node => isButton(node) && isNamed(node, true) && is(node)) ??
      this.find(node => isNamed(node, isText(node)) && is(node))
    )
  }

  /** The screen in front: the last one of the stack in the chosen tab. */
  screen(): Node | undefined {
    let found: Node | undefined
    const look = (node: Node) => {
      if (node.props.display === 'none') return
      if (node.name === 'RNSScreen') {
        if (node.props.activityState === 0) return
        found = node
      }
      node.children.forEach(look)
    }
    this.fabric.roots.forEach(look)
    return found
  }

  /** Every text on the screen. */
  texts = () => [...this.fabric.views()].filter(isText).map(textOf).filter(Boolean)

  async until<Found>(
    look: () => Found | undefined | false | Promise<Found | undefined | false>,
    what: Name = 'it',
    most = WAIT_MS,
  ): Promise<Found> {
    for (const end = Date.now() + most; Date.now() < end; ) {
      const found = await look()
      if (found) return found
      await new Promise(done => setTimeout(done, LOOK_MS))
    }
    throw new Error(`${what} did not come. There is: ${this.texts().slice(-40).join(' | ')}`)
  }

  see = (name: Name, most?: number) => this.until(() => this.named(name), name, most)

  gone = (name: Name, most?: number) =>
    this.until(() => !this.named(name), `The end of ${name}`, most)

  /** Presses, and waits for what comes of it. */
  async press(name: Name, options: {isHasty?: boolean; heldMs?: number} = {}) {
    this.does(`press ${name}`)
    await this.touch(name, options)
    await this.rest()
  }

  /** Presses as soon as a finger reaches it, and once more at once where the finger is hasty. */
  async touch(name: Name, {isHasty = false, heldMs = 25, most = WAIT_MS} = {}) {
    const node = await this.until(
      () => this.inReach(name),
      this.named(name) ? `A finger’s way to ${name}` : name,
      most,
    )
    await press(this.fabric, node, heldMs)
    const again = isHasty && this.fabric.current(node)
    // What is on its way out by then takes no touch.
    if (again && isInReach(this.fabric, again)) await press(this.fabric, again, heldMs)
  }

  private inReach(name: Name) {
    const isThere = (node: Node) => !isField(node) && isInReach(this.fabric, node)
    // Another tab can have one of the same name.
    const node = this.named(name, isThere) ?? this.named(name, one => !isField(one))
    if (!node || isOff(node)) return
    if (isInReach(this.fabric, node)) return node
    reveal(this.fabric, node)
  }

  /** Turns a list to its end, as far as that is known. */
  async scroll(name: Name) {
    const list = await this.until(() => this.named(name, isScrolling), name)
    scrollTo(this.fabric, list, {x: 1e6, y: 1e6})
    await this.rest()
  }

  async write(name: Name, text: string) {
    const field = await this.until(() => this.named(name, isField), name)
    this.does(`write ${name}`)
    this.fields.type(field, text)
    await this.rest()
  }

  /** Presses the keyboard's own button. */
  async submit(name: Name) {
    this.fields.submit(await this.until(() => this.named(name, isField), name))
    await this.rest()
  }

  /** Waits until nothing new has been drawn for a moment. */
  async rest(still = 300, most = 3000) {
    const end = Date.now() + most
    for (let {drawn} = this.fabric, since = Date.now(); Date.now() < end; ) {
      await new Promise(done => setTimeout(done, LOOK_MS))
      if (this.fabric.drawn !== drawn) {
        drawn = this.fabric.drawn
        since = Date.now()
      } else if (Date.now() - since > still) return true
    }
    return false
  }
}
