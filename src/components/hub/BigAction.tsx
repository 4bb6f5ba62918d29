/*
 * Draws a hub step's main button, passing onPress through useIslandPress, whose result is spread
 * onto the Button as props.
 */
import {Button, ButtonText} from '@/components/Button/Button'
import {GlassEdge} from '@/components/glass/surfaces'
import {FIELD_H} from '@/components/island/measures'
import {useIslandPress} from '@/components/island/press'
import {MOST_SCALE} from '@/components/kit/tokens'

interface Props {
  testID: string
  label: string
  hint: string
  disabled?: boolean
  onPress: () => void
}

/** What a step of a hub's page is for. */
export function BigAction({testID, label, hint, disabled = false, onPress}: Props) {
  const press = useIslandPress()
  // A least height, not a fixed one, lets a label of two lines grow the button. The glass edge
  // shares its corner radius and is left out while disabled.
  return (
    <Button
      {...press(onPress)}
      testID={testID}
      label={label}
      accessibilityHint={hint}
      color="primary"
      size="large"
      disabled={disabled}
      style={{minHeight: FIELD_H, borderRadius: FIELD_H / 2}}
    >
      <ButtonText numberOfLines={2} maxFontSizeMultiplier={MOST_SCALE}>
        {label}
      </ButtonText>
      {!disabled && <GlassEdge radius={FIELD_H / 2} crisp solid />}
    </Button>
  )
}
