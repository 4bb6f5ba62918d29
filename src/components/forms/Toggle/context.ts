import {createContext, useContext} from 'react'

export interface ToggleGroup {
  type: 'checkbox' | 'radio'
  values: readonly string[]
  disabled: boolean
  maxSelectionsReached: boolean
  setFieldValue: (field: {name: string; value: boolean}) => void
}

export const ToggleGroupContext = createContext<ToggleGroup>({
  type: 'checkbox',
  values: [],
  disabled: false,
  maxSelectionsReached: false,
  setFieldValue: () => {},
})
ToggleGroupContext.displayName = 'ToggleGroupContext'

export interface ToggleItem {
  name: string
  selected: boolean
  disabled: boolean
  isInvalid: boolean
  hovered: boolean
  pressed: boolean
  focused: boolean
}

export const ToggleItemContext = createContext<ToggleItem>({
  name: '',
  selected: false,
  disabled: false,
  isInvalid: false,
  hovered: false,
  pressed: false,
  focused: false,
})
ToggleItemContext.displayName = 'ToggleItemContext'

export const useItemContext = () => useContext(ToggleItemContext)
