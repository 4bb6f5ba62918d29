import {Children, Fragment, isValidElement, type ReactNode} from 'react'

export interface SurfaceItem {
  key: string
  node: ReactNode
}

/** The rows of a surface in order. Fragments are no rows: their children stand in their place. */
export function itemsOf(children: ReactNode, prefix = ''): SurfaceItem[] {
  return Children.toArray(children).flatMap((node, index) => {
    const key = prefix + ((isValidElement(node) && node.key) || index)
    if (isValidElement<{children?: ReactNode}>(node) && node.type === Fragment)
      return itemsOf(node.props.children, `${key}/`)
    return [{key, node}]
  })
}

/** The rows with a line above them: all that are seen but the first. */
export function linesAbove(items: SurfaceItem[], blank: ReadonlySet<string>): Set<string> {
  const seen = items.filter(({key}) => !blank.has(key))
  return new Set(seen.slice(1).map(({key}) => key))
}
