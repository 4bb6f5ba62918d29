/*
 * Keeps a graph of animated nodes and turns it into props for views. create and connect only
 * record the graph; set and moves also run apply, which works out each bound props node through
 * get, down to the plain values. The fabric hears of a view only when its result differs from the
 * last one sent. Nothing in between is stored, so get walks the graph afresh each time.
 */
import type {Any} from '../engine/realm'
import type {Fabric} from '../views/fabric'

const COMBINED: Record<string, (one: number, other: number) => number> = {
  addition: (one, other) => one + other,
  subtraction: (one, other) => one - other,
  multiplication: (one, other) => one * other,
  division: (one, other) => one / other,
}

/** Where a value stands between the two ends that it lies between. Colours and angles keep to the nearer end. */
function interpolate(value: number, {inputRange, outputRange, ...config}: Any) {
  const ends: number[] = [...inputRange]
  const clamped = Math.min(
    Math.max(value, config.extrapolateLeft === 'clamp' ? ends[0] : Number.NEGATIVE_INFINITY),
    config.extrapolateRight === 'clamp' ? ends.at(-1)! : Number.POSITIVE_INFINITY,
  )
  // Picks the first stretch whose upper end reaches the value, or the last stretch beyond them
  // all, so values outside go on along the outer stretch unless clamped. With input 0 to 100 and
  // output 0 to 50, 120 has a share of 1.2 and gives 60.
  const next = ends.findIndex((end, at) => at > 0 && clamped <= end)
  const at = next < 0 ? ends.length - 1 : next
  // Two equal ends would divide by zero; the 1 prevents that.
  const share = (clamped - ends[at - 1]) / (ends[at] - ends[at - 1] || 1)
  const [from, to] = [outputRange[at - 1], outputRange[at]]
  if (typeof from !== 'number') return share < 0.5 ? from : to
  return from + (to - from) * share
}

/** The values of React Native's own animations, and the views that they move. */
export class AnimatedValues {
  private readonly nodes = new Map<number, Any>()
  /**
   * From child to its one parent, so a later connect replaces an earlier one. Only interpolations
   * read it; the other kinds name their inputs in their config.
   */
  private readonly parents = new Map<number, number>()
  private readonly views = new Map<number, {tag: number; last: string}>()

  constructor(private readonly fabric: Fabric) {}

  create(tag: number, config: Any) {
    // A copy, because set writes the value into it. Creating a tag again replaces the node whole,
    // with the value it had.
    this.nodes.set(tag, {...config})
  }

  drop(tag: number) {
    for (const known of [this.nodes, this.parents, this.views]) known.delete(tag)
  }

  connect(parent: number, child: number) {
    this.parents.set(child, parent)
  }

  moves(props: number, view: number) {
    this.views.set(props, {tag: view, last: ''})
    this.apply()
  }

  set(tag: number, value: number) {
    const node = this.nodes.get(tag)
    if (node) node.value = value
    this.apply()
  }

  /**
   * An arrow function, so that it can be passed to map without losing this. An unknown tag counts
   * as 0.
   */
  get = (tag: number): Any => {
    const node = this.nodes.get(tag)
    if (!node) return 0
    const {type} = node
    if (type === 'value') return (node.value ?? 0) + (node.offset ?? 0)
    if (type === 'interpolation') return interpolate(this.get(this.parents.get(tag)!), node)
    // Works from left to right: a subtraction of 10, 3 and 2 gives 5.
    if (type in COMBINED) return [...node.input].map(this.get).reduce(COMBINED[type])
    if (type === 'transform') {
      return [...node.transforms].map(({property, nodeTag, value}) => ({
        [property]: nodeTag === undefined ? value : this.get(nodeTag),
      }))
    }
    // Nodes of the remaining types keep, under their own type name, a table from prop name to node
    // tag.
    const parts = Object.entries(node[type] ?? {}) as [string, number][]
    return Object.fromEntries(parts.map(([name, part]) => [name, this.get(part)]))
  }

  private apply() {
    for (const [props, view] of this.views) {
      const {style, ...others} = this.get(props)
      // The style is flattened into the props and wins where both have the same name.
      const all = {...others, ...style}
      const now = JSON.stringify(all)
      if (now === view.last) continue
      view.last = now
      this.fabric.animate(view.tag, all)
    }
  }
}
