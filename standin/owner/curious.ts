import type {Phone} from '../phone'
import {all, type Node, textOf} from '../views/nodes'
import {isScrolling, scrollTo} from '../views/scroll'
import {isInReach} from './aim'
import {press} from './touch'

const PAUSE_MS = 90
const MOST_PAUSE_MS = 700
const WAYS = [
  {x: 90, y: 0},
  {x: 0, y: 90},
  {x: -90, y: 0},
  {x: 0, y: 0},
]
/** Whoever presses these is not on that screen any more, or signed out. */
const LEAVES =
  /^(Go )?back$|BackBtn$|^v1Seat-|sign ?out|log ?out|delete.*account|deactivate|open-|restart/i
/** So far a finger takes a list along. */
const PAGE = {x: 300, y: 600}
/** So many presses, one after the other, before they go back to where they began. */
const FAR = 6
const MOST_FIELDS = 6
const MOST_LISTS = 4
const MOST_DRAGS = 8
/** What a page takes the place of has left by then. */
const LEAVES_MS = 2000

const nameOf = (node: Node): string =>
  node.props.testID || node.props.accessibilityLabel || textOf(node).slice(0, 40)
const canPress = ({props}: Node) =>
  props.onClick && props.onResponderGrant && !props.accessibilityState?.disabled

/** Somebody who scrolls, writes, drags and presses whatever a screen has. `open` brings them to it again. */
export class Curious {
  private readonly screen: string
  private readonly dialogs: number
  private home: number
  private readonly felt = new Set<number>()
  private readonly pressed = new Set<string>()
  private way: string[] = []

  constructor(
    private readonly phone: Phone,
    private readonly open: () => Promise<void>,
  ) {
    this.screen = phone.faults.during
    this.home = this.top.tag
    this.dialogs = this.countDialogs()
  }

  async explore(forMs: number) {
    const end = Date.now() + forMs
    for (const list of this.lists()) scrollTo(this.phone.fabric, list, {x: 1e6, y: 1e6})
    await this.rest()
    await this.write()
    this.tell('drag')
    await this.drag(MOST_DRAGS)
    await this.comeBack()
    while (Date.now() < end && (await this.goOn())) {
      if (this.way.length < FAR) continue
      this.way = []
      await this.comeBack()
    }
    await this.comeBack()
  }

  private get top() {
    return this.phone.hand.screen()!
  }

  private tell(what: string) {
    this.phone.faults.during = `${this.screen} > ${what}`
  }

  private rest = () => this.phone.hand.rest(PAUSE_MS, MOST_PAUSE_MS)

  private lists = () => [...all(this.top)].filter(isScrolling).slice(0, MOST_LISTS)

  private countDialogs = () =>
    [...this.phone.fabric.views()].filter(({name}) => name === 'RCTModalHostView').length

  private async comeBack() {
    const isAway = () => this.top.tag !== this.home || this.countDialogs() > this.dialogs
    for (let more = 4; more && isAway(); more--) {
      this.phone.engine.emit('hardwareBackPress')
      await this.rest()
    }
    if (this.top.tag === this.home) return
    await this.open()
    this.home = this.top.tag
  }

  private async write() {
    const fields = [...all(this.top)].filter(
      ({name, props}) => name === 'AndroidTextInput' && props.editable !== false,
    )
    for (const field of fields.slice(0, MOST_FIELDS)) {
      this.tell(`write ${nameOf(field)}`)
      this.phone.fields.type(field, 'Tea 12')
      await this.rest()
    }
  }

  private async drag(most: number) {
    const {fabric, gestures} = this.phone
    const fresh = [...fabric.views()].filter(
      ({name, tag, children}) =>
        name === 'RNGestureHandlerDetector' &&
        !this.felt.has(tag) &&
        children.some(child => isInReach(fabric, child)),
    )
    for (const view of fresh.slice(0, most)) {
      this.felt.add(view.tag)
      for (const way of WAYS) {
        const now = fabric.current(view)
        if (now) await gestures.drag(now, way)
      }
      await this.rest()
    }
  }

  /** Presses what nobody has pressed yet; where there is nothing more, turns the page. */
  private async goOn() {
    const {fabric} = this.phone
    const next = [...fabric.views()].find(
      view =>
        canPress(view) &&
        !this.pressed.has(nameOf(view)) &&
        !LEAVES.test(nameOf(view)) &&
        isInReach(fabric, view),
    )
    if (!next) {
      const wasAtHome = !this.way.length
      this.way = []
      await this.comeBack()
      return !wasAtHome || this.scrollBack()
    }
    this.pressed.add(nameOf(next))
    this.way.push(nameOf(next))
    this.tell(this.way.join(' > '))
    const {tag} = this.top
    const isInPanel = this.isCovered()
    await press(fabric, next, 15)
    await this.rest()
    if (isInPanel && this.top.tag !== tag) await this.checkInFront()
    await this.drag(1)
    return true
  }

  /** What opens beneath the panel in which it was pressed looks like a dead press. */
  private async checkInFront() {
    for (const end = Date.now() + LEAVES_MS; this.isCovered(); await this.rest()) {
      if (Date.now() < end) continue
      this.phone.faults.add('logged', new Error('A page opened beneath what lies over the screens'))
      return
    }
  }

  private isCovered() {
    const {layout} = this.phone.fabric
    for (let at: number | undefined = this.top.tag; at !== undefined; at = layout.parentOf(at))
      if (layout.nodeOf(at)?.props.importantForAccessibility === 'no-hide-descendants') return true
    return false
  }

  /** From the ends of its lists, where they are by now, towards their beginnings. */
  private async scrollBack() {
    const {fabric} = this.phone
    const scrolled = this.lists().flatMap(list => {
      const {x, y} = fabric.scrolled.get(list.tag) ?? {x: 0, y: 0}
      return x || y ? [{list, to: {x: x - PAGE.x, y: y - PAGE.y}}] : []
    })
    for (const {list, to} of scrolled) scrollTo(fabric, list, to)
    await this.rest()
    return scrolled.length > 0
  }
}
