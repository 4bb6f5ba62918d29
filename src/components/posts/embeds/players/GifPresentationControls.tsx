/*
 * Lies over a GIF as a full-size button that asks for play or pause, with a GIF label at the start
 * and, where there is a description, an ALT badge at the end. It keeps no playback state: the
 * parent passes isPlaying and isLoading and acts on onPress. The layers are ordered by z-index,
 * with the dimming at 1, the button at 2 and the badges at 3, so the ALT badge takes its own
 * touches while the label lets them through to the button.
 */
import {Trans, useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {HITSLOP_20} from '@/components/kit/hitslop'
import {useReading} from '@/components/kit/reading'
import {PlainLoader} from '@/components/Loader/Loader'
import * as Prompt from '@/components/Prompt'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {PlayButtonIcon} from './PlayButtonIcon'

interface Props {
  onPress: () => void
  isPlaying: boolean
  /**
   * Comes before isPlaying in the button, so the spinner shows even when both are true. The
   * dimming looks at isPlaying alone.
   */
  isLoading: boolean
  /**
   * Missing and empty count the same, and leave the badge out.
   */
  altText?: string
}

/** What lies over a GIF: it plays and pauses under the finger. */
export function GifPresentationControls({onPress, isPlaying, isLoading, altText}: Props) {
  const {t} = useLingui()
  const {atStart} = useReading()
  return (
    <>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={isPlaying ? t`Pause GIF` : t`Play GIF`}
        accessibilityHint={t`Plays or pauses the GIF`}
        onPress={event => {
          event.stopPropagation()
          onPress()
        }}
        style={[a.absolute, a.inset_0, a.align_center, a.justify_center, {zIndex: 2}]}
      >
        {isLoading ? (
          <PlainLoader size="xl" fill="#FFFFFF" />
        ) : isPlaying ? null : (
          <PlayButtonIcon />
        )}
      </Pressable>
      {!isPlaying && <View style={[a.absolute, a.inset_0, styles.dim]} />}
      <View style={[styles.badge, styles.mute, atStart(8)]}>
        <Text allowFontScaling={false} style={styles.text}>
          GIF
        </Text>
      </View>
      {!!altText && <AltBadge text={altText} />}
    </>
  )
}

/** Opens the description of a GIF. */
export function AltBadge({text}: {text: string}) {
  const {t} = useLingui()
  const {atEnd} = useReading()
  // The badge owns its prompt, so it needs nothing but the text from whoever renders it.
  const control = Prompt.usePromptControl()
  return (
    <>
      <Pressable
        testID="altTextButton"
        accessibilityRole="button"
        accessibilityLabel={t`Show alt text`}
        accessibilityHint=""
        hitSlop={HITSLOP_20}
        onPress={event => {
          // A press that opens the description must not also count as a press on the post.
          event.stopPropagation()
          control.open()
        }}
        style={({pressed}) => [styles.badge, atEnd(8), pressed && {opacity: 0.6}]}
      >
        <Text accessible={false} allowFontScaling={false} style={styles.text}>
          <Trans comment="Short for alternative text, on a picture that has one">ALT</Trans>
        </Text>
      </Pressable>
      <Prompt.Outer control={control}>
        <Prompt.Content>
          <Prompt.TitleText>{t`Alt text`}</Prompt.TitleText>
          <Prompt.DescriptionText selectable>{text}</Prompt.DescriptionText>
        </Prompt.Content>
        <Prompt.Actions>
          <Prompt.Action onPress={() => {}} cta={t`Close`} color="secondary" />
        </Prompt.Actions>
      </Prompt.Outer>
    </>
  )
}

/**
 * The badges are 18 tall and their text ignores the system's font scaling, so it stays inside. The
 * dimming needs no pointerEvents because the button above it gets the touch.
 */
const styles = StyleSheet.create({
  dim: {zIndex: 1, backgroundColor: 'rgba(0,0,0,0.2)'},
  badge: {
    position: 'absolute',
    bottom: 8,
    zIndex: 3,
    height: 18,
    paddingHorizontal: 5,
    borderRadius: 6,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0,0,0,0.6)',
  },
  mute: {pointerEvents: 'none'},
  text: {color: '#FFFFFF', fontSize: 11, lineHeight: 14, fontWeight: '700'},
})
