import {useState} from 'react'

export interface Selection {
  isOn: boolean
  /** In the order in which they were chosen. */
  ids: readonly string[]
  begin: () => void
  /** Chooses a row, or no longer. The first one begins the selection. */
  toggle: (id: string) => void
  end: () => void
}

const NONE: readonly string[] = []

/** Some rows of a list, chosen to be changed together. What a search or a filter hides is no longer chosen. */
export function useSelection(shown: readonly string[]): Selection {
  const [isOn, setOn] = useState(false)
  const [chosen, setChosen] = useState(NONE)
  const ids = chosen.filter(id => shown.includes(id))
  if (ids.length < chosen.length) setChosen(ids)
  return {
    isOn,
    ids,
    begin: () => setOn(true),
    toggle: id => {
      setOn(true)
      setChosen(ids.includes(id) ? ids.filter(one => one !== id) : [...ids, id])
    },
    end: () => {
      setOn(false)
      setChosen(NONE)
    },
  }
}
