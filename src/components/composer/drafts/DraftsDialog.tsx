/*
 * Lists the account's saved drafts page by page, with posts still waiting for the network above
 * them. Pressing a draft hands it to onSelect and closes the dialog when that promise resolves;
 * without onSelect the press opens the menu for deleting instead. The list holds two separate
 * choices: the draft being opened, which locks the rows, and the draft the menu is about. A single
 * menu and its prompt stand beside the list and serve all rows.
 */
import {Trans, useLingui} from '@lingui/react/macro'
import {useRef, useState} from 'react'
import {View} from 'react-native'
import {WaitingPosts} from '@/components/composer/unsent/WaitingPosts'
import * as Dialog from '@/components/Dialog'
import {Pencil_Stroke2_Corner0_Rounded as Pencil} from '@/components/icons/Pencil'
import {Trash_Stroke2_Corner0_Rounded as Trash} from '@/components/icons/Trash'
import {ListMaybePlaceholder} from '@/components/List/ListMaybePlaceholder'
import {NextPage} from '@/components/List/NextPage'
import * as Menu from '@/components/Menu'
import * as Prompt from '@/components/Prompt'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {cleanError} from '@/lib/errors/texts'
import type {DraftSummary} from '@/state/composer/drafts/summary'
import {useDeleteDraftMutation} from '@/state/composer/queries/drafts/mutations'
import {useDraftsQuery} from '@/state/composer/queries/drafts/query'
import {useUnsent} from '@/state/outbox/outbox'
import {DraftItem} from './DraftItem'

interface Props {
  control: Dialog.DialogControl
  /**
   * Puts the draft where it is written on. The dialog closes once that is done. Nothing while something
   * else is written there: then drafts can only be deleted.
   */
  onSelect?: (draft: DraftSummary) => Promise<unknown>
}

/** What the account has begun to write, to go on with it. */
export function DraftsDialog({control, onSelect}: Props) {
  return (
    <Dialog.Outer control={control} nativeOptions={{bottomInset: 0}}>
      <Dialog.Handle />
      <DraftsList onSelect={onSelect} />
    </Dialog.Outer>
  )
}

function DraftsList({onSelect}: Pick<Props, 'onSelect'>) {
  const {t} = useLingui()
  const {close} = Dialog.useDialogContext()
  const query = useDraftsQuery()
  const {data, error, isPending, isFetching, hasNextPage, fetchNextPage, refetch} = query
  // What was posted without a network stands above. Opened here and posted, it would go out twice.
  const waiting = useUnsent('post').map(({job}) => job.written.draftId)
  // Before the first page arrives there is no data, and the list is simply empty.
  const all = data?.pages.flatMap(page => page.drafts) ?? []
  // With drafts 1, 2 and 3 and a waiting post written from 2, the list shows 1 and 3.
  const drafts = all.filter(({id}) => !waiting.includes(id))
  const menu = Menu.useMenuControl()
  // Stays set after the menu closes, because the prompt that follows still needs to know which
  // draft to delete.
  const [chosen, setChosen] = useState<DraftSummary>()
  const [opening, setOpening] = useState<string>()
  // A ref changes at once, while state is seen on the next render. Two quick presses could both
  // pass a check on opening, but the second is stopped here.
  const isBusy = useRef(false)

  const open = async (draft: DraftSummary) => {
    if (isBusy.current || !onSelect) return
    isBusy.current = true
    setOpening(draft.id)
    try {
      await onSelect(draft)
      // Reached only when onSelect has resolved; after a failure the dialog stays open so that
      // another draft can be tried.
      close()
    } catch (failure) {
      // If cleanError yields an empty text, the general sentence is shown instead.
      Toast.show(cleanError(failure) || t`The draft can’t be opened`, {type: 'error'})
    }
    // The catch above swallows the failure, so the lock is released on both outcomes. An early
    // return added before this point would leave the rows disabled.
    isBusy.current = false
    setOpening(undefined)
  }
  const showMenu = (draft: DraftSummary) => {
    // The draft has to be set along with opening, as the menu gets it through props.
    setChosen(draft)
    menu.open()
  }
  return (
    <>
      <Dialog.InnerFlatList
        data={drafts}
        keyExtractor={({id}) => id}
        renderItem={({item, index}) => (
          <DraftItem
            draft={item}
            isFirst={index === 0}
            isOpening={opening === item.id}
            disabled={opening !== undefined}
            onPress={() => (onSelect ? void open(item) : showMenu(item))}
            onMenu={() => showMenu(item)}
          />
        )}
        onEndReachedThreshold={2}
        onEndReached={() => {
          // isFetching also covers a refresh of the pages already loaded, so no further page is
          // asked for meanwhile. The check on error keeps scrolling near the end from repeating a
          // failed request over and over.
          if (hasNextPage && !isFetching && !error) void fetchNextPage()
        }}
        ListHeaderComponent={
          <>
            <View style={[a.px_xl, a.pt_2xl, a.pb_sm]}>
              <Text accessibilityRole="header" style={[a.text_2xl, a.font_bold]}>
                <Trans>Drafts</Trans>
              </Text>
            </View>
            <View style={a.px_xl}>
              <WaitingPosts onEdit={close} />
            </View>
          </>
        }
        ListEmptyComponent={
          <ListMaybePlaceholder
            isLoading={isPending}
            isError={Boolean(error)}
            errorMessage={error ? cleanError(error) : undefined}
            emptyIcon={Pencil}
            emptyMessage={t`What you begin and don’t post yet can be kept here.`}
            onRetry={() => void refetch()}
          />
        }
        ListFooterComponent={drafts.length ? <NextPage query={query} /> : null}
      />
      <DraftMenu control={menu} draft={chosen} />
      <Dialog.Close />
    </>
  )
}

/**
 * Deleting takes two steps: the menu item opens the prompt, and just its confirmation runs remove.
 */
function DraftMenu({control, draft}: {control: Dialog.DialogControl; draft?: DraftSummary}) {
  const {t} = useLingui()
  const {palette} = useTheme()
  const prompt = Prompt.usePromptControl()
  const {mutateAsync} = useDeleteDraftMutation()
  const remove = () => {
    // Before any row's menu has been opened there is no chosen draft.
    if (!draft) return
    // Nobody awaits this promise, so a failure has to be caught here, where it becomes a toast.
    mutateAsync({draftId: draft.id, draft: draft.draft}).catch(error => Toast.showError(error))
  }
  return (
    <>
      <Menu.Root control={control}>
        <Menu.Outer>
          <Menu.Item label={t`Delete the draft`} onPress={() => prompt.open()}>
            <Menu.ItemText style={{color: palette.negative_600}}>{t`Delete`}</Menu.ItemText>
            <Menu.ItemIcon icon={Trash} fill={() => palette.negative_600} />
          </Menu.Item>
        </Menu.Outer>
      </Menu.Root>
      <Prompt.Basic
        control={prompt}
        title={t`Delete this draft?`}
        description={t`Its words and what belongs to them will be gone for good.`}
        confirmButtonCta={t`Delete`}
        confirmButtonColor="negative"
        onConfirm={remove}
      />
    </>
  )
}
