/*
 * Draws one person of a voice room: the face in its ring, the name, a line on the state of the
 * connection and, for others, a volume and a mute button. What is shown is read from the `voice`
 * object, with muting and volume looked up by did, and presses go back to it; nothing is stored
 * here. Speaking comes from a hook of its own, so the line about the state can change without a
 * new `voice`.
 */
import {useLingui} from '@lingui/react'
import {View} from 'react-native'
import {Button, ButtonIcon} from '@/components/Button/Button'
import {MinusIcon} from '@/components/icons/MinusIcon'
import {Mute_Stroke2_Corner0_Rounded as Mute} from '@/components/icons/Mute'
import {PlusSmall_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusSmall'
import {SpeakerVolumeFull_Stroke2_Corner0_Rounded as Speaker} from '@/components/icons/SpeakerVolumeFull'
import {useRow} from '@/components/kit/row'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {atoms as a, useStatusColors, useTheme} from '@/components/theme'
import type {RoomPerson} from '@/lib/games/api/rooms'
import {type TableVoice, useSpeaking} from '@/state/games/voice/voice'
import {useSay} from '../pieces'
import {VoiceRing} from './VoiceRing'

/**
 * Ring and avatar must get the same size, as the ring is placed around a box of this side.
 */
const FACE = 48
/**
 * Five steps of 20 percent each, and as many bars.
 */
const STEPS = 5

interface Props {
  person: RoomPerson
  isMe: boolean
  voice: TableVoice
}

/** Somebody at the table: whether they are heard, and how loud. */
export function VoicePerson({person: {did, name, avatar, away}, isMe, voice}: Props) {
  const say = useSay()
  const row = useRow()
  const {atoms} = useTheme()
  const {success} = useStatusColors()
  // Somebody whose volume was never touched may have no entry, which counts as not muted.
  const {muted} = voice.volumes[did] ?? {muted: false}
  // One's own row goes by the microphone; the others go by the set of connected dids.
  const isConnected = isMe ? voice.on : voice.connected.has(did)
  // `||` and not `??`, so that an empty name is replaced as well.
  const shownName = name || say('Somebody', 'أحدهم')
  // Names the next press, not the state; the button then asks for the opposite of `muted`.
  const toggle = muted ? say('Unmute', 'إلغاء كتم') : say('Mute', 'كتم')
  return (
    <View testID={`voice-${did}`} style={[row, a.align_center, a.gap_lg, a.p_md]}>
      <VoiceRing did={did} size={FACE}>
        <UserAvatar size={FACE} avatar={avatar} name={shownName} />
      </VoiceRing>
      <View style={[a.flex_1, a.gap_2xs]}>
        <Text emoji numberOfLines={1} style={[a.text_md, a.font_semi_bold]}>
          {isMe ? say('You', 'أنت') : shownName}
        </Text>
        <Text
          numberOfLines={1}
          testID={`voiceState-${did}`}
          style={[a.text_sm, isConnected ? {color: success} : atoms.text_contrast_medium]}
        >
          <State
            did={did}
            isMe={isMe}
            isConnected={isConnected}
            muted={muted}
            away={away}
            voice={voice}
          />
        </Text>
        {!isMe && <Volume did={did} name={shownName} voice={voice} />}
      </View>
      {!isMe && (
        <Button
          label={`${toggle} ${shownName}`}
          testID={`mute-${did}`}
          color={muted ? 'negative_subtle' : 'secondary'}
          size="large"
          shape="round"
          onPress={() => voice.mutePeer(did, !muted)}
        >
          <ButtonIcon icon={muted ? Mute : Speaker} />
        </Button>
      )}
    </View>
  )
}

interface StateProps extends Pick<Props, 'isMe' | 'voice'> {
  did: string
  isConnected: boolean
  muted: boolean
  away?: boolean
}

/**
 * The first match wins, so the order matters. Somebody who is connected, heard and muted reads
 * “Muted for you”, while speaking goes before everything else, muted or not.
 */
function State({did, isMe, isConnected, muted, away, voice}: StateProps) {
  const say = useSay()
  // Called before the first return, since a hook may not be skipped between renders.
  const speaks = useSpeaking(did)
  if (speaks) return say('Speaking', 'يتحدث')
  if (isMe)
    return isConnected ? say('Microphone on', 'الميكروفون مفتوح') : say('Listening', 'يستمع')
  // `away` counts only while there is no connection; a connected person does not read as away.
  if (!isConnected) return away ? say('Away', 'غائب') : say('Connecting…', 'جارٍ الاتصال…')
  if (muted) return say('Muted for you', 'مكتوم عندك')
  // Being connected is not yet being heard: until the did is in `heard`, the line says that no
  // sound has come.
  return voice.heard.has(did)
    ? say('Connected', 'متصل')
    : say('Connected, no sound yet', 'متصل بلا صوت بعد')
}

/** In steps, so that keys and a screen reader set it as a finger does. */
function Volume({did, name, voice}: {did: string; name: string; voice: TableVoice}) {
  const say = useSay()
  const row = useRow()
  const {atoms, palette} = useTheme()
  // With no entry the volume is 1, so step 5. `??` matters here: a volume of 0 has to stay step 0,
  // where `||` would make it full. A volume between two steps is rounded, so 0.5 gives 2.5 and
  // then step 3.
  const step = Math.round((voice.volumes[did]?.volume ?? 1) * STEPS)
  // At its end a button stays one: whoever uses keys would lose their place.
  const set = (next: number) => voice.setPeerVolume(did, Math.min(STEPS, Math.max(0, next)) / STEPS)
  // Made from the step and not from the stored volume, so the number agrees with the bars: a
  // stored 0.5 reads as 60 percent with three bars lit.
  const share = useLingui().i18n.number(step / STEPS, {style: 'percent'})
  // The bars are hidden from screen readers, as both buttons carry the share in their labels. At
  // step 3 the bars 0, 1 and 2 are filled. A press goes from the rounded step to the next: louder
  // from there stores 4 / 5, which is 0.8.
  return (
    <View style={[row, a.align_center, a.gap_sm, a.pt_xs]}>
      <Button
        label={`${say('Quieter', 'أخفض')}: ${name}, ${share}`}
        testID={`quieter-${did}`}
        color="secondary"
        size="small"
        shape="round"
        onPress={() => set(step - 1)}
      >
        <MinusIcon size={16} style={{color: atoms.text.color}} />
      </Button>
      <View aria-hidden style={[row, a.flex_1, a.gap_2xs, {maxWidth: 110}]}>
        {Array.from({length: STEPS}, (_, at) => (
          <View
            key={at}
            style={[
              a.flex_1,
              a.rounded_full,
              {height: 6},
              {backgroundColor: at < step ? palette.primary_500 : palette.contrast_200},
            ]}
          />
        ))}
      </View>
      <Button
        label={`${say('Louder', 'أعلى')}: ${name}, ${share}`}
        testID={`louder-${did}`}
        color="secondary"
        size="small"
        shape="round"
        onPress={() => set(step + 1)}
      >
        <ButtonIcon icon={Plus} />
      </Button>
    </View>
  )
}
