/*
 * Stands in for the native side of React Native's renderer. React builds Node objects through the
 * functions of making, holding each by an opaque ref, and hands a finished tree to completeRoot.
 * The tree is then laid out and becomes the mounted one at once, while layout events and the
 * behaviours of views are queued with engine.later. Measuring reads the mounted tree and the
 * layout by tag, so an old ref still finds the newest place of its view. Changes made without
 * React go through animate, which queues a layout pass of its own.
 */
import type {Engine} from '../engine/engine'
import {nativeState} from '../engine/native-state'
import type {Any} from '../engine/realm'
import {faultsOf, type ViewSpecs} from '../specs/views'
import {type Frame, Layout, type Moved} from './layout'
import {all, lostWordsIn, Node, textOf} from './nodes'

export const WINDOW = {width: 390, height: 844}

/** What a view of the phone does by itself: it tells of things, and it takes commands. */
export interface Behaviour {
  mounted?(node: Node): void
  updated?(node: Node, before: Node): void
  /**
   * Runs while the layout and the scroll position of the view are still known; both are dropped
   * right after it.
   */
  removed?(node: Node): void
  command?(node: Node, name: string, args: Any[]): void
}

/** Keeps the tree of views, as React Native's renderer does. */
export class Fabric {
  readonly layout: Layout
  readonly behaviours = new Map<string, Behaviour>()
  /** How far a view is scrolled. */
  readonly scrolled = new Map<number, {x: number; y: number}>()
  /**
   * The top views of each root, as last handed over.
   */
  private readonly shown = new Map<number, Node[]>()
  /**
   * The newest version of each view by its tag. The map is replaced whole and not altered, so work
   * already queued can still compare the old one with the new.
   */
  private mounted = new Map<number, Node>()
  private handler?: (handle: Any, type: string, event: Any) => void
  private readonly refs = new WeakMap<Node, Any>()
  /**
   * True while a layout pass asked for by animate is queued.
   */
  private isMoving = false
  /** How often React has handed over a new tree. */
  drawn = 0
  /** Hears of events before React does. */
  onChange?: {
    mounted(node: Node): void
    removed(node: Node): void
    moved(node: Node, before: Frame, now: Frame): void
  }
  onEvent?: (node: Node, type: string, event: Record<string, unknown>) => void
  /**
   * React reads this through unstable_getCurrentEventPriority: 2 during an urgent event, otherwise
   * 16.
   */
  private priority = 16

  private readonly told = new Set<string>()

  constructor(
    readonly engine: Engine,
    private readonly specs: ViewSpecs,
    yoga: ConstructorParameters<typeof Layout>[0],
  ) {
    this.layout = new Layout(yoga, WINDOW)
    engine.define({nativeFabricUIManager: this.manager()})
    engine.define({__nativeComponentRegistry__hasComponent: () => true})
  }

  get roots() {
    return [...this.shown.values()].flat()
  }

  *views() {
    for (const root of this.roots) yield* all(root)
  }

  /** Tells the app of something that happened to a view. */
  tell(
    node: Node | undefined,
    type: string,
    event: Record<string, unknown> = {},
    isUrgent = false,
  ) {
    this.engine.guard(() => {
      // Events that come before React has registered its handler are dropped.
      if (!node || !this.handler) return
      this.priority = isUrgent ? 2 : 16
      // The event is spread last, so a target or timeStamp of its own replaces the one given here.
      const whole = {target: node.tag, timeStamp: performance.now(), ...event}
      try {
        this.onEvent?.(node, type, whole)
        this.handler(node.handle, type, this.engine.realm.give(whole))
      } finally {
        // Reset even if a listener throws, or later updates would still count as urgent.
        this.priority = 16
      }
    })
  }

  /** React holds a view by an object that tells it nothing. */
  private ref(node: Node) {
    // The same node has to give the same ref each time. The map is weak, so its entries don't keep
    // old versions of a view alive.
    let ref = this.refs.get(node)
    if (!ref) {
      ref = new this.engine.global.Object()
      nativeState.set(ref, node)
      this.refs.set(node, ref)
    }
    return ref
  }

  nodeIn(ref: Any): Node {
    const node = ref && nativeState.get(ref)
    if (!(node instanceof Node)) throw new Error('The value is no shadow node')
    return node
  }

  /** The newest version of a view that is still there. */
  current(node: Node) {
    return this.mounted.get(node.tag)
  }

  /** Where a view lies in the window; without `isMoved`, as if nothing were transformed or scrolled. */
  placeOf(node: Node, isMoved = true) {
    // A view can be gone from the tree while the layout still remembers it, until the queued
    // clean-up has run.
    if (!this.mounted.has(node.tag)) return
    const scrolled = (tag: number) => (isMoved && this.scrolled.get(tag)) || {x: 0, y: 0}
    return this.layout.placeOf(node.tag, scrolled, isMoved)
  }

  private complete(root: number, views: Node[]) {
    // This has to come before the layout pass, because roots is read from shown.
    this.shown.set(root, views)
    this.drawn++
    // Laying out right away lets a measurement just after completeRoot find the new places.
    const changed = this.layout.lay(this.roots)
    const before = this.mounted
    const now = new Map<number, Node>()
    for (const view of this.views()) {
      now.set(view.tag, view)
      const words = lostWordsIn(view)
      if (words !== undefined) this.note(`"${words}" stands outside a Text`, view.handle)
    }
    this.mounted = now
    // First come the layout events, then views that are new or changed, and at last those that are
    // gone.
    this.engine.later(() => {
      this.tellLayout(changed)
      for (const [tag, node] of now) {
        const behaviour = this.behaviours.get(node.name)
        const old = before.get(tag)
        if (!old) this.onChange?.mounted(node)
        // A clone that only has new children keeps its props object, so it doesn't count as
        // updated.
        if (!old) behaviour?.mounted?.(node)
        else if (old.props !== node.props) behaviour?.updated?.(node, old)
      }
      for (const [tag, node] of before) {
        if (now.has(tag)) continue
        this.onChange?.removed(node)
        this.behaviours.get(node.name)?.removed?.(node)
        this.scrolled.delete(tag)
        this.layout.forget(tag)
      }
    })
  }

  private tellLayout(changed: Moved[]) {
    for (const {node, frame, before} of changed) {
      // A view laid out for the first time has a former width of -1: it hasn't moved, but onLayout
      // is still told.
      if (before.width >= 0) this.onChange?.moved(node, before, frame)
      if (node.props.onLayout) this.tell(node, 'topLayout', {layout: {...frame}})
    }
  }

  /** The phone does what a view is told before it takes the view away. */
  command(node: Node, name: string, args: Any) {
    // Looked up now and not in the queued work, so a command still reaches a view that the next
    // tree leaves out. For a view that is already gone it is dropped.
    const view = this.current(node)
    if (view)
      this.engine.later(() =>
        this.behaviours.get(view.name)?.command?.(view, name, [...(args ?? [])]),
      )
  }

  private manager() {
    return {
      ...this.making(),
      ...this.measuring(),
      unstable_DefaultEventPriority: 16,
      unstable_DiscreteEventPriority: 2,
      unstable_ContinuousEventPriority: 4,
      unstable_IdleEventPriority: 32,
      unstable_getCurrentEventPriority: () => this.priority,
      registerEventHandler: (handler: Any) => {
        this.handler = handler
      },
      dispatchCommand: (ref: Any, name: string, args: Any) =>
        this.command(this.nodeIn(ref), name, args),
      setNativeProps: (ref: Any, props: Any) => this.animate(this.nodeIn(ref).tag, props),
      configureNextLayoutAnimation: (_config: Any, done: Any) => this.engine.later(() => done?.()),
      sendAccessibilityEvent: () => undefined,
      setIsJSResponder: () => undefined,
    }
  }

  /** A tree is made anew where it changes, and then handed over whole. */
  private making() {
    const of = (ref: Any) => this.nodeIn(ref)
    // Inside this method the name hides the imported generator: here it turns a set of refs into
    // nodes, and a missing set into an empty list.
    const all = (set: Any): Node[] => (set ? [...set].map(of) : [])
    return {
      createNode: (tag: number, name: string, root: number, props: Any, handle: Any) => {
        this.check(name, props, handle)
        return this.ref(new Node(tag, name, root, {...props}, handle))
      },
      // Passing undefined keeps the very same props object, which complete relies on to tell
      // updates from mere clones. The list of children is copied, so appending to the clone leaves
      // the original as it was.
      cloneNode: (ref: Any) => this.ref(of(ref).with(undefined, of(ref).children)),
      cloneNodeWithNewChildren: (ref: Any, children?: Any) =>
        this.ref(of(ref).with(undefined, all(children))),
      cloneNodeWithNewProps: (ref: Any, props: Any) => {
        this.check(of(ref).name, props, of(ref).handle)
        return this.ref(of(ref).with(props, of(ref).children))
      },
      cloneNodeWithNewChildrenAndProps: (ref: Any, ...rest: Any[]) => {
        this.check(of(ref).name, rest.at(-1), of(ref).handle)
        // The props come last and the children may be left out: one argument after the ref means
        // props and no children, two mean children and then props.
        return this.ref(of(ref).with(rest.at(-1), all(rest.length > 1 ? rest[0] : undefined)))
      },
      // This alters the node in place, so it belongs before the tree is handed over: the layout
      // passes over a node object it has already seen.
      appendChild: (parent: Any, child: Any) => void of(parent).children.push(of(child)),
      createChildSet: () => new this.engine.global.Array(),
      appendChildToSet: (set: Any, child: Any) => void set.push(child),
      completeRoot: (root: number, set: Any) => this.complete(root, all(set)),
    }
  }

  private measuring() {
    const NONE = {x: 0, y: 0, width: 0, height: 0}
    const place = (node: Node) => this.placeOf(node) ?? NONE
    const plain = (node: Node) => this.placeOf(node, false) ?? NONE
    const of = (ref: Any) => this.nodeIn(ref)
    return {
      measure: (ref: Any, done: Any) => {
        const {x, y, width, height} = place(of(ref))
        // The first two numbers are the place within the parent, the last two the place in the
        // window; the size includes transforms.
        const own = this.layout.frameOf(of(ref).tag)
        done(own?.x ?? 0, own?.y ?? 0, width, height, x, y)
      },
      measureInWindow: (ref: Any, done: Any) => {
        const {x, y, width, height} = place(of(ref))
        done(x, y, width, height)
      },
      measureLayout: (ref: Any, other: Any, fail: Any, done: Any) => {
        if (!this.current(of(ref)) || !this.current(of(other))) return fail()
        // Both places leave out transforms and scrolling. A view at 30, 120 measured against one
        // at 10, 100 gives 20, 20.
        const [one, from] = [plain(of(ref)), plain(of(other))]
        done(one.x - from.x, one.y - from.y, one.width, one.height)
      },
      getBoundingClientRect: (ref: Any) => {
        const {x, y, width, height} = place(of(ref))
        return [x, y, width, height]
      },
      getRelativeLayoutMetrics: (ref: Any, other: Any) => {
        // A view that isn't mounted counts as an empty frame at 0, 0; unlike measureLayout, this
        // has no way to report failure.
        const [one, from] = [plain(of(ref)), plain(of(other))]
        return {left: one.x - from.x, top: one.y - from.y, width: one.width, height: one.height}
      },
      findNodeAtPoint: (_ref: Any, _x: number, _y: number, done: Any) => done(null),
      findShadowNodeByTag_DEPRECATED: (tag: number) => {
        const node = this.mounted.get(tag)
        return node ? this.ref(node) : null
      },
      compareDocumentPosition: (ref: Any, other: Any) => this.compare(of(ref), of(other)),
    }
  }

  /** Properties that change without React. */
  animate(tag: number, props: Record<string, Any>) {
    this.checkStyle(tag, props)
    // The layout keeps the properties in any case, but a pass is needed only if one of them bears
    // on the layout of a known view. Several calls before the queued work runs share one pass.
    if (!this.layout.animate(tag, props) || this.isMoving) return
    this.isMoving = true
    this.engine.later(() => {
      // Cleared before the events are told, so a listener that animates again gets another pass.
      this.isMoving = false
      this.tellLayout(this.layout.lay(this.roots))
    })
  }

  checkStyle(tag: number, props: Record<string, Any>) {
    const node = this.mounted.get(tag)
    if (node) this.check(node.name, props, node.handle)
  }

  /** Notes what the phone would end the app at. */
  private check(view: string, props: Any, handle: Any) {
    for (const message of faultsOf(this.specs, view, props ?? {})) this.note(message, handle)
  }

  /** A fault of the app's views, once for each component that hands it over. */
  private note(message: string, handle: Any) {
    const stack = componentsOf(handle)
    // Digits are taken out, so messages that differ only in a number count as one fault, as long
    // as the three innermost components are the same.
    const id = `${message.replace(/\d+/g, '')} ${stack.slice(0, 3)}`
    if (this.told.has(id)) return
    this.told.add(id)
    this.engine.faults.add('native', {message, stack: ''}).stack.push(...stack)
  }

  /**
   * Lists the tags of the parents by recursion, the nearest first and the root last; a root gives
   * an empty list.
   */
  private above(tag: number): number[] {
    const parent = this.layout.parentOf(tag)
    return parent === undefined ? [] : [parent, ...this.above(parent)]
  }

  private compare(node: Node, other: Node) {
    if (node.tag === other.tag) return 0
    if (!this.mounted.has(node.tag) || !this.mounted.has(other.tag)) return 1
    // These are the bits of the DOM's compareDocumentPosition: 20 is 16 for contained by plus 4
    // for following, and 10 is 8 for contains plus 2 for preceding.
    if (this.above(other.tag).includes(node.tag)) return 20
    if (this.above(node.tag).includes(other.tag)) return 10
    return 4
  }

  /** What React Native's elements ask of the tree. */
  elements() {
    const of = (ref: Any) => this.nodeIn(ref)
    const size = (ref: Any) => {
      const frame = this.layout.frameOf(of(ref).tag)
      return [frame?.width ?? 0, frame?.height ?? 0]
    }
    const {measure, measureInWindow, measureLayout, getBoundingClientRect} = this.measuring()
    return {
      compareDocumentPosition: (ref: Any, other: Any) => this.compare(of(ref), of(other)),
      // Children are answered as React's own handles, not as refs, and a view that is gone has
      // none.
      getChildNodes: (ref: Any) => this.current(of(ref))?.children.map(({handle}) => handle) ?? [],
      getElementById: () => null,
      getParentNode: (ref: Any) =>
        this.mounted.get(this.layout.parentOf(of(ref).tag) ?? -1)?.handle ?? null,
      isConnected: (ref: Any) => this.mounted.has(of(ref).tag),
      getBorderWidth: () => [0, 0, 0, 0],
      getInnerSize: size,
      getScrollPosition: (ref: Any) => {
        const {x, y} = this.scrolled.get(of(ref).tag) ?? {x: 0, y: 0}
        return [x, y]
      },
      getScrollSize: size,
      getTagName: (ref: Any) => `RN:${of(ref).name}`,
      // Once the view is gone, the version that the ref holds still gives its text.
      getTextContent: (ref: Any) => textOf(this.current(of(ref)) ?? of(ref)),
      hasPointerCapture: () => false,
      releasePointerCapture: () => undefined,
      setPointerCapture: () => undefined,
      getOffset: (ref: Any) => {
        const frame = this.layout.frameOf(of(ref).tag)
        // The top comes before the left here, the other way round from measure.
        return [null, frame?.y ?? 0, frame?.x ?? 0]
      },
      linkRootNode: () => null,
      measure,
      measureInWindow,
      measureLayout,
      getBoundingClientRect,
      setNativeProps: (ref: Any, props: Any) => this.animate(of(ref).tag, props),
    }
  }
}

/** The components around a view, the innermost first. */
function componentsOf(handle: Any) {
  const names: string[] = []
  for (let fiber = handle; fiber && names.length < 8; fiber = fiber.return) {
    // A forwardRef component keeps its function in render and a memo one in type. Native views
    // have a string as their type and are passed over.
    const type = fiber.type?.render ?? fiber.type?.type ?? fiber.type
    const name = typeof type === 'function' && (type.displayName || type.name)
    if (name) names.push(name)
  }
  return names
}
