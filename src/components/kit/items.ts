import {Children, Fragment, isValidElement, type ReactNode} from 'react'

export interface ListedItem {
  key: string
  node: ReactNode
}

/** The items among the children, in order. Fragments are none: their children stand in their place. */
export function itemsOf(children: ReactNode, prefix = ''): ListedItem[] {
  return Children.toArray(children).flatMap((node, index) => {
    const key = prefix + ((isValidElement(node) && node.key) || index)
    if (isValidElement<{children?: ReactNode}>(node) && node.type === Fragment)
      return itemsOf(node.props.children, `${key}/`)
    return [{key, node}]
  })
}
