/*
 * Lays out the pieces that rooms are built of: a door with its chips for each of three kinds of
 * place, a pill for new things, and two quiet states. The doors differ only in their kind, while
 * labels, chips and icon are shared, so a difference between them comes from the kind alone.
 * Presses do nothing.
 */
import {View} from 'react-native'
import {Newspaper_Stroke2_Corner2_Rounded as Newspaper} from '@/components/icons/Newspaper'
import {useReading} from '@/components/kit/reading'
import {atoms as a} from '@/components/theme'
import {DoorHead, NewPill, PlaceChips} from '@/screens/home/room-kit/door'
import {Quiet} from '@/screens/home/room-kit/Quiet'
import {type PlaceKind, useToneGround} from '@/screens/home/room-kit/tones'
import {Sample, useSay} from './pieces'

const KINDS: PlaceKind[] = ['news', 'library', 'shop']

/** What the rooms of Home are laid out with. */
export function Rooms() {
  const say = useSay()
  const {selfStart} = useReading()
  // Named after the style property so that it can go into the style object as it is. All the doors
  // stand on this one ground.
  const backgroundColor = useToneGround()
  // The label serves as the key too, so the four must differ in each language.
  const chips = [
    say('Today', 'اليوم'),
    say('This week', 'هذا الأسبوع'),
    say('What you keep', 'ما تحتفظ به'),
    say('Long reads', 'قراءات طويلة'),
  ].map(label => ({key: label, label, hint: '', onPress: () => {}}))
  return (
    <View style={a.gap_xl}>
      {KINDS.map(kind => (
        <View key={kind} style={[a.gap_md, {backgroundColor, borderRadius: 18, padding: 16}]}>
          <DoorHead
            kind={kind}
            glyph={<Newspaper size="xs" fill="#FFFFFF" />}
            label={say('A place', 'مكان')}
            meta={say('12 things', '12 شيئًا')}
          />
          <PlaceChips kind={kind} chips={chips} />
        </View>
      ))}
      <Sample label="Something new">
        <View style={selfStart}>
          <NewPill label={say('New', 'جديد')} />
        </View>
      </Sample>
      <Quiet kind="live" title={say('Nobody is live', 'لا أحد على الهواء')} body="…" />
      <Quiet kind="watch" title={say('No videos', 'لا مقاطع')} body="…" />
    </View>
  )
}
