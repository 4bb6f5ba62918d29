/*
 * Covers the picture with a dark veil, a message and a button that hands the retry to its parent.
 * It keeps no state, so whoever draws it decides when it goes.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {Text} from '@/components/Text/Text'
import {atoms as a, ThemeProvider} from '@/components/theme'

/** Lies over the picture of a video that can't be played. */
export function VideoFailure({onRetry}: {onRetry: () => void}) {
  const {t} = useLingui()
  return (
    <ThemeProvider theme="dark">
      <View
        accessibilityLiveRegion="polite"
        style={[StyleSheet.absoluteFill, a.align_center, a.justify_center, a.gap_md, styles.veil]}
      >
        <Text style={[a.text_md, a.font_semi_bold, a.text_center, styles.line]}>
          {t`This video can’t be played.`}
        </Text>
        <Button
          label={t`Try again`}
          color="secondary_inverted"
          size="small"
          onPress={event => {
            // Keeps the press from also reaching a pressable around the picture, which would act
            // on it besides the retry.
            event.stopPropagation()
            onRetry()
          }}
        >
          <ButtonText>{t`Try again`}</ButtonText>
        </Button>
      </View>
    </ThemeProvider>
  )
}

/**
 * The colours are fixed, as the words lie on a darkened picture and not on the app's own ground.
 */
const styles = StyleSheet.create({
  veil: {paddingHorizontal: 24, backgroundColor: 'rgba(0, 0, 0, 0.6)'},
  line: {color: '#FFFFFF'},
})
