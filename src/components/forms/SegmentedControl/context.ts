import {createContext, useContext} from 'react'

export interface Position {
  x: number
  width: number
}

export interface RootContextValue {
  type: 'radio' | 'tabs'
  size: 'small' | 'large'
  selectedValue: unknown
  /** Where the thumb sits; null until an item has said so. */
  selectedPosition: Position | null
  onSelectValue: (value: unknown, position?: Position) => void
  updatePosition: (position: Position) => void
}

export const RootContext = createContext<RootContextValue | null>(null)
RootContext.displayName = 'SegmentedControlContext'

export function useRoot() {
  const root = useContext(RootContext)
  if (!root) throw new Error('SegmentedControl.Item must be used within a SegmentedControl.Root')
  return root
}

interface ItemState {
  active: boolean
  hovered: boolean
  pressed: boolean
  focused: boolean
}

export const ItemContext = createContext<ItemState | null>(null)
ItemContext.displayName = 'SegmentedControlItemContext'
