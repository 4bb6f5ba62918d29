/*
 * Draws a banner that leads to the search for contacts, with a button to dismiss it. Whether it
 * shows is not kept here: one hook supplies both the flag and the function that closes it. The
 * link and the closing button lie side by side, not one inside the other, so a press that
 * dismisses the banner does not open the search as well.
 */
import {useLingui} from '@lingui/react/macro'
import {StackActions} from '@react-navigation/native'
import {LinearGradient} from 'expo-linear-gradient'
import {Pressable, StyleSheet, View} from 'react-native'
import {Button, ButtonIcon} from '@/components/Button/Button'
import {Contacts_Stroke2_Corner2_Rounded as Contacts} from '@/components/icons/Contacts'
import {TimesLarge_Stroke2_Corner0_Rounded as Cross} from '@/components/icons/TimesLarge'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {ACCENT_RAMP, atoms as a, useTheme} from '@/components/theme'
import {useInternalState} from '@/state/people/find-contacts-banner'
import {navigationRef} from '@/state/shell/navigation/ref'

/** Invites to look for friends in the address book, until it is sent away. */
export function FindContactsBannerNUX() {
  // Navigation goes through the shared ref, so the banner needs no navigation prop from the list
  // that hosts it. The action is a push, which puts a new screen on top and leaves the current one
  // to come back to.
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const {row, either} = useReading()
  const {visible, close} = useInternalState()
  // Returns only after the hooks have run. Once the flag turns false the banner takes up no room,
  // its margins included.
  if (!visible) return null
  // Mirrors the gradient with the reading direction: 0 to 1 runs from the top left to the bottom
  // right, 1 to 0 from the top right to the bottom left.
  const [start, end] = either([0, 1], [1, 0])
  return (
    <View style={[a.mx_lg, a.my_md, a.rounded_lg, a.overflow_hidden]}>
      <LinearGradient
        colors={[palette.primary_50, palette.contrast_25]}
        start={{x: start, y: 0}}
        end={{x: end, y: 1}}
        style={StyleSheet.absoluteFill}
      />
      <View style={[row, a.align_center]}>
        <Pressable
          accessibilityRole="link"
          onPress={() => navigationRef.dispatch(StackActions.push('FindContactsFlow'))}
          style={({pressed}) => [
            row,
            a.flex_1,
            a.align_center,
            a.gap_md,
            a.p_md,
            pressed && {opacity: 0.6},
          ]}
        >
          <Friends />
          <View style={a.flex_1}>
            <Text style={[a.text_md, a.font_semi_bold, a.leading_snug]}>
              {t`Find people you know`}
            </Text>
            <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
              {t`See who is already here`}
            </Text>
          </View>
        </Pressable>
        <Button
          label={t`Don’t show this again`}
          size="small"
          color="secondary"
          variant="ghost"
          shape="round"
          onPress={close}
        >
          <ButtonIcon icon={Cross} />
        </Button>
      </View>
    </View>
  )
}

/**
 * Centred by hand in a box 44 high: a disc of 30 gets a top of (44 - 30) / 2 = 7. Another height
 * of the box needs another number here.
 */
const Disc = ({color, size, x}: {color: string; size: number; x: number}) => (
  <View
    style={[
      a.absolute,
      a.rounded_full,
      {width: size, height: size, top: (44 - size) / 2, left: x, backgroundColor: color},
    ]}
  />
)

/** Three who stand together. */
function Friends() {
  // The outer discs cover 0 to 30 and 38 to 68, which fills the width of 68. The middle one covers
  // 12 to 56 and comes last, so it is painted over both, hiding up to 18 of each. Its place and
  // the sizes have to change together.
  return (
    <View style={{width: 68, height: 44}}>
      <Disc color="#5EE7D8" size={30} x={0} />
      <Disc color="#7A5CFF" size={30} x={38} />
      <View
        style={[
          a.absolute,
          a.rounded_full,
          a.align_center,
          a.justify_center,
          {width: 44, height: 44, left: 12, backgroundColor: ACCENT_RAMP.primary_600},
        ]}
      >
        <Contacts width={22} fill="#FFFFFF" />
      </View>
    </View>
  )
}
