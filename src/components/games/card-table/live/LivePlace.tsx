/*
 * Shows a place as a face with a name, or as a dashed circle with a sign when nobody sits there.
 * Whether a person is given decides the picture, the text below and the spoken label together.
 * Whether `onPress` is given decides separately if the place can be pressed, so a taken place may
 * still be a button.
 */
import {Pressable, StyleSheet, View} from 'react-native'
import {useNamed} from '@/components/kit/named'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {cap, FONT, T} from '@/lib/games/look/table'

/**
 * Shared by the avatar and the free circle, so the row keeps its height when somebody sits down.
 */
const FACE = 46

interface Props {
  testID?: string
  name: string
  /** Somebody who sits there. */
  person?: {name: string; avatar?: string | null} | null
  /** What stands where nobody does. */
  sign: string
  /**
   * Without it the place is disabled and carries no button role, so it reads as plain content.
   */
  onPress?: () => void
}

/** One place of a card table in a live, before the cards are dealt. */
export function LivePlace({testID, name, person, sign, onPress}: Props) {
  // Joins the name of the place with that of the person for the label; the text on screen shows
  // just one of them.
  const named = useNamed()
  return (
    <Pressable
      accessible
      testID={testID}
      role={onPress && 'button'}
      accessibilityLabel={person ? named(name, person.name) : name}
      disabled={!onPress}
      onPress={onPress}
      style={({pressed}) => [styles.place, pressed && {opacity: 0.7}]}
    >
      {person ? (
        <UserAvatar noBorder size={FACE} avatar={person.avatar ?? undefined} name={person.name} />
      ) : (
        <View style={styles.free}>
          <Text allowFontScaling={false} style={styles.sign}>
            {sign}
          </Text>
        </View>
      )}
      <Text numberOfLines={1} maxFontSizeMultiplier={1.2} style={styles.name}>
        {person?.name ?? name}
      </Text>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  place: {width: 104, alignItems: 'center', gap: 4},
  free: {
    width: FACE,
    height: FACE,
    borderRadius: cap(FACE),
    borderWidth: 1.5,
    borderStyle: 'dashed',
    borderColor: T.gold,
    backgroundColor: T.glass,
    alignItems: 'center',
    justifyContent: 'center',
  },
  sign: {color: T.goldBright, fontSize: FONT.title, lineHeight: 26, fontWeight: '800'},
  name: {color: T.text, fontSize: FONT.small, fontWeight: '700', textAlign: 'center'},
})
