import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {GameController_Stroke2_Corner0_Rounded as Game} from '@/components/icons/GameController'
import {StreamingLive_Stroke2_Corner0_Rounded as Live} from '@/components/icons/StreamingLive'
import {useReading} from '@/components/kit/reading'
import {useOpenLive} from '@/components/live/useOpenLive'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {StreamWithRoom} from '@/lib/live/api/streaming/streams'
import type {Invite} from '@/lib/messages/invites'
import {useStreamQuery} from '@/state/live/queries/streams'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {HELD} from '../message/held'
import {NESTED_RADIUS} from '../message/look'

const TILE = 40
const WIDTH = 216

/** Where an invite leads; nothing when this edition, or what is known of the live, can't open it. */
function useJoin(invite: Invite, live: StreamWithRoom | undefined): (() => void) | undefined {
  const navigation = useNavigationDeduped()
  const open = useOpenLive()
  if (invite.to !== 'live') {
    const {to, code} = invite
    return () => navigation.push(to === 'table' ? 'Mariass' : 'SigRoom', {code})
  }
  const {streamId: id, hostDid, game} = invite
  const {stream} = live ?? {}
  const roomId = invite.roomId ?? live?.room?.id
  if (!roomId || stream?.status === 'ended') return
  const title = invite.title || stream?.title
  const type = stream?.type ?? (game && game !== 'duo' ? 'audio' : undefined)
  const broadcasterDid = hostDid ?? stream?.broadcasterDid ?? ''
  return () => open({...stream, id, roomId, title, broadcasterDid, type})
}

/** Asks the reader to a game or a live. */
export function InviteCard({invite}: {invite: Invite}) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const reading = useReading()
  const haptics = useHaptics()
  const isLive = invite.to === 'live'
  const {data: live} = useStreamQuery(isLive ? invite.streamId : undefined)
  const join = useJoin(invite, live)
  const status = live?.stream?.status
  const names = {table: t`Card table`, room: t`Game room`, live: t`Live`}
  const name = names[invite.to]
  const code = isLive ? undefined : invite.code
  const title = (isLive && (invite.title || live?.stream?.title)) || name
  const detail = code
    ? t`Code ${code}`
    : status === 'ended'
      ? t`The live is over`
      : status === 'live'
        ? t`Live now`
        : t`You are invited to watch`
  const Icon = isLive ? Live : Game
  return (
    <Pressable
      {...HELD}
      accessibilityRole={join ? 'button' : undefined}
      accessibilityLabel={join ? t`Join: ${title}` : title}
      onPress={() => {
        if (!join) return
        haptics('Light')
        join()
      }}
      style={({pressed}) => [
        reading.row,
        a.align_center,
        {width: WIDTH, gap: 12, paddingVertical: 10, opacity: pressed && join ? 0.6 : 1},
      ]}
    >
      <View
        style={[
          a.align_center,
          a.justify_center,
          {
            width: TILE,
            height: TILE,
            borderRadius: NESTED_RADIUS,
            backgroundColor: palette.contrast_100,
          },
        ]}
      >
        <Icon size="md" fill={atoms.text_contrast_high.color} />
      </View>
      <View style={a.flex_1}>
        <Text emoji numberOfLines={2} style={[a.text_sm, a.font_semi_bold, a.leading_snug]}>
          {title}
        </Text>
        <Text numberOfLines={1} style={[a.text_xs, atoms.text_contrast_medium]}>
          {detail}
        </Text>
      </View>
      {join && (
        <Text style={[a.text_sm, a.font_semi_bold, {color: palette.primary_600}]}>{t`Join`}</Text>
      )}
    </Pressable>
  )
}
