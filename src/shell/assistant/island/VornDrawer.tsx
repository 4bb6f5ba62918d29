import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {ChosenMark} from '@/components/controls/ChosenMark'
import {Briefcase_Stroke2_Corner2_Rounded as Briefcase} from '@/components/icons/Briefcase'
import {Bubble_Stroke2_Corner2_Rounded as Bubble} from '@/components/icons/Bubble'
import {CalendarDays_Stroke2_Corner0_Rounded as Calendar} from '@/components/icons/CalendarDays'
import {EditBig_Stroke2_Corner0_Rounded as Compose} from '@/components/icons/EditBig'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import type {IconComponent} from '@/components/icons/template'
import {useIslandPress} from '@/components/island/press'
import {IslandWholeList} from '@/components/island/WholeList'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import type {VornChatSummary} from '@/lib/assistant/api/conversations'
import {textOf} from '@/lib/errors/texts'
import {ChatRow} from '@/screens/assistant/ask/recent/RecentDrawer'
import {ListState} from '@/shell/messages/inbox/pages/Page'
import {dropFromHistory, useVornHistory} from '@/state/assistant/conversations/history'
import type {InboxData} from '@/state/messages/inbox-island/data'
import {CHAT_PIECE, type Piece} from './pieces'

const ICONS: Record<Piece['kind'], IconComponent> = {
  project: Briefcase,
  order: Bag,
  booking: Calendar,
}
/** The others come on demand. */
const FIRST_CHATS = 5

interface Props {
  data: InboxData
  pieces: readonly Piece[]
  projects: {isError: boolean; refetch: () => unknown}
  chosen: readonly string[]
  onChoose: (keys: string[]) => void
  /** The conversation in the room. */
  currentId: string | null
  onChat: (chat: VornChatSummary) => void
  onNewChat: () => void
  /** The one in the room was deleted. */
  onDropped: () => void
}

/** What was asked before, and what a new conversation can be about. */
export function VornDrawer({data, pieces, projects, chosen, onChoose, currentId, ...on}: Props) {
  const {t} = useLingui()
  const press = useIslandPress()
  const {data: chats = [], isPending, isError, refetch} = useVornHistory()
  const [showsAll, setShowsAll] = useState(false)
  const toggle = (key: string) =>
    onChoose(chosen.includes(key) ? chosen.filter(one => one !== key) : [...chosen, key])
  const drop = async (chat: VornChatSummary) => {
    if (chat.id === currentId) on.onDropped()
    try {
      await dropFromHistory(chat)
    } catch (error) {
      Toast.showError(error, textOf(error, t`The conversation could not be deleted.`))
    }
  }
  const shown = showsAll ? chats : chats.slice(0, FIRST_CHATS)
  const {orders, bookings} = data
  return (
    <View style={a.flex_1}>
      <IslandWholeList contentContainerStyle={styles.list}>
        <Heading text={t`Conversations`} />
        <View style={styles.state}>
          <ListState
            isPending={isPending}
            isError={isError}
            retry={() => void refetch()}
            count={chats.length}
            failed={t`Your conversations could not be loaded.`}
            empty={t`What you ask is kept here.`}
          />
        </View>
        {shown.map(chat => (
          <ChatRow
            key={chat.id}
            chat={chat}
            isCurrent={chat.id === currentId}
            onPress={() => on.onChat(chat)}
            onDrop={one => void drop(one)}
          />
        ))}
        {shown.length < chats.length && (
          <Button
            label={t`Show all`}
            variant="ghost"
            color="secondary"
            size="small"
            {...press(() => setShowsAll(true))}
          >
            <ButtonText>{t`Show all`}</ButtonText>
          </Button>
        )}
        <Heading text={t`Ask about`} />
        <PieceRow
          icon={Bubble}
          title={t`A conversation`}
          isChosen={chosen.includes(CHAT_PIECE)}
          onPress={() => toggle(CHAT_PIECE)}
        />
        {pieces.map(({key, title, note, kind, isSale}) => (
          <PieceRow
            key={key}
            icon={ICONS[kind]}
            title={title}
            note={[isSale && t`In your business`, note].filter(Boolean).join(' · ')}
            isChosen={chosen.includes(key)}
            onPress={() => toggle(key)}
          />
        ))}
        {(orders.isError || bookings.isError || projects.isError) && (
          <View style={styles.state}>
            <ListState
              isError
              isPending={false}
              retry={() => {
                if (orders.isError) orders.retry()
                if (bookings.isError) bookings.retry()
                if (projects.isError) void projects.refetch()
              }}
              count={0}
              failed={t`Some of this could not be loaded.`}
              empty=""
            />
          </View>
        )}
      </IslandWholeList>
      <View style={styles.foot}>
        <Button
          testID="askNewChat"
          label={t`New conversation`}
          size="large"
          color="primary"
          {...press(on.onNewChat)}
        >
          <ButtonIcon icon={Compose} />
          <ButtonText>{t`New conversation`}</ButtonText>
        </Button>
      </View>
    </View>
  )
}

const Heading = ({text}: {text: string}) => (
  <Text
    accessibilityRole="header"
    style={[a.text_sm, a.font_semi_bold, styles.heading, useTheme().atoms.text_contrast_medium]}
  >
    {text}
  </Text>
)

interface PieceProps {
  icon: IconComponent
  title: string
  note?: string
  isChosen: boolean
  onPress: () => void
}

function PieceRow({icon: Icon, title, note, isChosen, onPress}: PieceProps) {
  const {atoms} = useTheme()
  const {listed, row} = useReading()
  const press = useIslandPress()
  return (
    <Pressable
      role="checkbox"
      aria-checked={isChosen}
      accessibilityLabel={listed([title, note])}
      {...press(onPress)}
      style={({pressed}) => [styles.piece, row, pressed && {opacity: 0.6}]}
    >
      <Icon size="md" style={atoms.text_contrast_medium} />
      <View style={a.flex_1}>
        <Text emoji numberOfLines={1} style={a.text_md}>
          {title}
        </Text>
        {!!note && (
          <Text numberOfLines={1} style={[a.text_sm, atoms.text_contrast_medium]}>
            {note}
          </Text>
        )}
      </View>
      <ChosenMark isChosen={isChosen} />
    </Pressable>
  )
}

const styles = StyleSheet.create({
  list: {paddingTop: 8, paddingBottom: 16},
  state: {paddingHorizontal: 16},
  heading: {paddingHorizontal: 16, paddingTop: 14, paddingBottom: 4},
  piece: {minHeight: 48, alignItems: 'center', gap: 12, paddingHorizontal: 16, paddingVertical: 6},
  foot: {padding: 12},
})
