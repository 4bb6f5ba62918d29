/*
 * Gives the user two round buttons, for the microphone and for the sound, and a way to the
 * settings when the microphone is denied. The state belongs to the `voice` object that is passed
 * in; nothing is copied here, so the buttons change when that object does. Turning the microphone
 * on or off is awaited and may fail, which raises a toast, while the sound is switched without
 * waiting.
 */
import {View} from 'react-native'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {Mic_Stroke2_Corner0_Rounded as Mic} from '@/components/icons/Mic'
import {MicSlash_Stroke2_Corner0_Rounded as MicSlash} from '@/components/icons/MicSlash'
import {Mute_Stroke2_Corner0_Rounded as Mute} from '@/components/icons/Mute'
import {SpeakerVolumeFull_Stroke2_Corner0_Rounded as Speaker} from '@/components/icons/SpeakerVolumeFull'
import type {IconComponent} from '@/components/icons/template'
import {useRow} from '@/components/kit/row'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {openAppSettings} from '@/platform/app-settings'
import type {TableVoice} from '@/state/games/voice/voice'
import {useSay} from '../pieces'

/** The own microphone, and what the others say. */
export function Controls({voice}: {voice: TableVoice}) {
  const say = useSay()
  const row = useRow()
  const {on, busy, sound, micDenied, toggle, toggleSound} = voice
  // Both the label and the visible text of the button, so the two cannot drift apart.
  const settings = say('Open settings', 'افتح الإعدادات')
  // Whatever the reason, a falsy result of `toggle` ends in this toast. The lasting explanation
  // for a denied microphone hangs on `micDenied` instead, and stays after the toast has gone.
  const press = async () => {
    if (await toggle()) return
    Toast.show(say('The microphone did not turn on.', 'لم يعمل الميكروفون.'), {type: 'error'})
  }
  // The label names what the next press does, so it is the opposite of the state: while `on` is
  // true it offers to turn the microphone off. The name below stays the same. `void` drops the
  // promise, as nobody waits for the result of a press.
  return (
    <View style={a.gap_md}>
      <View style={[row, a.justify_center, a.gap_3xl]}>
        <Round
          testID="voiceMic"
          icon={on ? Mic : MicSlash}
          isOn={on}
          aria-busy={busy}
          name={say('Microphone', 'الميكروفون')}
          label={
            on
              ? say('Turn off the microphone', 'أغلق الميكروفون')
              : say('Turn on the microphone', 'افتح الميكروفون')
          }
          onPress={() => void press()}
        />
        <Round
          testID="voiceSound"
          icon={sound ? Speaker : Mute}
          isOn={sound}
          name={say('Sound', 'الصوت')}
          label={
            sound ? say('Turn off the sound', 'أغلق الصوت') : say('Turn on the sound', 'افتح الصوت')
          }
          onPress={toggleSound}
        />
      </View>
      {micDenied && (
        <View style={[a.gap_sm, a.align_center]}>
          <Text accessibilityLiveRegion="polite" style={[a.text_md, a.text_center]}>
            {say(
              'The phone does not let the app listen. You still hear the others.',
              'الهاتف لا يسمح للتطبيق بالاستماع. ما زلت تسمع الآخرين.',
            )}
          </Text>
          <Button
            label={settings}
            color="secondary"
            size="small"
            onPress={() => void openAppSettings()}
          >
            <ButtonText>{settings}</ButtonText>
          </Button>
        </View>
      )}
    </View>
  )
}

/**
 * `icon`, `isOn` and `name` are used by `Round` itself; the rest goes on to the button untouched.
 */
interface RoundProps {
  icon: IconComponent
  isOn: boolean
  /** Below it. */
  name: string
  /** What a press does. */
  label: string
  'aria-busy'?: boolean
  testID: string
  onPress: () => void
}

/**
 * Width and height are both set from this, so the button stays a circle.
 */
const SIDE = 64

/**
 * The spread comes first, so the colour, size and shape set after it win over anything that might
 * be added to the rest. The name is hidden from screen readers because the button's label already
 * says more.
 */
const Round = ({icon, isOn, name, ...button}: RoundProps) => (
  <View style={[a.align_center, a.gap_xs]}>
    <Button
      {...button}
      color={isOn ? 'primary' : 'secondary'}
      size="large"
      shape="round"
      style={{width: SIDE, height: SIDE}}
    >
      <ButtonIcon icon={icon} size="lg" />
    </Button>
    <Text aria-hidden style={a.text_sm}>
      {name}
    </Text>
  </View>
)
