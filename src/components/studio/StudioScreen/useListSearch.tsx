/*
 * Holds whether a list's search is open and what was typed, and hands the caller a button and a
 * field to place. The bar and the inline field get the same callbacks, so either one changes the
 * same query.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Glass} from '@/components/icons/MagnifyingGlass'
import {useBackButton} from '@/state/shell/layers'
import {useRoomSearchInBar} from '@/state/studio/rooms/chrome'
import {useIsOpenInFront} from '@/state/studio/rooms/tab-focus'
import {InlineHeaderSearch} from './InlineHeaderSearch'
import {HeadButton} from './StudioHead'

/** The search of a seller's list. Its field stands in the bar at the foot, or else in the list's head. */
export function useListSearch(placeholder: string) {
  const {t} = useLingui()
  const [isOpen, setOpen] = useState(false)
  const [query, setQuery] = useState('')
  // The query goes too, or a list filtered by it would stay narrowed with no field to show why.
  const close = () => {
    setQuery('')
    setOpen(false)
  }
  const search = {placeholder, onQueryChange: setQuery, onClose: close}
  const isInBar = useRoomSearchInBar({...search, query, open: isOpen})
  useBackButton(close, useIsOpenInFront(isOpen))
  return {
    isOpen,
    query,
    close,
    button: (
      <HeadButton
        icon={Glass}
        label={isOpen ? t`Close the search` : placeholder}
        onPress={isOpen ? close : () => setOpen(true)}
      />
    ),
    field: isOpen && !isInBar ? <InlineHeaderSearch {...search} query={query} /> : undefined,
  }
}
