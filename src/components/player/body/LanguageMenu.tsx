/*
 * Shows a small menu over the player for choosing between the original and Arabic. It holds no
 * state: the active row, the mark and the action come from the TrackText, and the caller mounts it
 * to open and unmounts it in onClose. A tap beside the menu, the back button and a choice all end
 * in that same onClose.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import Animated, {FadeIn, FadeOut} from 'react-native-reanimated'
import {PageText_Stroke2_Corner0_Rounded as Page} from '@/components/icons/PageText'
import {useReading} from '@/components/kit/reading'
import {SPINE_PRIMARY} from '@/components/kit/tokens'
import {SpineWave} from '@/components/spine/SpineWave'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import type {PlayerLanguage} from '@/state/player/language'
import {useBackButton} from '@/state/shell/layers'
import {Tap} from '../buttons'
import type {TrackText} from './useTrackText'

interface Props {
  text: TrackText
  /** Above what opened it. */
  bottom: number
  /**
   * Has to unmount the menu, as nothing in here hides it. The fade out runs on that unmount.
   */
  onClose: () => void
}

const INK = '#FFFFFF'
const MUTED = 'rgba(255,255,255,0.66)'

export function LanguageMenu({text: {language, arabic, choose}, bottom, onClose}: Props) {
  const {t} = useLingui()
  const {atStart} = useReading()
  useBackButton(onClose)
  // Closes first, then chooses. Picking the language that is already active therefore just closes
  // the menu, since choose returns early for it.
  const pick = (next: PlayerLanguage) => {
    onClose()
    choose(next)
  }
  const inks = {ink: INK, muted: MUTED}
  // The backdrop comes before the menu, so the menu lies on top and takes its own taps. In the
  // other order each tap on a row would only close it.
  return (
    <>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t`Close`}
        onPress={onClose}
        style={StyleSheet.absoluteFill}
      />
      <Animated.View
        testID="playerLanguages"
        entering={FadeIn.duration(140)}
        exiting={FadeOut.duration(100)}
        style={[styles.menu, atStart(16), {bottom}]}
      >
        <LanguageRow
          {...inks}
          label={t`Original`}
          active={language === 'en'}
          onPress={() => pick('en')}
        />
        <View style={styles.line} />
        <LanguageRow
          {...inks}
          label={t`Arabic`}
          active={language === 'ar'}
          mark={arabic}
          onPress={() => pick('ar')}
        />
      </Animated.View>
    </>
  )
}

interface RowProps {
  label: string
  active: boolean
  /** What the language brings: a voice, or a text alone. */
  mark?: 'dub' | 'text'
  ink: string
  muted: string
  onPress: () => void
}

/**
 * The active row has the full ink, the other the muted one. A dub is marked by a wave that stands
 * still, a text alone by a page, and without a mark, as for the original, nothing follows the
 * label.
 */
function LanguageRow({label, active, mark, ink, muted, onPress}: RowProps) {
  const {row} = useReading()
  return (
    <Tap label={label} active={active} sink={0.98} onPress={onPress} style={[row, styles.row]}>
      <Text style={[a.flex_1, a.text_md, a.font_semi_bold, {color: active ? ink : muted}]}>
        {label}
      </Text>
      {mark === 'dub' && <SpineWave playing={false} dims={false} color={SPINE_PRIMARY} />}
      {mark === 'text' && <Page width={13} fill={muted} />}
    </Tap>
  )
}

const styles = StyleSheet.create({
  menu: {
    position: 'absolute',
    minWidth: 190,
    borderRadius: 18,
    borderCurve: 'continuous',
    overflow: 'hidden',
    backgroundColor: '#1B1E23',
    boxShadow: '0 8px 28px rgba(0,0,0,0.4)',
  },
  row: {height: 50, paddingHorizontal: 16, gap: 12},
  line: {height: StyleSheet.hairlineWidth, backgroundColor: 'rgba(255,255,255,0.14)'},
})
