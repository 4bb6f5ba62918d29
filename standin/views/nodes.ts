import type {Any} from '../engine/realm'

type Props = Record<string, Any>

/** One view as React made it. It never changes: another version of it takes its place. */
export class Node {
  constructor(
    readonly tag: number,
    readonly name: string,
    readonly root: number,
    readonly props: Props,
    /** React's own record of the view, which it wants back with each event. */
    readonly handle: Any,
    readonly children: Node[] = [],
  ) {}

  with(change: Props | undefined, children: Node[]) {
    const props = change ? {...this.props, ...change} : this.props
    return new Node(this.tag, this.name, this.root, props, this.handle, [...children])
  }
}

/** The text that a view shows, without that of views inside texts. */
export function textOf({name, props, children}: Node): string {
  if (name === 'RCTRawText') return String(props.text ?? '')
  return children.map(textOf).join('')
}

/** The words of a text that stands in a view for other things: a phone draws nothing of them. */
export function lostWordsIn({name, children}: Node): string | undefined {
  if (name.includes('Text')) return
  const lost = children.find(child => child.name === 'RCTRawText')
  return lost && textOf(lost)
}

export function* all(node: Node): Generator<Node> {
  yield node
  for (const child of node.children) yield* all(child)
}
