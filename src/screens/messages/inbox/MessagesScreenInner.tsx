import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {useEffect, useState} from 'react'
import {View} from 'react-native'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {useDialogControl} from '@/components/Dialog'
import {Archive_Stroke2_Corner0_Rounded as Archive} from '@/components/icons/Archive'
import {EditBig_Stroke2_Corner0_Rounded as Write} from '@/components/icons/EditBig'
import {Group3_Stroke2_Corner0_Rounded as Group} from '@/components/icons/Group3'
import {Inbox_Stroke2_Corner0_Rounded as Inbox} from '@/components/icons/Inbox'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Glass} from '@/components/icons/MagnifyingGlass'
import {Message_Stroke2_Corner0_Rounded as Message} from '@/components/icons/Message'
import {Pin_Stroke2_Corner0_Rounded as Pin} from '@/components/icons/Pin'
import {SettingsGear2_Stroke2_Corner0_Rounded as Gear} from '@/components/icons/SettingsGear2'
import type {IconComponent} from '@/components/icons/template'
import {useReading} from '@/components/kit/reading'
import * as Layout from '@/components/Layout'
import {Error as LoadError} from '@/components/List/Error'
import {List} from '@/components/List/List'
import {NextPage} from '@/components/List/NextPage'
import {Empty} from '@/components/notes/Empty'
import {ChatListLoadingPlaceholder} from '@/components/placeholders/lists'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {cleanError} from '@/lib/errors/texts'
import type {ChatFilter} from '@/lib/messages/merge'
import {useNamesakes} from '@/state/messages/namesakes'
import {useSearchState} from '@/state/messages/queries/search'
import {useChats} from '@/state/messages/useChats'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import type {ScreenNavigation, ScreenProps} from '@/state/shell/navigation/params'
import {GroupChatDialog} from '../groups/GroupChatDialog'
import {FilterPills} from './FilterPills'
import {FoundMessage} from './FoundMessage'
import {filterIn} from './filters'
import {NewChatDialog} from './NewChatDialog'
import {renderItem} from './rows'
import {SearchField} from './SearchField'
import {SearchSection} from './SearchSection'
import {useTint} from './tint'
import {type InboxRows, type Row, useInboxRows} from './useInboxRows'

type Props = Partial<ScreenProps<'Messages'>> & {embedded?: boolean; hub?: boolean}

export function MessagesScreenInner({embedded, hub, route}: Props) {
  const chats = useChats()
  useNamesakes(chats.chats)
  const search = useSearchState()
  const [filter, setFilter] = useState(() => filterIn(route?.params))
  const [returns, setReturns] = useState(0)
  const [isRefreshing, setRefreshing] = useState(false)
  const inbox = useInboxRows(chats, filter, search)
  const bottom = useBottomBarOffset(24)
  const isSearch = search.query.trim() !== ''
  useOpenFrom(route?.params?.pushToConversation)
  /** Here stands what is no request any more, or was just begun. The row of filters goes back to its start. */
  const showAll = () => {
    if (filter === 'all') return
    setFilter('all')
    setReturns(returns + 1)
  }
  return (
    <View style={a.flex_1}>
      <Head hasBack={!embedded && !hub} onNew={showAll} />
      <List
        data={inbox.rows}
        keyExtractor={({key}) => key}
        getItemType={({type}) => type}
        renderItem={({item}) => <RowView row={item} query={search.query} />}
        keyboardDismissMode="on-drag"
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={{paddingBottom: bottom}}
        refreshing={isRefreshing}
        onRefresh={async () => {
          setRefreshing(true)
          await chats.refetch()
          setRefreshing(false)
        }}
        onEndReachedThreshold={2}
        onEndReached={() => {
          const {hasNextPage, isFetchingNextPage, error, fetchNextPage} = inbox.next
          if (hasNextPage && !isFetchingNextPage && !error) void fetchNextPage()
        }}
        ListHeaderComponent={
          <View>
            <SearchField value={search.query} onChange={search.setQuery} />
            {!isSearch && <FilterPills key={returns} activeFilter={filter} onSelect={setFilter} />}
            {!isSearch && <View style={{height: 12}} />}
            {chats.isPartial && <PartOnly onRetry={() => void chats.refetch()} />}
          </View>
        }
        ListFooterComponent={
          <Rest inbox={inbox} filter={isSearch ? undefined : filter} onAll={showAll}>
            <NextPage query={inbox.next} />
          </Rest>
        }
      />
    </View>
  )
}

/** A notification opens its conversation on top of the list, once. */
function useOpenFrom(conversation: string | undefined) {
  const navigation = useNavigation<ScreenNavigation>()
  useEffect(() => {
    if (!conversation) return
    navigation.push('MessagesConversation', {conversation})
    // Whoever comes from elsewhere for the same conversation finds it open again.
    navigation.setParams({pushToConversation: undefined})
  }, [conversation])
}

function RowView({row, query}: {row: Row; query: string}) {
  if (row.type === 'SECTION') return <SearchSection title={row.title} />
  if (row.type === 'FOUND') return <FoundMessage {...row} query={query} />
  return renderItem({item: row})
}

function Head({hasBack, onNew}: {hasBack: boolean; onNew: () => void}) {
  const {t} = useLingui()
  const navigation = useNavigation<ScreenNavigation>()
  const newChat = useDialogControl()
  const newGroup = useDialogControl()
  return (
    <Layout.Header.Outer noBottomBorder>
      {hasBack && <Layout.Header.BackButton />}
      <Layout.Header.Content>
        <Layout.Header.TitleText>{t`Messages`}</Layout.Header.TitleText>
      </Layout.Header.Content>
      <HeadButton
        testID="newMessage"
        icon={Write}
        label={t`New message`}
        onPress={() => {
          onNew()
          newChat.open()
        }}
      />
      <HeadButton
        icon={Gear}
        label={t`Message settings`}
        onPress={() => navigation.navigate('MessagesSettings')}
      />
      <NewChatDialog control={newChat} onNewGroup={newGroup.open} />
      <GroupChatDialog control={newGroup} />
    </Layout.Header.Outer>
  )
}

interface HeadButtonProps {
  icon: IconComponent
  label: string
  onPress: () => void
  testID?: string
}

const HeadButton = ({icon, ...rest}: HeadButtonProps) => (
  <Button
    {...rest}
    size="small"
    shape="round"
    variant="ghost"
    color="secondary"
    style={a.bg_transparent}
  >
    <ButtonIcon icon={icon} size="lg" />
  </Button>
)

/** One of the two services doesn't answer. */
function PartOnly({onRetry}: {onRetry: () => void}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const reading = useReading()
  const tint = useTint('faint')
  return (
    <View
      accessibilityLiveRegion="polite"
      style={[
        reading.row,
        a.align_center,
        a.gap_md,
        a.mx_lg,
        a.mb_sm,
        a.px_lg,
        a.py_sm,
        a.rounded_lg,
        tint,
      ]}
    >
      <Text style={[a.flex_1, a.text_sm, a.leading_snug, atoms.text_contrast_high]}>
        {t`Some chats could not be loaded.`}
      </Text>
      <Button label={t`Try again`} size="small" color="secondary" onPress={onRetry}>
        <ButtonText>{t`Try again`}</ButtonText>
      </Button>
    </View>
  )
}

interface RestProps {
  inbox: InboxRows
  /** Nothing for a search. */
  filter: ChatFilter | undefined
  onAll: () => void
  /** Below the last chat. */
  children: React.ReactNode
}

/** What stands below the rows, or in their place. */
function Rest({inbox: {isPending, error, retry, isEmpty}, filter, onAll, children}: RestProps) {
  const {t} = useLingui()
  const nothing = {
    all: {icon: Message, sentence: t`Write to somebody: your chats will appear here.`},
    pinned: {icon: Pin, sentence: t`Pin a chat to keep it to hand.`},
    archived: {icon: Archive, sentence: t`Chats that you archive will appear here.`},
    groups: {icon: Group, sentence: t`Groups that you are in will appear here.`},
    requests: {icon: Inbox, sentence: t`Nobody is waiting for an answer.`},
    search: {icon: Glass, sentence: t`Nothing found`},
  }
  if (isPending && (isEmpty || filter)) return <ChatListLoadingPlaceholder />
  if (error && isEmpty) return <LoadError message={cleanError(error)} onRetry={retry} />
  if (!isEmpty) return children
  const way = filter && filter !== 'all' ? {label: t`All messages`, onPress: onAll} : undefined
  return <Empty {...nothing[filter ?? 'search']} action={way} style={a.py_5xl} />
}
