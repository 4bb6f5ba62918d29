import {useLingui} from '@lingui/react/macro'
import {useEffect} from 'react'
import {StyleSheet, View} from 'react-native'
import {useAnnounced} from '@/components/kit/announced'
import {Loader} from '@/components/Loader/Loader'
import {Text} from '@/components/Text/Text'
import {Card, Plain} from '@/components/voz/kit/parts'
import {Backdrop} from '@/components/voz/scene/Backdrop'
import {S, SFONT} from '@/lib/voz/look/look'
import {useGameRoom} from '@/state/games/rooms/useGameRoom'
import {notePlay} from '@/state/games/stats'
import {useGoBack} from '@/state/shell/navigation/go-back'
import {forgetRoom} from '@/state/voz/hosted/forget-room'
import type {RoomParams} from '@/state/voz/hosted/params'
import {closeSigProfileAt} from '@/state/voz/profile-target'
import {useSigWorld} from '@/state/voz/world'
import {endWords} from './end-words'
import {GuestRoom} from './GuestRoom'
import {HostRoom} from './HostRoom'
import {RoomFrame} from './RoomFrame'
import {useRoomInvites} from './useRoomInvites'
import {useRoomTalk} from './useRoomTalk'

/** One room, from the first word to the last. */
export function SigRoom({params: {inviteTo, ...wish}}: {params: RoomParams}) {
  const hook = useGameRoom(wish)
  const {me, room, end} = hook
  const talk = useRoomTalk(hook)
  const world = useSigWorld()
  useRoomInvites(hook, inviteTo, wish.at)

  const code = room?.code
  useEffect(() => {
    if (!code) return
    notePlay('sig')
    return () => closeSigProfileAt(code)
  }, [code])

  const over = end ?? (!me ? 'auth' : wish.code || wish.create ? null : 'gone')
  if (over) return <Ended reason={over} />
  if (room) {
    const Room = room.host === me ? HostRoom : GuestRoom
    return <Room hook={hook} room={room} talk={talk} />
  }
  return (
    <RoomFrame hook={hook} talk={talk} question={null}>
      <Backdrop holes={12} world={world} />
      <View style={styles.middle}>
        <Loader size="xl" />
      </View>
    </RoomFrame>
  )
}

/** The room itself may go on without this phone: the way back to it stays. */
const MAY_STAND = new Set(['timeout', 'elsewhere', 'auth', 'limit', 'busy'])

/** Why there is nothing more to do here. */
function Ended({reason}: {reason: string}) {
  const {t, i18n} = useLingui()
  const goBack = useGoBack()
  const world = useSigWorld()
  useEffect(() => {
    if (!MAY_STAND.has(reason)) forgetRoom()
  }, [reason])
  const {title, line} = endWords(reason, i18n._.bind(i18n))
  useAnnounced(title)
  return (
    <>
      <Backdrop holes={12} world={world} />
      <View style={styles.middle}>
        <Card testID="sigRoomEnded">
          <Text accessibilityRole="header" style={styles.title}>
            {title}
          </Text>
          {!!line && <Text style={styles.line}>{line}</Text>}
          <Plain strong label={t`Back`} onPress={goBack} />
        </Card>
      </View>
    </>
  )
}

const styles = StyleSheet.create({
  middle: {...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center'},
  title: {color: S.text, fontSize: SFONT.title, fontWeight: '800', textAlign: 'center'},
  line: {color: S.textSoft, fontSize: SFONT.base, textAlign: 'center'},
})
