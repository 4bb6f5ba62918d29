/*
 * Lists the other people at the table in a sheet, each with a mute switch and a volume slider.
 * Volumes and mutes live in the `voice` object from the parent: a row reads its entry by `did` and
 * writes back through the same object, so a change shows once the parent passes new values. The
 * page inside the sheet is mounted while the sheet is open, which also limits the rows' profile
 * queries and speaking hooks to that time.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {SimpleSlider} from '@/components/controls/SimpleSlider'
import {VoicesSwitch} from '@/components/games/mic/VoicesSwitch'
import {Mute_Stroke2_Corner0_Rounded as Mute} from '@/components/icons/Mute'
import {SpeakerVolumeFull_Stroke2_Corner0_Rounded as Speaker} from '@/components/icons/SpeakerVolumeFull'
import {useReading} from '@/components/kit/reading'
import {callOf} from '@/components/live/Speaker'
import {MirvakSheet, SHEET, SheetHead, SheetNoteText, SheetScroll} from '@/components/MirvakSheet'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {cap, FONT, T} from '@/lib/games/look/table'
import type {Seat} from '@/lib/mariass/seats'
import {type TableVoice, useSpeaking} from '@/state/games/voice/voice'
import {useProfileQuery} from '@/state/people/queries/profile/query'

/**
 * Narrowed to what the page uses and passes on to `VoicesSwitch`, so a caller need not supply a
 * whole `TableVoice`.
 */
type Voice = Pick<TableVoice, 'volumes' | 'setPeerVolume' | 'mutePeer' | 'sound' | 'toggleSound'>

interface Props {
  open: boolean
  voice: Voice
  /**
   * While this is undefined, the filter in `VoicePage` removes nobody.
   */
  me: string | undefined
  /**
   * A null seat means that `nameOf` cannot be asked, and the row has to rely on the profile for a
   * name.
   */
  people: readonly {did: string; seat: Seat | null}[]
  /** What the table calls somebody. */
  nameOf: (seat: Seat) => string
  onClose: () => void
}

/** Who is heard at the table, and how loud. */
export function VoiceSheet({open, onClose, ...page}: Props) {
  const {t} = useLingui()
  // The sheet itself stays rendered when closed, so that `open` can drive it; an empty View then
  // takes the place of the page.
  return (
    <MirvakSheet
      open={open}
      tone="dusk"
      testID="mariassVoices"
      label={t`Voices at the table`}
      onClose={onClose}
    >
      {open ? <VoicePage {...page} /> : <View />}
    </MirvakSheet>
  )
}

function VoicePage({voice, me, people, nameOf}: Omit<Props, 'open' | 'onClose'>) {
  const {t} = useLingui()
  // Compared by `did` and not by seat, because people without a seat are listed as well.
  const others = people.filter(({did}) => did !== me)
  return (
    <SheetScroll fit head={<SheetHead title={t`Voices at the table`} />}>
      <VoicesSwitch voice={voice} />
      {others.length === 0 && <SheetNoteText>{t`Nobody else is here yet.`}</SheetNoteText>}
      {others.map(({did, seat}) => (
        <PersonRow key={did} did={did} told={seat === null ? '' : nameOf(seat)} voice={voice} />
      ))}
    </SheetScroll>
  )
}

function PersonRow({did, told, voice}: {did: string; told: string; voice: Voice}) {
  const {t} = useLingui()
  const {row, textStart} = useReading()
  const {data: profile} = useProfileQuery({did})
  // Called per row, so that a change in who speaks can redraw one row without the whole list.
  const isSpeaking = useSpeaking(did)
  // The profile is undefined until its query answers, so the table's name fills in first and may
  // be replaced later. `||` also lets an empty result fall through to it.
  const name = callOf(profile) || told
  // Somebody without an entry counts as heard at full volume, which puts the slider at its upper
  // end.
  const {volume, muted} = voice.volumes[did] ?? {volume: 1, muted: false}
  // Muting outranks speaking in both signs: a muted person who talks gets no coloured ring and the
  // note still says that they are not heard. The ring keeps its width of 3 and merely turns
  // transparent, so the row does not shift when somebody starts to speak.
  return (
    <View style={styles.person}>
      <View style={[row, styles.head]}>
        <View style={[styles.face, isSpeaking && !muted && {borderColor: T.us}]}>
          <UserAvatar noBorder size={FACE} avatar={profile?.avatar} name={name} />
        </View>
        <View style={styles.words}>
          <Text emoji numberOfLines={1} style={[textStart, styles.name]}>
            {name}
          </Text>
          <Text style={[textStart, styles.note]}>
            {muted ? t`You don’t hear them` : isSpeaking ? t`Speaks` : t`Quiet`}
          </Text>
        </View>
        <Pressable
          testID={`mariassMute-${did}`}
          role="switch"
          aria-checked={muted}
          accessibilityLabel={t`Mute ${name}`}
          onPress={() => voice.mutePeer(did, !muted)}
          style={({pressed}) => [styles.mute, pressed && {opacity: 0.6}]}
        >
          {muted ? (
            <Mute size="md" style={{color: T.them}} />
          ) : (
            <Speaker size="md" style={{color: T.text}} />
          )}
        </Pressable>
      </View>
      <VolumeSlider
        label={t`How loud ${name} is`}
        value={volume}
        isOff={muted}
        onChange={value => voice.setPeerVolume(did, value)}
      />
    </View>
  )
}

interface VolumeProps {
  label: string
  value: number
  isOff: boolean
  onChange: (value: number) => void
}

/**
 * Steps of 0.05 from 0 to 1 give 21 positions. `isOff` just dims the slider: it can still be moved
 * while the person is muted, and moving it sets the volume without touching the mute.
 */
const VolumeSlider = ({label, value, isOff, onChange}: VolumeProps) => (
  <SimpleSlider
    label={label}
    minimumValue={0}
    maximumValue={1}
    step={0.05}
    value={value}
    minimumTrackTintColor={T.gold}
    maximumTrackTintColor={T.chipStrong}
    thumbTintColor={T.goldBright}
    onValueChange={onChange}
    style={[styles.slider, isOff && {opacity: 0.4}]}
  />
)

/**
 * The ring adds 3 on each side, so the face measures 46 outside. That is why its radius is taken
 * from `FACE + 6` and not from `FACE`.
 */
const FACE = 40
const MUTE = 40

const styles = StyleSheet.create({
  person: {paddingHorizontal: SHEET.SIDE, paddingVertical: 8},
  head: {alignItems: 'center', gap: 12},
  face: {borderRadius: cap(FACE + 6), borderWidth: 3, borderColor: 'transparent'},
  words: {flex: 1},
  name: {color: T.text, fontSize: FONT.lead, fontWeight: '700'},
  note: {color: T.textSoft, fontSize: FONT.body},
  mute: {
    width: MUTE,
    height: MUTE,
    borderRadius: cap(MUTE),
    backgroundColor: T.chip,
    alignItems: 'center',
    justifyContent: 'center',
  },
  slider: {height: 36, marginHorizontal: 10},
})
