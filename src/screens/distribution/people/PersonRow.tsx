/*
 * Draws one person as a row of fixed height with two areas to press: the wide part opens the
 * person, the end confirms them. The person is read again from the local register by id, with the
 * one from the list as a fallback, so the check can turn before the list itself is renewed. Once
 * confirmed, the end is a plain mark and no longer a button.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {CheckThick_Stroke2_Corner0_Rounded as Check} from '@/components/icons/CheckThick'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {Person} from '@/lib/distribution/api/types'
import {nameOf} from '@/lib/distribution/person'
import {InitialsAvatar} from '@/screens/distribution/kit/InitialsAvatar'
import {MOST_SCALE, PERSON_ROW_HEIGHT} from '@/screens/distribution/kit/metrics'
import {CodeChip} from '@/screens/distribution/kit/Tag'
import {useLocalPerson} from '@/state/distribution/people'

interface Props {
  person: Person
  onOpen: (personId: string) => void
  onConfirm: (personId: string) => void
}

/** Somebody of the register. The check confirms them with one tap; only their page takes that back. */
export function PersonRow({person: listed, onOpen, onConfirm}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const reading = useReading()
  // The list may be a moment behind.
  const person = useLocalPerson(listed.id) ?? listed
  // A missing `confirmed` counts as open, so the row offers the check.
  const {id, code, neighborhood, confirmed = false} = person
  // The fallback serves the text and the spoken labels; the avatar gets the bare name, so that no
  // initials come from the fallback.
  const name = nameOf(person) || t`Without a name`
  // The two areas lie side by side and not one inside the other, so a tap on the check does not
  // open the person as well. The mark of a confirmed person is hidden from screen readers, since
  // the label of the wide part already says 'Confirmed'. Both texts are cut to one line and their
  // scaling is capped, because the row cannot grow.
  return (
    <View style={[reading.row, styles.row]}>
      <Pressable
        role="button"
        accessibilityLabel={reading.listed([name, code, neighborhood, confirmed && t`Confirmed`])}
        onPress={() => onOpen(id)}
        style={({pressed}) => [
          reading.row,
          styles.person,
          reading.paddingStart(16),
          pressed && atoms.bg_contrast_25,
        ]}
      >
        <InitialsAvatar name={nameOf(person)} confirmed={confirmed} />
        <View style={[a.flex_1, a.gap_xs]}>
          <Text
            numberOfLines={1}
            maxFontSizeMultiplier={MOST_SCALE}
            style={[a.text_lg, a.font_medium]}
          >
            {name}
          </Text>
          <View style={[reading.row, a.align_center, a.gap_sm]}>
            {!!code && <CodeChip code={code} />}
            <Text
              numberOfLines={1}
              maxFontSizeMultiplier={MOST_SCALE}
              style={[a.flex_1, a.text_sm, atoms.text_contrast_medium]}
            >
              {neighborhood}
            </Text>
          </View>
        </View>
      </Pressable>
      {confirmed ? (
        <View aria-hidden importantForAccessibility="no-hide-descendants" style={styles.end}>
          <CheckMark isOn />
        </View>
      ) : (
        <Pressable
          role="button"
          accessibilityLabel={t`Confirm ${name}`}
          onPress={() => onConfirm(id)}
          style={({pressed}) => [styles.end, pressed && {opacity: 0.5}]}
        >
          <CheckMark />
        </Pressable>
      )}
    </View>
  )
}

/**
 * Draws the mark and takes no taps; the pressable around it does. The border is there in both
 * states, so the size stays the same when the check turns on.
 */
function CheckMark({isOn = false}: {isOn?: boolean}) {
  const {palette} = useTheme()
  return (
    <View
      style={[
        styles.mark,
        isOn
          ? {backgroundColor: palette.positive_500, borderColor: palette.positive_500}
          : {borderColor: palette.contrast_400},
      ]}
    >
      <Check size="sm" fill={isOn ? palette.white : palette.contrast_400} />
    </View>
  )
}

/**
 * `row` and `end` share one height, so the area for the thumb reaches from the top of the row to
 * its bottom. It is 68 wide around a mark of 34, which leaves 17 on either side. The radius of 17
 * is half the mark's width and makes it a circle; a new size needs a new radius.
 */
const styles = StyleSheet.create({
  row: {height: PERSON_ROW_HEIGHT},
  person: {...a.flex_1, ...a.align_center, ...a.gap_md},
  /** The whole end of the row, for a thumb. */
  end: {width: 68, height: PERSON_ROW_HEIGHT, ...a.align_center, ...a.justify_center},
  mark: {
    width: 34,
    height: 34,
    borderRadius: 17,
    borderWidth: 2,
    ...a.align_center,
    ...a.justify_center,
  },
})
