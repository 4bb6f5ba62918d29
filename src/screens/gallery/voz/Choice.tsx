/*
 * Draws a row of small buttons and reports the index of the pressed one. The caller holds the
 * choice, and a `chosen` that matches no index, such as -1, highlights none.
 */
import {Button, ButtonText} from '@/components/Button/Button'
import {Line} from '../pieces'

interface Props {
  /**
   * Each text is also a React key, so no two may be alike.
   */
  options: readonly string[]
  chosen: number
  onPick: (at: number) => void
}

/** One of several, side by side. */
export const Choice = ({options, chosen, onPick}: Props) => (
  <Line>
    {options.map((option, at) => (
      <Button
        key={option}
        label={option}
        size="tiny"
        color={at === chosen ? 'primary' : 'secondary'}
        onPress={() => onPick(at)}
      >
        <ButtonText>{option}</ButtonText>
      </Button>
    ))}
  </Line>
)
