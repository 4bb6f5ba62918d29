import {
  type Node as Box,
  Direction,
  Errata,
  loadYoga,
  type MeasureFunction,
  MeasureMode,
  PositionType,
  type Yoga,
} from 'yoga-layout/load'
import type {Any} from '../engine/realm'
import {isOfLayout, styleBox} from './box-style'
import type {Node} from './nodes'
import {roomOf} from './text'
import {moveOf} from './transform'

export interface Frame {
  x: number
  y: number
  width: number
  height: number
}

/** Texts, and what a phone's own view gives its size: nothing inside them is laid out with the rest. */
const isLeaf = ({name}: Node) =>
  name === 'RCTText' || name === 'RCTSelectableText' || name === 'AndroidTextInput'

/** A view that has another place or size than before; its first width before was below 0. */
export interface Moved {
  node: Node
  frame: Frame
  before: Frame
}

interface Laid {
  box: Box
  node?: Node
  children: Laid[]
  frame: Frame
}

let loading: Promise<Yoga> | undefined
/** The library that also the phone lays out with. */
export const loadLayout = () => (loading ??= loadYoga())

function makeBoxes({Config, Node}: Yoga) {
  const config = Config.create()
  config.setUseWebDefaults(false)
  config.setErrata(Errata.All)
  config.setPointScaleFactor(2)
  const plain = Node.create(config)
  return {plain, create: () => Node.create(config)}
}

/** Lays the views out as the phone does, and remembers where each one lies. */
export class Layout {
  private readonly laid = new Map<number, Laid>()
  private readonly parents = new Map<number, number>()
  private readonly overrides = new Map<number, Record<string, Any>>()

  private readonly boxes: ReturnType<typeof makeBoxes>

  constructor(
    yoga: Yoga,
    private readonly window: {width: number; height: number},
  ) {
    this.boxes = makeBoxes(yoga)
  }

  /** Answers with the views that have another place or size than before. */
  lay(roots: Node[]): Moved[] {
    const changed: Moved[] = []
    for (const root of roots) {
      const laid = this.update(root)
      laid.box.calculateLayout(this.window.width, this.window.height, Direction.LTR)
      this.read(laid, changed)
    }
    return changed
  }

  frameOf(tag: number): Frame | undefined {
    return this.laid.get(tag)?.frame
  }

  nodeOf(tag: number) {
    return this.laid.get(tag)?.node
  }

  parentOf(tag: number) {
    return this.parents.get(tag)
  }

  /** Where a view lies in the window, with all that moves it and what lies around it. */
  placeOf(
    tag: number,
    scrolled: (tag: number) => {x: number; y: number},
    isMoved = true,
  ): Frame | undefined {
    const own = this.frameOf(tag)
    if (!own) return
    const place = {x: 0, y: 0, width: own.width, height: own.height}
    for (let at: number | undefined = tag; at !== undefined; at = this.parentOf(at)) {
      const frame = this.frameOf(at)!
      const {x, y, wide, high} = moveOf(isMoved && this.propsOf(this.nodeOf(at)!).transform, frame)
      const [middle, centre] = [frame.width / 2, frame.height / 2]
      place.x = frame.x + middle + (place.x - middle) * wide + x
      place.y = frame.y + centre + (place.y - centre) * high + y
      place.width *= wide
      place.height *= high
      const parent = this.parentOf(at)
      if (parent === undefined) break
      const shift = scrolled(parent)
      place.x -= shift.x
      place.y -= shift.y
    }
    return place
  }

  /** Properties that something besides React has set; tells whether views may lie elsewhere now. */
  animate(tag: number, props: Record<string, Any>) {
    this.overrides.set(tag, {...this.overrides.get(tag), ...props})
    const laid = this.laid.get(tag)
    if (!laid?.node || !Object.keys(props).some(isOfLayout)) return false
    this.style(laid.box, laid.node)
    return true
  }

  /** With what animations have set since. */
  propsOf({tag, props}: Node): Record<string, Any> {
    const set = this.overrides.get(tag)
    return set ? {...props, ...set} : props
  }

  /** Views that are gone would fill the memory of a long run. */
  forget(tag: number) {
    this.laid.get(tag)?.box.free()
    for (const known of [this.laid, this.parents, this.overrides]) known.delete(tag)
  }

  private update(node: Node): Laid {
    let laid = this.laid.get(node.tag)
    if (laid?.node === node) return laid
    if (!laid) {
      laid = {
        box: this.boxes.create(),
        children: [],
        frame: {x: 0, y: 0, width: -1, height: -1},
      }
      this.laid.set(node.tag, laid)
    }
    const {box} = laid
    const before = laid.node
    laid.node = node
    if (before?.props !== node.props) this.style(box, node)
    if (isLeaf(node)) {
      const measure: MeasureFunction = (width, mode) =>
        roomOf(node, mode === MeasureMode.Undefined ? undefined : width)
      box.setMeasureFunc(measure)
      box.markDirty()
      return laid
    }
    this.updateChildren(laid, node)
    return laid
  }

  private updateChildren(laid: Laid, node: Node) {
    const {box} = laid
    const children = node.children.map(child => {
      this.parents.set(child.tag, node.tag)
      return this.update(child)
    })
    if (
      children.length !== laid.children.length ||
      children.some((one, at) => one !== laid.children[at])
    ) {
      for (const child of laid.children) if (child.box.getParent()) box.removeChild(child.box)
      children.forEach((child, at) => {
        child.box.getParent()?.removeChild(child.box)
        box.insertChild(child.box, at)
      })
      laid.children = children
    }
  }

  private style(box: Box, node: Node) {
    box.copyStyle(this.boxes.plain)
    styleBox(box, this.propsOf(node))
    // It covers the window, wherever it stands in the tree.
    if (/^(RCT)?ModalHostView$/.test(node.name)) {
      box.setPositionType(PositionType.Absolute)
      box.setWidth(this.window.width)
      box.setHeight(this.window.height)
    }
  }

  private read(laid: Laid, changed: Moved[]) {
    const {box, node, frame} = laid
    if (!box.hasNewLayout()) return
    box.markLayoutSeen()
    const {left, top, width, height} = box.getComputedLayout()
    const isSame =
      frame.x === left && frame.y === top && frame.width === width && frame.height === height
    if (!isSame) {
      laid.frame = {x: left, y: top, width, height}
      changed.push({node: node!, frame: laid.frame, before: frame})
    }
    for (const child of laid.children) this.read(child, changed)
  }
}
