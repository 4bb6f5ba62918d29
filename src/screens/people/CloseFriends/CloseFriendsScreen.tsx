/*
 * Shows the user's story lists one at a time, with the people on the chosen one. The screen holds
 * the choice and a single dialog that serves both to make a list and to rename one. Members draws
 * the chosen list, with the chips, the actions and the search for people in its header. The lists
 * and members come from queries; a deletion or a saved name comes back through a callback that
 * only changes the choice.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {useIsHere} from '@/base/useIsHere'
import {PLACED} from '@/base/useOnce'
import {Button, ButtonText} from '@/components/Button/Button'
import {useStandsStill} from '@/components/controls/useStandsStill'
import * as Dialog from '@/components/Dialog'
import {Star_Stroke2_Corner0_Rounded as Star} from '@/components/icons/Star'
import {useReading} from '@/components/kit/reading'
import * as Layout from '@/components/Layout'
import {Error as LoadError} from '@/components/List/Error'
import {List} from '@/components/List/List'
import {Empty} from '@/components/notes/Empty'
import {Loading} from '@/components/studio-kit/Loading'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {cleanError, textOf} from '@/lib/errors/texts'
import type {StoryList} from '@/lib/stories/api/stories'
import {showAlert} from '@/platform/alert'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {
  useDeleteStoryListMutation,
  useRemoveStoryListMemberMutation,
  useStoryListDetailQuery,
  useStoryListsQuery,
} from '@/state/stories/queries/lists'
import {ListChips} from './ListChips'
import {ListNameForm} from './ListNameForm'
import {MemberField} from './MemberField'
import {MemberRow} from './MemberRow'

/** Who sees the stories that are not for everybody. */
export function CloseFriendsScreen() {
  const {t} = useLingui()
  const lists = useStoryListsQuery()
  const [chosen, setChosen] = useState<string>()
  const [renamed, setRenamed] = useState<StoryList>()
  const naming = Dialog.useDialogControl()
  // Only the id is kept as the choice, so the list itself is as fresh as the query. With no
  // choice, or an id that is not among the lists, the first is taken: with A and B left after C
  // was deleted, A is shown. It is undefined both while loading and when there are no lists, and
  // the branches below tell these apart by lists.data.
  const list = lists.data?.find(({id}) => id === chosen) ?? lists.data?.[0]
  // Called without a list, it also clears the one renamed before; otherwise the form would rename
  // that one and not make a new list.
  const openForm = (of?: StoryList) => {
    setRenamed(of)
    naming.open()
  }
  // Lists that are in hand win over an error, so a failed refresh does not take them off the
  // screen. The error needs a query at rest, so a retry goes back to the loading rows. The key
  // gives each list its own Members, so a search begun in one does not carry over to the next.
  return (
    <Layout.Screen testID="closeFriendsScreen">
      <Layout.ViewHeader title={t`Close friends`} />
      {list ? (
        <Members
          key={list.id}
          list={list}
          onRename={() => openForm(list)}
          onDeleted={() => setChosen(undefined)}
          chips={
            <ListChips
              lists={lists.data ?? []}
              chosen={list.id}
              onChoose={setChosen}
              onNew={() => openForm()}
            />
          }
        />
      ) : lists.data ? (
        <Empty
          icon={Star}
          sentence={t`You have no list yet. Only the people on a list see what you share with it.`}
          action={{label: t`New list`, onPress: () => openForm(), primary: true}}
          page
        />
      ) : lists.error && !lists.isFetching ? (
        <LoadError message={cleanError(lists.error)} onRetry={() => void lists.refetch()} />
      ) : (
        <Rows />
      )}
      <Dialog.Outer control={naming} testID="storyListDialog">
        <Dialog.Handle />
        <Dialog.ScrollableInner label={renamed ? t`Rename the list` : t`New list`}>
          <ListNameForm
            list={renamed}
            onDone={({id}) => {
              // This chooses a new list before the query may hold it; until then the fallback
              // above shows the first one.
              setChosen(id)
              naming.close()
            }}
          />
        </Dialog.ScrollableInner>
      </Dialog.Outer>
    </Layout.Screen>
  )
}

/**
 * Used twice: while the lists load, and while the members of one list load.
 */
const Rows = () => (
  <View style={[a.px_lg, a.pt_lg]}>
    <Loading rows={5} leading="face" subtitle />
  </View>
)

interface MembersProps {
  list: StoryList
  /**
   * Made by the screen, whose choice the chips change, and drawn in the header of the list so that
   * they scroll with the members.
   */
  chips: React.ReactNode
  onRename: () => void
  onDeleted: () => void
}

function Members({list, chips, onRename, onDeleted}: MembersProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const bottom = useBottomBarOffset(24)
  const {data, error, isFetching, refetch} = useStoryListDetailQuery(list.id)
  const [isSearching, setIsSearching] = useState(false)
  const {mutateAsync} = useRemoveStoryListMemberMutation(list.id)
  const standsStill = useStandsStill(data?.members.length ?? 0)
  const remove = async (did: string) => {
    // When a row goes, those below it move up under the finger. standsStill is given the number of
    // members, and where it answers false the tap is dropped without a message.
    if (!standsStill()) return
    try {
      await mutateAsync(did)
      // Returned only after a removal that worked; a dropped tap and a failure both give
      // undefined, so the row can tell them apart from success.
      return PLACED
    } catch (failure) {
      Toast.showError(failure, textOf(failure, t`That did not work. Please try again.`))
    }
  }
  // During a search the list gets no members, because MemberField draws the people it finds in the
  // header, right above them. The empty part has to be null then, or it would say that nobody is
  // on the list. Outside a search, that sentence needs loaded data; without data it is the error
  // or the loading rows.
  return (
    <List
      data={isSearching ? [] : (data?.members ?? [])}
      keyExtractor={did => did}
      keyboardShouldPersistTaps="handled"
      renderItem={({item}) => <MemberRow did={item} onRemove={() => remove(item)} />}
      contentContainerStyle={{paddingBottom: bottom}}
      ListHeaderComponent={
        <View style={[a.gap_lg, a.pb_sm]}>
          {chips}
          <Text style={[a.px_lg, a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
            {t`Only these people see the stories that you share with this list.`}
          </Text>
          {list.type === 'custom' && (
            <ListActions list={list} onRename={onRename} onDeleted={onDeleted} />
          )}
          <MemberField listId={list.id} members={data?.members ?? []} onSearch={setIsSearching} />
        </View>
      }
      ListEmptyComponent={
        isSearching ? null : data ? (
          <Empty icon={Star} sentence={t`Nobody is on this list yet.`} style={a.pt_4xl} />
        ) : error && !isFetching ? (
          <LoadError message={cleanError(error)} onRetry={() => void refetch()} />
        ) : (
          <Rows />
        )
      }
    />
  )
}

/**
 * Drawn only for a list of the type 'custom', so the close friends list can't be renamed or
 * deleted from here.
 */
function ListActions({list, onRename, onDeleted}: Omit<MembersProps, 'chips'>) {
  const {t} = useLingui()
  const {row} = useReading()
  const haptic = useHaptics()
  const {mutateAsync, isPending} = useDeleteStoryListMutation()
  const isHere = useIsHere()
  const remove = async () => {
    try {
      await mutateAsync(list.id)
      // Somebody may choose another list while the deletion runs. Without this check, onDeleted
      // would then clear that newer choice and jump to the first list.
      if (isHere()) onDeleted()
      haptic()
    } catch (failure) {
      Toast.showError(failure, textOf(failure, t`The list could not be deleted.`))
    }
  }
  // Only the Delete button goes on to remove. Its promise can be let go, as remove turns a failed
  // request into a toast itself.
  const ask = () =>
    showAlert(t`Delete this list?`, t`“${list.name}” and the names on it will be gone.`, [
      {text: t`Cancel`, style: 'cancel'},
      {text: t`Delete`, style: 'destructive', onPress: () => void remove()},
    ])
  // The delete button is off while a deletion runs, so the question can't be asked again for a
  // list that is already going.
  return (
    <View style={[row, a.gap_sm, a.px_lg]}>
      <Button label={t`Rename`} size="small" color="secondary" onPress={onRename}>
        <ButtonText>{t`Rename`}</ButtonText>
      </Button>
      <Button
        label={t`Delete the list`}
        size="small"
        color="secondary"
        disabled={isPending}
        onPress={ask}
      >
        <ButtonText>{t`Delete the list`}</ButtonText>
      </Button>
    </View>
  )
}
