import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {useDialogControl} from '@/components/Dialog'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {Shapes_Stroke2_Corner0_Rounded as Shapes} from '@/components/icons/Shapes'
import {List} from '@/components/List/List'
import {LoadError} from '@/components/List/LoadError'
import {usePull} from '@/components/List/usePull'
import {Empty} from '@/components/notes/Empty'
import {useRemove} from '@/components/shop/seller-list/useRemove'
import {HeadButton, StudioHead} from '@/components/studio/StudioScreen/StudioHead'
import {StudioScreen} from '@/components/studio/StudioScreen/StudioScreen'
import {Loading} from '@/components/studio-kit/Loading'
import {atoms as a} from '@/components/theme'
import type {Collection} from '@/lib/trade/api/types'
import {useSession} from '@/state/session'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {
  useDeleteCollectionMutation,
  useSellerCollectionsQuery,
} from '@/state/shop/queries/collections'
import {CollectionFormSheet} from './CollectionFormSheet'
import {CollectionRow} from './CollectionRow'

/** The shelves of the own shop. */
export function ManageCollectionsScreen() {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const {currentAccount} = useSession()
  const {data, isError, refetch} = useSellerCollectionsQuery(currentAccount?.did ?? '')
  const pull = usePull(refetch)
  const bottom = useBottomBarOffset(24)
  const form = useDialogControl()
  const [renamed, setRenamed] = useState<Collection>()
  const {mutateAsync} = useDeleteCollectionMutation()
  const remove = useRemove(mutateAsync)
  const removeOne = ({id, name}: Collection) =>
    remove(id, {
      title: t`Delete this collection?`,
      message: t`${name} will be gone. Its products stay in your shop.`,
      done: t`The collection is deleted`,
    })
  const write = (collection?: Collection) => {
    setRenamed(collection)
    form.open()
  }
  const label = t`New collection`
  return (
    <StudioScreen testID="manageCollections">
      <StudioHead
        title={t`Collections`}
        buttons={
          !!data?.length && (
            <HeadButton testID="addCollection" icon={Plus} label={label} onPress={() => write()} />
          )
        }
      />
      {data ? (
        <List
          data={data}
          keyExtractor={({id}) => id}
          renderItem={({item}) => (
            <CollectionRow
              collection={item}
              onOpen={() => navigation.navigate('CollectionDetail', {collectionId: item.id})}
              onRename={() => write(item)}
              onDelete={() => removeOne(item)}
            />
          )}
          contentContainerStyle={{paddingBottom: bottom}}
          {...pull}
          ListEmptyComponent={
            <Empty
              icon={Shapes}
              sentence={t`Put things that go together on one shelf: people find them faster.`}
              action={{label, onPress: () => write(), primary: true}}
              page
            />
          }
        />
      ) : isError ? (
        <LoadError
          variant="page"
          sentence={t`The collections could not be loaded.`}
          onRetry={() => void refetch()}
        />
      ) : (
        <View style={a.px_lg}>
          <Loading rows={4} leading="thumb" subtitle />
        </View>
      )}
      <CollectionFormSheet control={form} collection={renamed} />
    </StudioScreen>
  )
}
