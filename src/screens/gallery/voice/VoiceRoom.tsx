/*
 * Joins one hosted room and carries sound between the people in it. `useGameRoom` turns the wish
 * into a room, its people and a carrier; the voice hook sends through that carrier, and what the
 * carrier receives is handed back to `take`. The list of people also tells the voice hook who its
 * peers are. The code and the switches show once there is a room, the loader only while there is
 * neither a room nor an end.
 */
import {useEffect, useState} from 'react'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {CopyButton} from '@/components/controls/CopyButton'
import {Loader} from '@/components/Loader/Loader'
import {Surface} from '@/components/studio-kit/Surface'
import {SwitchRow} from '@/components/studio-kit/SwitchRow'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {RoomWish} from '@/state/games/rooms/line'
import {useGameRoom} from '@/state/games/rooms/useGameRoom'
import {useTableVoice} from '@/state/games/voice/voice'
import {useSay} from '../pieces'
import {Controls} from './Controls'
import {TableSounds} from './TableSounds'
import {VoicePerson} from './VoicePerson'

interface Props {
  wish: RoomWish
  onLeave: () => void
}

/** One hosted room whose people hear each other. */
export function VoiceRoom({wish, onLeave}: Props) {
  const say = useSay()
  const {atoms} = useTheme()
  const {me, room, status, end, leave, carrier} = useGameRoom(wish)
  const [isAllowed, setAllowed] = useState(true)
  // Voice runs only while the switch is on, a room exists and it has not ended, so turning the
  // switch off silences the table without leaving the room.
  const voice = useTableVoice({
    me,
    send: carrier.send,
    lineUp: carrier.lineUp,
    enabled: isAllowed && !!room && !end,
  })
  // Taken out of `voice` so that the effects depend on these two functions and not on the whole
  // object.
  const {take, setPeers} = voice
  const people = room?.people ?? []
  // Joined into one string so that the effect compares by value: a new `people` array with the
  // same dids in the same order sets no peers again. With nobody there the split yields one empty
  // entry, which the filter drops. The own did is not filtered out here.
  const dids = people.map(({did}) => did).join(' ')
  useEffect(() => setPeers(dids.split(' ').filter(Boolean)), [dids, setPeers])
  // What `onRtc` returns becomes the cleanup of the effect, so braces round this body would lose
  // it.
  useEffect(() => carrier.onRtc(take), [carrier, take])
  const away = say('Leave', 'غادر')
  // Voice stops first, while the room that carries it is still joined; the parent hears of it
  // last.
  const go = () => {
    voice.stop()
    leave()
    onLeave()
  }
  return (
    <View testID="voiceRoom" style={a.gap_lg}>
      {room && (
        <View style={a.gap_sm}>
          <Text accessibilityLiveRegion="polite" style={[a.text_md, a.leading_snug]}>
            {people.length > 1
              ? say('Others join with this code.', 'ينضم الآخرون بهذا الرمز.')
              : say(
                  'You are alone. Others join with this code.',
                  'أنت وحدك. ينضم الآخرون بهذا الرمز.',
                )}
          </Text>
          <CopyButton testID="voiceRoomCode" label={say('Code', 'الرمز')} value={room.code} />
        </View>
      )}
      {!room && !end && <Loader size="xl" style={a.self_center} />}
      {status === 'lost' && (
        <Text accessibilityLiveRegion="polite" style={[a.text_md, atoms.text_contrast_medium]}>
          {end
            ? say(`This room is over: ${end}`, `انتهت هذه الغرفة: ${end}`)
            : say('The line is lost. It comes back by itself.', 'انقطع الاتصال. سيعود وحده.')}
        </Text>
      )}
      {!!people.length && (
        <Surface title={say('At the table', 'على الطاولة')}>
          {people.map(person => (
            <VoicePerson key={person.did} person={person} isMe={person.did === me} voice={voice} />
          ))}
        </Surface>
      )}
      {room && !end && <Controls voice={voice} />}
      {room && (
        <Surface>
          <SwitchRow
            name="voiceAllowed"
            label={say('Voice at this table', 'الصوت على هذه الطاولة')}
            value={isAllowed}
            onChange={setAllowed}
          />
          <TableSounds />
        </Surface>
      )}
      <Button label={away} testID="voiceLeave" color="negative_subtle" size="large" onPress={go}>
        <ButtonText>{away}</ButtonText>
      </Button>
    </View>
  )
}
