import {StyleSheet} from 'react-native'
import {Press} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import {useLatePress} from './late'
import {FONT, RADIUS, V} from './look'

interface Props {
  testID: string
  label: string
  line?: string
  color: string
  /** Taps in the rhythm of the game press nothing for so long. */
  after: number
  onPress: () => void
}

/** A choice that can't be made by accident. Until it can be made, it stands there paler. */
export function LateButton({testID, label, line, color, after, onPress}: Props) {
  const {isReady, ...press} = useLatePress(after, onPress)
  return (
    <Press
      testID={testID}
      role="button"
      aria-disabled={!isReady}
      accessibilityLabel={label}
      accessibilityHint={line}
      {...press}
      style={[styles.button, {backgroundColor: color}, !isReady && {opacity: 0.45}]}
    >
      <Text numberOfLines={2} adjustsFontSizeToFit maxFontSizeMultiplier={1.3} style={styles.label}>
        {label}
      </Text>
      {!!line && (
        <Text maxFontSizeMultiplier={1.3} style={styles.line}>
          {line}
        </Text>
      )}
    </Press>
  )
}

const styles = StyleSheet.create({
  button: {
    flex: 1,
    minHeight: 84,
    padding: 12,
    gap: 2,
    borderRadius: RADIUS.island,
    alignItems: 'center',
    justifyContent: 'center',
  },
  label: {color: V.goldInk, fontSize: FONT.title, fontWeight: '900', textAlign: 'center'},
  line: {color: V.goldInk, fontSize: FONT.small, fontWeight: '600', textAlign: 'center'},
})
