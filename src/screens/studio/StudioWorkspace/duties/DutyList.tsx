/*
 * Shows the start of a list of duties, with a loader, a retry row or a sentence for nothing where
 * needed. The caller supplies the query state and draws each item.
 */
import {Fragment, type ReactNode} from 'react'
import {View} from 'react-native'
import {LoadError} from '@/components/List/LoadError'
import {Loader} from '@/components/Loader/Loader'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {useDutyInk} from './ink'

const SHOWN = 5

interface Props<Item> {
  items: readonly Item[]
  isLoading: boolean
  /** Some of it is missing. */
  isError: boolean
  refetch: () => Promise<unknown>
  /** Nothing waits. */
  empty: string
  failed: string
  keyOf: (item: Item) => string
  children: (item: Item) => ReactNode
}

/** The first things of one kind that wait. */
export function DutyList<Item>({
  items,
  isLoading,
  isError,
  refetch,
  empty,
  failed,
  keyOf,
  children,
}: Props<Item>) {
  const {quiet} = useDutyInk()
  // The loader stands in only for an empty list; rows already there stay while more is loading.
  if (isLoading && !items.length) {
    return (
      <View style={[a.align_center, a.justify_center, {height: 88}]}>
        <Loader size="md" />
      </View>
    )
  }
  // Six items and an error give five rows with the retry row below. The error is checked before
  // emptiness, so a failed load is not reported as nothing waiting.
  return (
    <View style={a.pt_xs}>
      {items.slice(0, SHOWN).map(item => (
        <Fragment key={keyOf(item)}>{children(item)}</Fragment>
      ))}
      {isError ? (
        <LoadError variant="row" sentence={failed} onRetry={() => void refetch()} />
      ) : (
        !items.length && (
          <Text style={[a.text_center, {fontSize: 13, paddingVertical: 20, color: quiet}]}>
            {empty}
          </Text>
        )
      )}
    </View>
  )
}
