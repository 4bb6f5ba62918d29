import {createContext, useContext} from 'react'
import type {DialogControl} from '@/components/Dialog'

/** Any value that can be compared by `===`. */
interface SelectState {
  control: DialogControl
  // biome-ignore lint/suspicious/noExplicitAny: the pieces of a select don't know its values' type
  value?: any
  // biome-ignore lint/suspicious/noExplicitAny: as above
  onValueChange?: (value: any) => void
  disabled?: boolean
}

export const SelectContext = createContext<SelectState | null>(null)
SelectContext.displayName = 'SelectContext'

export function useSelectContext(): SelectState {
  const select = useContext(SelectContext)
  if (!select) throw new Error('Select components must must be used within a Select.Root')
  return select
}

/** The item that the trigger shows, and its setter. */
export const ValueTextContext = createContext<[unknown, (item: unknown) => void]>([
  undefined,
  () => {},
])
ValueTextContext.displayName = 'ValueTextContext'

export const SelectItemContext = createContext({
  selected: false,
  hovered: false,
  focused: false,
  pressed: false,
})
SelectItemContext.displayName = 'SelectItemContext'

export const useItemContext = () => useContext(SelectItemContext)
