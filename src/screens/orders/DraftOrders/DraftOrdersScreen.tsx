import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {AddRow} from '@/components/controls/AddRow'
import {useDialogControl} from '@/components/Dialog'
import {EditSheet} from '@/components/edit-sheet/EditSheet'
import {Pencil_Stroke2_Corner0_Rounded as Pencil} from '@/components/icons/Pencil'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {List} from '@/components/List/List'
import {LoadError} from '@/components/List/LoadError'
import {usePull} from '@/components/List/usePull'
import {Empty} from '@/components/notes/Empty'
import {HeadButton, StudioHead} from '@/components/studio/StudioScreen/StudioHead'
import {StudioScreen, useIsHosted} from '@/components/studio/StudioScreen/StudioScreen'
import {Loading} from '@/components/studio-kit/Loading'
import {atoms as a} from '@/components/theme'
import {useDraftOrdersQuery} from '@/state/orders/queries/draft-orders'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {CreateDraftForm} from './CreateDraftForm'
import {DraftCard} from './DraftCard'

/** Orders that the seller wrote down, until they are real ones. */
export function DraftOrdersScreen() {
  const {t} = useLingui()
  const isHosted = useIsHosted()
  const bottom = useBottomBarOffset(24)
  const creating = useDialogControl()
  const {data, isPending, isError, isFetching, refetch} = useDraftOrdersQuery()
  const drafts = data ?? []
  const pull = usePull(refetch)
  const label = t`Write an order down`
  return (
    <StudioScreen testID="draftOrders">
      <StudioHead
        title={t`Drafts`}
        buttons={
          !isHosted && (
            <HeadButton testID="addDraft" icon={Plus} label={label} onPress={creating.open} />
          )
        }
      />
      {isPending || (isError && isFetching && !drafts.length) ? (
        <View style={a.px_lg}>
          <Loading rows={4} leading="face" subtitle />
        </View>
      ) : isError && !drafts.length ? (
        <LoadError
          variant="page"
          sentence={t`The drafts could not be loaded.`}
          onRetry={() => void refetch()}
        />
      ) : (
        <List
          data={drafts}
          keyExtractor={({id}) => id}
          renderItem={({item}) => (
            <View style={[a.px_lg, a.py_xs]}>
              <DraftCard draft={item} />
            </View>
          )}
          contentContainerStyle={{paddingBottom: bottom}}
          {...pull}
          ListHeaderComponent={
            isHosted && drafts.length > 0 ? (
              <AddRow testID="addDraft" label={label} onPress={creating.open} />
            ) : null
          }
          ListEmptyComponent={
            <Empty
              icon={Pencil}
              sentence={t`Did somebody order by phone, or at the market? Write it down here, and send it like any other.`}
              action={{label, onPress: creating.open, primary: true}}
              page
            />
          }
        />
      )}
      <EditSheet control={creating} testID="draftForm">
        <CreateDraftForm known={data?.map(({id}) => id)} onDone={() => creating.close()} />
      </EditSheet>
    </StudioScreen>
  )
}
