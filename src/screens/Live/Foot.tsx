/*
 * Lays out the bottom row of a live room: the chat field, and beside it the buttons for a host or
 * for a viewer. The buttons hold no sheet state; they report a sheet's name through onSheet, and
 * the room opens it. The microphone and camera are worked directly through the session. The bag is
 * shared by both sets and reads the pinned products itself.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {ArrowRotateClockwise_Stroke2_Corner0_Rounded as Flip} from '@/components/icons/ArrowRotateClockwise'
import {GameController_Stroke2_Corner0_Rounded as Seats} from '@/components/icons/GameController'
import {Mic_Stroke2_Corner0_Rounded as Mic} from '@/components/icons/Mic'
import {MicSlash_Stroke2_Corner0_Rounded as MicSlash} from '@/components/icons/MicSlash'
import {SettingsSliderVertical_Stroke2_Corner0_Rounded as Tools} from '@/components/icons/SettingsSliderVertical'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {useReading} from '@/components/kit/reading'
import {CircleButton} from '@/components/live/CircleButton'
import {LiveGiftIcon} from '@/components/live/icons'
import {LIVE} from '@/components/live/look'
import {atoms as a} from '@/components/theme'
import {useLiveShoppingPinsQuery} from '@/state/queries/commerce/live-shopping'
import {ChatField} from './chat/ChatField'
import type {RoomLines} from './chat/useRoomLines'
import {HandButton} from './guests/HandButton'
import {HeartGlyph} from './hearts/HeartGlyph'
import type {RoomPiece} from './room'
import {useRaisedHands} from './tools/HandsPage'

/**
 * The room keeps one of these at a time. No button here asks for 'duo'; the room sets it from the
 * tools sheet.
 */
export type RoomSheet = 'gifts' | 'tools' | 'shop' | 'seats' | 'duo'

interface Props extends RoomPiece {
  chat: RoomLines
  isChatOpen: boolean
  /**
   * This one concerns writing in the chat. The microphone's state is the session's own muted.
   */
  isMuted: boolean
  /**
   * The room sets it once a game's table has handed over its seats.
   */
  hasSeats: boolean
  /** While one writes there is room for the field alone. */
  isTyping: boolean
  onHeart: () => void
  onSheet: (sheet: RoomSheet) => void
}

const MARK = 22

/** What one does in the room. */
export function Foot({session, isHost, isTyping, ...rest}: Props) {
  const {chat, isChatOpen, isMuted} = rest
  const {row} = useReading()
  return (
    <View style={[row, a.align_center, {height: LIVE.FOOT, marginHorizontal: LIVE.SIDE, gap: 8}]}>
      <View style={a.flex_1}>
        <ChatField chat={chat} isOpen={isChatOpen} isMuted={isMuted} />
      </View>
      {!isTyping &&
        (isHost ? (
          <HostButtons session={session} isHost={isHost} {...rest} />
        ) : (
          <ViewerButtons session={session} isHost={isHost} {...rest} />
        ))}
    </View>
  )
}

type ButtonsProps = Omit<Props, 'isTyping'>

/**
 * The bag is used without isAlways here, so it takes up no place until a product is pinned.
 */
function ViewerButtons({session, onSheet, onHeart}: ButtonsProps) {
  const {t} = useLingui()
  return (
    <>
      <HandButton session={session} />
      <BagButton streamId={session.streamId} onPress={() => onSheet('shop')} />
      <CircleButton testID="liveGift" label={t`Send a gift`} onPress={() => onSheet('gifts')}>
        <LiveGiftIcon width={MARK} height={MARK} fill={LIVE.gold} />
      </CircleButton>
      <CircleButton testID="liveHeart" label={t`Send a heart`} onPress={onHeart}>
        <HeartGlyph />
      </CircleButton>
    </>
  )
}

function HostButtons({session, hasSeats, onSheet}: ButtonsProps) {
  const {t} = useLingui()
  // turnCamera returns a promise whose rejection the button swallows: a turn that fails changes
  // nothing in this row and raises no unhandled rejection. The button is there for video alone, as
  // an audio live has no camera to turn.
  const {media, muted, setMuted, turnCamera, streamId} = session
  // The count becomes the badge on the tools button, so the host sees raised hands without opening
  // the sheet.
  const hands = useRaisedHands(streamId)
  // The icon shows the present state while the label names what a press will do: when muted, a
  // struck-out microphone labelled "Turn on the microphone".
  const Voice = muted ? MicSlash : Mic
  return (
    <>
      {media === 'video' && (
        <CircleButton
          testID="liveTurn"
          label={t`Turn the camera`}
          onPress={() => void turnCamera().catch(() => {})}
        >
          <Flip width={MARK} fill={LIVE.white} />
        </CircleButton>
      )}
      <CircleButton
        testID="liveMic"
        label={muted ? t`Turn on the microphone` : t`Turn off the microphone`}
        isOn={muted}
        onPress={() => setMuted(!muted)}
      >
        <Voice width={MARK} fill={muted ? LIVE.night : LIVE.white} />
      </CircleButton>
      <BagButton isAlways streamId={streamId} onPress={() => onSheet('shop')} />
      {hasSeats && (
        <CircleButton testID="liveSeats" label={t`Seats`} onPress={() => onSheet('seats')}>
          <Seats width={MARK} fill={LIVE.white} />
        </CircleButton>
      )}
      <CircleButton
        testID="liveTools"
        label={t`Tools`}
        badge={hands}
        onPress={() => onSheet('tools')}
      >
        <Tools width={MARK} fill={LIVE.white} />
      </CircleButton>
    </>
  )
}

interface BagProps {
  streamId: string | undefined
  isAlways?: boolean
  onPress: () => void
}

/** Viewers have it once there is something in it. */
function BagButton({streamId = '', isAlways = false, onPress}: BagProps) {
  const {t} = useLingui()
  // Until the pins arrive the list is empty, so a viewer has no bag yet and the host has one with
  // a badge of 0.
  const {data: pins = []} = useLiveShoppingPinsQuery(streamId)
  // This return must stay below the hooks, which have to run in the same order on each render.
  // With three pins both sides see a badge of 3; with none only the host keeps the button.
  if (!isAlways && !pins.length) return null
  return (
    <CircleButton testID="liveBag" label={t`Products`} badge={pins.length} onPress={onPress}>
      <Bag width={MARK} fill={LIVE.white} />
    </CircleButton>
  )
}
