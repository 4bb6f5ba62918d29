import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {ArrowRotateClockwise_Stroke2_Corner0_Rounded as Flip} from '@/components/icons/ArrowRotateClockwise'
import {Camera_Stroke2_Corner0_Rounded as Camera} from '@/components/icons/Camera'
import {GameController_Stroke2_Corner0_Rounded as Seats} from '@/components/icons/GameController'
import {Mic_Stroke2_Corner0_Rounded as Mic} from '@/components/icons/Mic'
import {MicSlash_Stroke2_Corner0_Rounded as MicSlash} from '@/components/icons/MicSlash'
import {SettingsSliderVertical_Stroke2_Corner0_Rounded as Tools} from '@/components/icons/SettingsSliderVertical'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {useAnnounced} from '@/components/kit/announced'
import {useReading} from '@/components/kit/reading'
import {CircleButton} from '@/components/live/CircleButton'
import {LiveGiftIcon} from '@/components/live/icons'
import {LIVE} from '@/components/live/look'
import {atoms as a} from '@/components/theme'
import {IS_GAMES_APP} from '@/env'
import {useLiveShoppingPinsQuery} from '@/state/live/queries/live-shopping'
import {useMicrophoneShared} from '@/state/microphone'
import {ChatField} from './chat/ChatField'
import {HandButton} from './guests/HandButton'
import {HeartGlyph} from './hearts/HeartGlyph'
import {useRaisedHands} from './tools/HandsPage'
import type {Room} from './useRoom'

interface Props {
  room: Room
  /** While one writes there is room for the field alone. */
  isTyping: boolean
}

const MARK = 22

/** What one does in the room. */
export function Foot({room, isTyping}: Props) {
  const {isHost, chat, isChatOpen, isMuted} = room
  const {row} = useReading()
  const Buttons = isHost ? HostButtons : ViewerButtons
  return (
    <View style={[row, a.align_center, {height: LIVE.FOOT, marginHorizontal: LIVE.SIDE, gap: 8}]}>
      <View style={a.flex_1}>
        <ChatField chat={chat} isOpen={isChatOpen || isHost} isMuted={isMuted} />
      </View>
      {!isTyping && <Buttons room={room} />}
    </View>
  )
}

function ViewerButtons({room: {session, setSheet, heart}}: {room: Room}) {
  const {t} = useLingui()
  return (
    <>
      <HandButton session={session} />
      {!IS_GAMES_APP && <BagButton streamId={session.streamId} onPress={() => setSheet('shop')} />}
      <CircleButton testID="liveGift" label={t`Send a gift`} onPress={() => setSheet('gifts')}>
        <LiveGiftIcon width={MARK} height={MARK} fill={LIVE.gold} />
      </CircleButton>
      <CircleButton testID="liveHeart" label={t`Send a heart`} onPress={heart}>
        <HeartGlyph />
      </CircleButton>
    </>
  )
}

function HostButtons({room: {session, seats, setSheet, openPicture}}: {room: Room}) {
  const {t} = useLingui()
  const {media, muted, setMuted, turnCamera, streamId, isMinimized} = session
  const hands = useRaisedHands(streamId)
  useAnnounced(
    !isMinimized &&
      hands > 0 &&
      t`${plural(hands, {one: '# person wants to talk', other: '# people want to talk'})}`,
  )
  const isShared = useMicrophoneShared()
  const Voice = muted ? MicSlash : Mic
  return (
    <>
      {media === 'video' ? (
        <CircleButton
          testID="liveTurn"
          label={t`Turn the camera round`}
          onPress={() => void turnCamera().catch(() => {})}
        >
          <Flip width={MARK} fill={LIVE.white} />
        </CircleButton>
      ) : (
        openPicture && (
          <CircleButton testID="liveCamera" label={t`Open the camera`} onPress={openPicture}>
            <Camera width={MARK} fill={LIVE.white} />
          </CircleButton>
        )
      )}
      <CircleButton
        testID="liveMic"
        label={muted ? t`Turn on the microphone` : t`Turn off the microphone`}
        isOn={muted}
        disabled={isShared}
        onPress={() => setMuted(!muted)}
      >
        <Voice width={MARK} fill={muted ? LIVE.night : LIVE.white} />
      </CircleButton>
      {!IS_GAMES_APP && <BagButton isAlways streamId={streamId} onPress={() => setSheet('shop')} />}
      {seats && (
        <CircleButton testID="liveSeats" label={t`Seats`} onPress={() => setSheet('seats')}>
          <Seats width={MARK} fill={LIVE.white} />
        </CircleButton>
      )}
      <CircleButton
        testID="liveTools"
        label={t`Tools`}
        badge={hands}
        onPress={() => setSheet('tools')}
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
  const {data: pins = []} = useLiveShoppingPinsQuery(streamId)
  if (!isAlways && !pins.length) return null
  return (
    <CircleButton testID="liveBag" label={t`Products`} badge={pins.length} onPress={onPress}>
      <Bag width={MARK} fill={LIVE.white} />
    </CircleButton>
  )
}
