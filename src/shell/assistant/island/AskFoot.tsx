/*
 * Draws the foot of the ask island: a note, the photo that goes along, and the question field with
 * its photo and microphone buttons. Draft, photo and note live in the island's shared state, so
 * typing, dictation and the buttons all write through `changeAskIsland`, and the parts draw again
 * from what they read there. The room called 'ask' tells whether a turn is running, which makes
 * the field busy and offers a way to stop. A question leaves through `askVorn`, a photo to be sold
 * through `listIt`.
 */
import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {Pressable, StyleSheet, View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {useQuietGround} from '@/components/Button/context'
import {Image_Stroke2_Corner0_Rounded as Picture} from '@/components/icons/Image'
import {useIslandWhole} from '@/components/island/grow'
import {useIslandPress} from '@/components/island/press'
import {useReading} from '@/components/kit/reading'
import {Loader} from '@/components/Loader/Loader'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {QuestionField} from '@/screens/assistant/ask/QuestionField'
import {changeAskIsland, useAskIsland} from '@/state/assistant/ask/island'
import {useAskAssistant} from '@/state/assistant/ask/useAskAssistant'
import {useVornRoom} from '@/state/assistant/rooms/rooms'
import {stopAssistantTurn} from '@/state/assistant/rooms/run-turn'
import {voiceAvailable} from '@/state/assistant/voice/listen'
import {useWhenCovered} from '@/state/shell/in-sight'
import {MicGlyph} from './marks'
import {useDictation} from './useDictation'

/** Where one asks in the island, with the photo that goes along. */
export function AskFoot({onHeight}: {onHeight: (height: number) => void}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const press = useIslandPress()
  const {sending, isLoading} = useVornRoom('ask')
  const {draft, focusAt, photo, isUploading} = useAskIsland()
  // `expand` comes from the island around the foot; where there is none, undefined is passed
  // instead.
  const {askVorn, addPhoto} = useAskAssistant(useIslandWhole()?.expand)
  // Heard words take the draft's place and are not added to it. They land where typed words do, so
  // sending needs no path of its own for speech.
  const dictation = useDictation(words => changeAskIsland({draft: words}))
  // Listening ends when something covers the foot, so that no words go on arriving in a draft that
  // is out of sight.
  useWhenCovered(dictation.stop, dictation.isListening)
  // The height is measured because the note and the photo come and go. It is rounded before it
  // goes up, so 87.6 is reported as 88 and a shift within the same whole number gives the same
  // value. The photo row shows from the start of an upload, when its url is still null.
  return (
    <View
      onLayout={({nativeEvent}) => onHeight(Math.round(nativeEvent.layout.height))}
      style={styles.foot}
    >
      <Note />
      {(photo || isUploading) && <Photo url={photo} />}
      <QuestionField
        id="askIsland"
        placeholder={t`Ask anything`}
        words={draft}
        onType={words => changeAskIsland({draft: words})}
        onSend={() => {
          // What is heard after it would bring the words back.
          if (dictation.isListening) dictation.stop()
          // Sends the draft that this render holds, so stopping the dictation just before takes
          // nothing from the question.
          askVorn(draft)
        }}
        isBusy={sending || !!isLoading || isUploading}
        focusAt={focusAt}
        onStop={sending ? () => stopAssistantTurn('ask') : undefined}
        trailing={<Dictate {...dictation} />}
        leading={
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={t`Add a photo`}
            disabled={isUploading || !!photo}
            {...press(() => void addPhoto())}
            style={({pressed}) => [
              styles.seat,
              (pressed || isUploading || !!photo) && {opacity: 0.4},
            ]}
          >
            <Picture size="lg" style={atoms.text_contrast_high} />
          </Pressable>
        }
      />
    </View>
  )
}

/** What is said is written into the field. */
function Dictate({isListening, start, stop}: ReturnType<typeof useDictation>) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const press = useIslandPress()
  const {draft} = useAskIsland()
  // The microphone gives way as soon as there are words to send; a draft of spaces counts as none.
  // While listening it stays, because the heard words fill the draft themselves and this button is
  // what stops them.
  if (!voiceAvailable() || (draft.trim() && !isListening)) return null
  return (
    <Pressable
      testID="askIslandMic"
      accessibilityRole="button"
      accessibilityLabel={isListening ? t`Stop listening` : t`Speak`}
      {...press(isListening ? stop : () => void start())}
      style={({pressed}) => [
        styles.seat,
        a.rounded_full,
        pressed && {opacity: 0.6},
        isListening && {backgroundColor: palette.primary_500},
      ]}
    >
      <MicGlyph color={isListening ? '#FFFFFF' : atoms.text_contrast_high.color} />
    </Pressable>
  )
}

/** The photo that goes with the next question, or becomes something to sell. */
function Photo({url}: {url: string | null}) {
  const {t} = useLingui()
  const ground = useQuietGround()
  const {atoms} = useTheme()
  const {row} = useReading()
  const press = useIslandPress()
  const {listIt} = useAskAssistant(useIslandWhole()?.expand)
  // The same room as the field's, so a photo can't be put up for sale while a turn is running or
  // the room is loading. Removing stays possible, since it only clears the photo in the shared
  // state.
  const {sending, isLoading} = useVornRoom('ask')
  // Both checks are on `url`: without one the row shows a loader and a line that asks for
  // patience, with one the picture and its two buttons. So neither button is there before the
  // photo has an address to act on.
  return (
    <View style={[row, styles.photo]}>
      {url ? (
        <Image
          accessibilityIgnoresInvertColors
          source={url}
          contentFit="cover"
          style={[styles.thumb, atoms.bg_contrast_100]}
        />
      ) : (
        <View style={[styles.thumb, a.align_center, a.justify_center, ground]}>
          <Loader size="md" />
        </View>
      )}
      {url ? (
        <>
          <Button
            label={t`Sell this`}
            size="small"
            color="secondary"
            disabled={sending || isLoading}
            {...press(() => void listIt(url))}
          >
            <ButtonText>{t`Sell this`}</ButtonText>
          </Button>
          <Button
            label={t`Remove the photo`}
            size="small"
            variant="ghost"
            color="secondary"
            {...press(() => changeAskIsland({photo: null}))}
          >
            <ButtonText>{t`Remove`}</ButtonText>
          </Button>
        </>
      ) : (
        <Text style={[a.text_sm, atoms.text_contrast_medium]}>{t`The photo is on its way…`}</Text>
      )}
    </View>
  )
}

function Note() {
  const {t} = useLingui()
  const {palette} = useTheme()
  const {row} = useReading()
  const press = useIslandPress()
  const ground = useQuietGround()
  const {note} = useAskIsland()
  // Stands after the hooks, which have to run whether there is a note or not.
  if (!note) return null
  const {text, retry} = note
  // The whole note is the button. With a `retry`, a tap runs that and the note is not cleared
  // here; without one, a tap clears it. The polite live region lets Android read a new note out
  // without cutting off what is being spoken.
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLiveRegion="polite"
      {...press(retry ?? (() => changeAskIsland({note: null})))}
      style={({pressed}) => [styles.note, row, ground, pressed && {opacity: 0.6}]}
    >
      <Text style={[a.flex_1, a.text_sm, a.font_medium]}>{text}</Text>
      {retry && (
        <Text style={[a.text_sm, a.font_semi_bold, {color: palette.primary_600}]}>
          {t`Try again`}
        </Text>
      )}
    </Pressable>
  )
}

/**
 * `seat` is shared by the photo and microphone buttons, which keeps the two ends of the field the
 * same size.
 */
const styles = StyleSheet.create({
  foot: {paddingHorizontal: 8, paddingBottom: 8},
  seat: {width: 40, height: 40, alignItems: 'center', justifyContent: 'center'},
  photo: {alignItems: 'center', gap: 8, paddingHorizontal: 6, paddingBottom: 8},
  thumb: {width: 56, height: 56, borderRadius: 14},
  note: {
    minHeight: 40,
    marginBottom: 8,
    paddingHorizontal: 14,
    alignItems: 'center',
    gap: 8,
    borderRadius: 14,
    borderCurve: 'continuous',
  },
})
