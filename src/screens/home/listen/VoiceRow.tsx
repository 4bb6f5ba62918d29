import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {Pause_Filled_Corner0_Rounded as Pause} from '@/components/icons/Pause'
import {Play_Filled_Corner0_Rounded as Play} from '@/components/icons/Play'
import {useReading} from '@/components/kit/reading'
import {DocumentCover} from '@/components/library/DocumentCover'
import {useDocumentVoice} from '@/components/library/useDocumentVoice'
import {useLibraryLocale} from '@/components/library/useLibraryLocale'
import {useOpenDocument} from '@/components/library/useOpenDocument'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {LibraryDocument} from '@/lib/library/api/types'
import {SPACE} from '@/lib/library/look'

const COVER = {width: 56, height: 72, borderRadius: 8}

interface Props {
  document: LibraryDocument
  /** Before it starts. */
  onPlay: () => void
}

/** A text with a voice: a press opens it, the button reads it aloud. */
export function VoiceRow({document, onPlay}: Props) {
  const {t} = useLingui()
  const {listed, row, textStart, inLine} = useReading()
  const {atoms} = useTheme()
  const {localizeCard} = useLibraryLocale()
  const open = useOpenDocument()
  const doc = localizeCard(document)
  return (
    <View style={[row, a.align_center, styles.row]}>
      <Pressable
        testID={`voice-${doc.slug}`}
        accessibilityRole="button"
        accessibilityLabel={listed([doc.title, doc.author_name])}
        accessibilityValue={doc.duration ? {text: doc.duration} : undefined}
        accessibilityHint={t`Opens the text`}
        onPress={() => open(doc.slug)}
        style={({pressed}) => [
          row,
          a.flex_1,
          a.align_center,
          styles.text,
          pressed && {opacity: 0.6},
        ]}
      >
        <DocumentCover doc={doc} {...COVER} />
        <View style={[a.flex_1, a.gap_2xs]}>
          <Text
            emoji
            numberOfLines={2}
            style={[a.text_md, a.font_semi_bold, a.leading_snug, textStart]}
          >
            {doc.title}
          </Text>
          <Text
            numberOfLines={1}
            style={[a.text_sm, a.tabular, textStart, atoms.text_contrast_medium]}
          >
            {inLine(doc.author_name, doc.duration)}
          </Text>
        </View>
      </Pressable>
      <PlayButton doc={doc} onPlay={onPlay} />
    </View>
  )
}

function PlayButton({doc, onPlay}: {doc: LibraryDocument; onPlay: () => void}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const voice = useDocumentVoice(doc, onPlay)
  if (!voice) return null
  const {slug, title} = doc
  const isOn = voice.isPlaying || voice.isLoading
  const Sign = isOn ? Pause : Play
  return (
    <Pressable
      testID={`playVoice-${slug}`}
      accessibilityRole="button"
      accessibilityLabel={isOn ? t`Pause ${title}` : t`Listen to ${title}`}
      hitSlop={6}
      onPress={voice.toggle}
      style={({pressed}) => [styles.play, atoms.bg_contrast_50, pressed && {opacity: 0.6}]}
    >
      <Sign width={18} fill={atoms.text.color} />
    </Pressable>
  )
}

const styles = StyleSheet.create({
  row: {paddingHorizontal: SPACE.lg, gap: SPACE.md},
  text: {gap: SPACE.md, paddingVertical: SPACE.sm},
  play: {width: 40, height: 40, borderRadius: 20, alignItems: 'center', justifyContent: 'center'},
})
