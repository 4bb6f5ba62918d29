/*
 * Lays out the button family by variant and colour, then by size and shape, then busy and stacked.
 * The first part is a grid made by looping over the constant lists, with One standing for a plain
 * text button. The later parts compose Button by hand, because icons, their position and the shape
 * are given per button. No button here gets a press handler, so they show looks and pressed states
 * only.
 */
import {View} from 'react-native'
import {
  Button,
  ButtonIcon,
  type ButtonProps,
  ButtonText,
  StackedButton,
} from '@/components/Button/Button'
import {ArrowLeft_Stroke2_Corner0_Rounded as ArrowLeft} from '@/components/icons/ArrowLeft'
import {ArrowRight_Stroke2_Corner0_Rounded as ArrowRight} from '@/components/icons/ArrowRight'
import {Heart2_Stroke2_Corner0_Rounded as Heart} from '@/components/icons/Heart2'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {Loader} from '@/components/Loader/Loader'
import {atoms as a} from '@/components/theme'
import {Line, Sample, useSay} from './pieces'

/**
 * As const keeps each entry a literal type, which the color prop needs. Ten colours and one
 * disabled primary make eleven buttons per variant, 33 over the three variants.
 */
const colors = [
  'primary',
  'secondary',
  'secondary_inverted',
  'primary_subtle',
  'negative',
  'negative_subtle',
  'success',
  'warning',
  'info',
  'purple',
] as const
const variants = ['solid', 'outline', 'ghost'] as const
/**
 * Each size gets a line of its own with four buttons: icon before text, icon after text, a round
 * icon and a square icon. The last two have no visible text, so their label is the only wording
 * they carry.
 */
const sizes = ['tiny', 'small', 'large'] as const

/**
 * The order of props matters: size stands before the spread so that a caller can replace it, and
 * label after it so that it always equals the visible text. Leaving label out of the type stops a
 * caller from passing one that would be dropped.
 */
function One({text, ...rest}: Omit<ButtonProps, 'label'> & {text: string}) {
  return (
    <Button size="small" {...rest} label={text}>
      <ButtonText>{text}</ButtonText>
    </Button>
  )
}

export function Buttons() {
  // Used for more than words: given ArrowRight and ArrowLeft it returns the icon for the language,
  // so the trailing arrow points the way the text runs.
  const say = useSay()
  // One string is shared by the whole grid, so the buttons differ in look and not in width of
  // text.
  const hold = say('Hold for me', 'احجزه لي')
  const add = say('Add', 'إضافة')
  return (
    <View style={a.gap_lg}>
      {variants.map(variant => (
        <Sample key={variant} label={variant}>
          <Line>
            {colors.map(color => (
              <One key={color} variant={variant} color={color} text={hold} />
            ))}
            <One variant={variant} color="primary" disabled text={hold} />
          </Line>
        </Sample>
      ))}
      <Sample label="Sizes, icons, shapes">
        {sizes.map(size => (
          <Line key={size}>
            <Button size={size} color="primary" label={add}>
              <ButtonIcon icon={Plus} position="left" />
              <ButtonText>{add}</ButtonText>
            </Button>
            <Button size={size} color="secondary" label={hold}>
              <ButtonText>{hold}</ButtonText>
              <ButtonIcon icon={say(ArrowRight, ArrowLeft)} position="right" />
            </Button>
            <Button size={size} color="secondary" shape="round" label={say('Like', 'إعجاب')}>
              <ButtonIcon icon={Heart} />
            </Button>
            <Button size={size} color="secondary" shape="square" label={add}>
              <ButtonIcon icon={Plus} />
            </Button>
          </Line>
        ))}
      </Sample>
      <Sample label="Busy">
        <Line>
          <Button size="large" color="primary" label={hold} style={a.flex_1}>
            <ButtonIcon icon={Loader} position="left" />
            <ButtonText>{hold}</ButtonText>
          </Button>
          <Button size="large" color="secondary" label={hold} style={a.flex_1}>
            <ButtonIcon icon={Loader} position="left" />
            <ButtonText>{hold}</ButtonText>
          </Button>
        </Line>
      </Sample>
      <Line>
        <StackedButton icon={Plus} label={add} color="secondary">
          {add}
        </StackedButton>
        <StackedButton icon={Heart} label={hold} color="primary">
          {hold}
        </StackedButton>
      </Line>
    </View>
  )
}
