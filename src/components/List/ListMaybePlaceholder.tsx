import {useLingui} from '@lingui/react/macro'
import {memo} from 'react'
import {View} from 'react-native'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Glass} from '@/components/icons/MagnifyingGlass'
import type {IconComponent} from '@/components/icons/template'
import {Loader} from '@/components/Loader/Loader'
import {Empty} from '@/components/notes/Empty'
import {atoms as a} from '@/components/theme'
import {Error as LoadError} from './Error'
import {CenteredView} from './views'

interface Props {
  isLoading?: boolean
  isError?: boolean
  errorMessage?: string
  emptyMessage?: string
  emptyIcon?: IconComponent
  /** "results" for a search that found nothing. */
  emptyType?: 'page' | 'results'
  onRetry?: () => unknown
}

/** Stands in for a list that has no items yet, or none at all. */
export const ListMaybePlaceholder = memo(function ListMaybePlaceholder(props: Props) {
  return (
    <CenteredView style={[a.flex_1, a.w_full]}>
      <State {...props} />
    </CenteredView>
  )
})

function State({
  isLoading,
  isError,
  errorMessage,
  emptyMessage,
  emptyIcon,
  emptyType,
  onRetry,
}: Props) {
  const {t} = useLingui()
  if (isLoading) {
    return (
      <View style={[a.align_center, {paddingVertical: 72}]}>
        <Loader size="xl" />
      </View>
    )
  }
  if (isError) return <LoadError message={errorMessage} onRetry={onRetry} />
  const isSearch = emptyType === 'results'
  return (
    <Empty
      icon={emptyIcon ?? (isSearch ? Glass : undefined)}
      sentence={emptyMessage || (isSearch ? t`Nothing found` : t`Nothing here yet`)}
      page
    />
  )
}
