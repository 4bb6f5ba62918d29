/*
 * Shows a select's items in a dialog and tells the trigger which item belongs to the current
 * value. `Content` stays with the trigger's side: it finds the item and puts it into
 * `ValueTextContext`. `ContentInner` draws the list inside the dialog and hands each item, with
 * the current value, to the caller's `renderItem`.
 */
import {useLingui} from '@lingui/react/macro'
import {type ReactElement, useContext, useLayoutEffect, useState} from 'react'
import * as Dialog from '@/components/Dialog'
import {useReading} from '@/components/kit/reading'
import {atoms as a} from '@/components/theme'
import {SelectContext, useSelectContext, ValueTextContext} from './context'

interface ContentProps<Item> {
  items: Item[]
  /** Gives an item's value, which is its key too. */
  valueExtractor?: (item: Item) => unknown
  /** The list's title. */
  label?: string
  renderItem: (item: Item, index: number, value: unknown) => ReactElement
}

/** So many choices show without a scroll. */
const IN_SIGHT = 5

/**
 * It stands outside the component so that it is the same function on each render; one made anew in
 * the caller's render would run the effect in `Content` again each time.
 */
const ownValue = (item: unknown) => (item as {value: unknown}).value

/** The dialog with every choice. */
export function Content<Item>({valueExtractor = ownValue, ...list}: ContentProps<Item>) {
  const select = useSelectContext()
  const {control, value} = select
  const {items} = list
  const [, show] = useContext(ValueTextContext)
  // It runs here and not in `ContentInner`, so the trigger's words don't depend on the dialog's
  // inside. A layout effect sets them before the screen is painted. The item is wrapped in a
  // function because a state setter would call an item that is itself a function. Where no item
  // matches, the one shown before stays.
  useLayoutEffect(() => {
    const chosen = items.find(item => valueExtractor(item) === value)
    if (chosen !== undefined) show(() => chosen)
  }, [items, value, valueExtractor, show])
  return (
    <Dialog.Outer control={control}>
      <SelectContext.Provider value={select}>
        <ContentInner valueExtractor={valueExtractor} {...list} />
      </SelectContext.Provider>
    </Dialog.Outer>
  )
}

function ContentInner<Item>({
  items,
  valueExtractor,
  label,
  renderItem,
}: ContentProps<Item> & {valueExtractor: (item: Item) => unknown}) {
  const {t} = useLingui()
  const {value} = useSelectContext()
  const reading = useReading()
  // A first height, until the header reports its own.
  const [headerOffset, setHeaderOffset] = useState(61)
  // A long list opens where the choice stands that holds, with a few before it.
  const [start] = useState(() => items.findIndex(item => valueExtractor(item) === value) - 3)
  // With the choice at index 9, `start` is 6 and the list opens there. Index 8 gives 5, which is
  // not above `IN_SIGHT`, and no match gives -4: both open at the top.
  return (
    <>
      <Dialog.FloatingHeader onHeight={setHeaderOffset} style={a.pb_sm}>
        <Dialog.HeaderText style={[a.flex_1, a.px_xl, reading.textStart, a.font_bold, a.text_2xl]}>
          {label ?? t`Choose one`}
        </Dialog.HeaderText>
      </Dialog.FloatingHeader>
      <Dialog.Handle />
      <Dialog.InnerFlatList
        fit
        headerOffset={headerOffset}
        data={items}
        initialScrollIndex={start > IN_SIGHT ? start : undefined}
        keyExtractor={item => String(valueExtractor(item))}
        renderItem={({item, index}) => renderItem(item, index, value)}
      />
    </>
  )
}
